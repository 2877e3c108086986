/*
 * Checks the CameraShakeController through the two pivots that it moves, one for the shake and one
 * for the zoom. Requests go in through SetSettingsShakeCamera or ShakeCameraExplosion, Steps plays
 * them, and the tests read CurrentStateCameraShake and the local positions of the pivots. A
 * request meets whatever is still playing, so the order of requests and the steps between them are
 * part of each expectation.
 */
#include "controls/camera/CameraShakeController.h"
#include "engine/maths/Random.h"
#include "support/GameTest.h"
#include "support/TestMatch.h"

namespace {

using Kind = StateCameraShake;

struct Rig {
  Rig() {
    MountContent();
    // The pivots are handed over here, before a test makes its first request, as they are what the
    // shake moves.
    shake.SetPivots(pivotShake, pivotZoom);
  }
  SceneObject& pivotShake = SceneObject::Create("pivotShake");
  SceneObject& pivotZoom = SceneObject::Create("pivotZoom");
  CameraShakeController& shake = SceneObject::Create("shake").Add<CameraShakeController>();
};

}  // namespace

GAME_TEST(CameraShakeController, OnlyWhatMattersMoreTakesOver) {
  Rig rig;
  // Pairs of what is asked and what must play afterwards. Their order matters, as each request
  // meets the shake left by the one before: Movement does not displace Shoot, Fall does not
  // displace Explosion, but FreeFall does.
  const std::pair<Kind, Kind> requests[] = {{Kind::Movement, Kind::Movement}, {Kind::Shoot, Kind::Shoot},
                                            {Kind::Movement, Kind::Shoot},    {Kind::None, Kind::Shoot},
                                            {Kind::Damage, Kind::Damage},     {Kind::Explosion, Kind::Explosion},
                                            {Kind::Fall, Kind::Explosion},    {Kind::FreeFall, Kind::FreeFall}};
  for (const auto& [asked, playing] : requests) {
    rig.shake.SetSettingsShakeCamera(asked);
    EXPECT_EQ(rig.shake.CurrentStateCameraShake, playing) << ToText(asked);
    Steps(1);
  }
  rig.shake.ResetCameraShake();
  rig.shake.SetSettingsShakeCamera(Kind::Movement);
  // None ends Movement here, although in the list above it left Shoot playing.
  rig.shake.SetSettingsShakeCamera(Kind::None);
  EXPECT_EQ(rig.shake.CurrentStateCameraShake, Kind::None);
}

GAME_TEST(CameraShakeController, TheViewComesToRestWhateverInterrupts) {
  Rig rig;
  // The fixed seed gives the same kinds and pauses in every run, so a failure can be repeated.
  Random random(7);
  float furthest = 0;
  for (int round = 0; round < 20; ++round) {
    for (int i = 0; i < 30; ++i) {
      const auto kind = static_cast<Kind>(random.Range(0, 7));
      // A drawn FreeFall is not requested, but its steps still run and give the previous shake
      // more time.
      if (kind != Kind::FreeFall) rig.shake.SetSettingsShakeCamera(kind);
      Steps(random.Range(1, 12));
      furthest = std::max(furthest, rig.pivotShake.LocalPosition().Length());
    }
    Steps(120);
    EXPECT_EQ(rig.shake.CurrentStateCameraShake, Kind::None);
    // Compared exactly, so even a tiny offset left by an interrupted shake fails.
    EXPECT_EQ(rig.pivotShake.LocalPosition(), Vector3::Zero);
    EXPECT_EQ(rig.pivotZoom.LocalPosition(), Vector3::Zero);
  }
  // Guards the test itself: if nothing had moved the pivot, finding it at rest would prove
  // nothing.
  EXPECT_GT(furthest, 0.01f);
}

GAME_TEST(CameraShakeController, PlaysEveryKickOfAPattern) {
  Rig rig;
  rig.shake.SetSettingsShakeCamera(Kind::Damage, {.counterZoom = 1,
                                                  .deltaZoom = 3,
                                                  .deltaZoomIn = 0.1f,
                                                  .deltaZoomOut = 0.1f,
                                                  .counterShake = 3,
                                                  .deltaShakeX = 0.2f,
                                                  .deltaShakeIn = 0.1f,
                                                  .deltaShakeOut = 0.1f});
  int kicks = 0;
  float zoomed = 0;
  for (bool wasOut = false; rig.shake.CurrentStateCameraShake != Kind::None;) {
    Steps(1);
    const bool isOut = rig.pivotShake.LocalPosition().x > 0.1f;
    // Counts the moments at which x rises above 0.1, half of the 0.2 that a kick reaches, so a
    // kick lasting several steps counts once.
    kicks += isOut && !wasOut;
    wasOut = isOut;
    zoomed = std::max(zoomed, rig.pivotZoom.LocalPosition().z);
  }
  EXPECT_EQ(kicks, 3);
  // A deltaZoom of 3 moves the zoom pivot by 0.5, a sixth of it.
  EXPECT_NEAR(zoomed, 0.5f, 0.01f);
}

GAME_TEST(CameraShakeController, ExplosionsAreFeltMoreTheNearerTheyAre) {
  OpenMatch();
  const SceneObject& player = JoinMatch().object;
  Rig rig;
  SceneObject& explosion = SceneObject::Create("explosion");
  const auto strengthAt = [&](float distance) {
    explosion.SetPosition(player.Position() + Vector3{0, 0, distance});
    rig.shake.ShakeCameraExplosion(explosion, 10);
    float furthest = 0;
    // The 120 steps both find the peak and let this explosion fade before the next one is
    // measured.
    for (int i = 0; i < 120; ++i) Steps(1), furthest = std::max(furthest, rig.pivotShake.LocalPosition().Length());
    return furthest;
  };
  const float near = strengthAt(2), far = strengthAt(8);
  EXPECT_GT(near, 2 * far);
  EXPECT_GT(far, 0.01f);
  // The 10 passed above is the reach: at 8 something is still felt, at 10.5 nothing at all.
  EXPECT_EQ(strengthAt(10.5f), 0);
}
