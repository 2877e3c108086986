/*
 * Checks when snow falls and that particle components apply their settings. SnowEnabler decides at
 * intervals and shows the result by switching particleObject on or off; rooms and districts can
 * intervene between two decisions. RoomTrigger::playerInRoom is static, so a case that sets it has
 * to put it back.
 */
#include "controls/camera/CameraModeControl.h"
#include "engine/device/Screen.h"
#include "engine/picture/renderers/Particles.h"
#include "support/TestMatch.h"
#include "world/atmosphere/Snow.h"
#include "world/atmosphere/WeatherParticles.h"
#include "world/city/DistrictDetector.h"
#include "world/objects/Triggers.h"

namespace {

// The object is activated last, because the first decision is made then and needs the probability
// and the flakes.
SnowEnabler& AddSnow(float probability) {
  SceneObject& object = SceneObject::Create("snow");
  object.SetActive(false);
  SnowEnabler& snow = object.Add<SnowEnabler>();
  snow.particleObject = SceneObject::Create("flakes");
  snow.particleObject->SetActive(false);
  snow.snowProbality = probability;
  snow.timeCheck = 10;
  object.SetActive(true);
  return snow;
}

GAME_TEST(Snow, FallsOutdoorsOnly) {
  SnowEnabler& snow = AddSnow(1);
  const auto falls = [&] { return snow.particleObject->IsActive(); };
  EXPECT_TRUE(falls());
  RoomTrigger::playerInRoom = true;
  // The flag is what later decisions go by, while this call brings the news that stops the snow at
  // once. Pass(11) then outlasts the 10 seconds of timeCheck, so a new decision has been made.
  RoomTrigger::PlayerInRoom(true);
  EXPECT_FALSE(falls());
  Pass(11);
  EXPECT_FALSE(falls());
  RoomTrigger::playerInRoom = false;
  RoomTrigger::PlayerInRoom(false);
  EXPECT_FALSE(falls());  // until the next decision
  Pass(11);
  EXPECT_TRUE(falls());
  Screen::SetQualityLevel(0);
  Pass(11);
  EXPECT_FALSE(falls());
}

GAME_TEST(Snow, FallsInItsDistrictOnly) {
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  SceneObject::Create("city").Add<DistrictDetector>().districts = {{"North", -50, 50, 20, 80},
                                                                   {"South", -50, 50, -80, 20}};
  SnowEnabler& snow = AddSnow(1);
  SceneObject& place = SceneObject::Create("snowfall");
  place.SetActive(false);
  SnowyDistrict& district = place.Add<SnowyDistrict>();
  district.snow = snow;
  district.district = "North";
  place.SetActive(true);
  const auto fallsAt = [&](float z) {
    // The player is put back in each frame so that he stays where he is wanted. 130 frames are
    // little more than 2 seconds, so the district must act without waiting for the 10 seconds of
    // timeCheck.
    for (int i = 0; i < 130; ++i) {
      me.object.SetPosition({0, 0.1f, z});
      Steps(1);
    }
    return snow.particleObject->IsActive();
  };
  EXPECT_FALSE(fallsAt(0));
  EXPECT_TRUE(fallsAt(50));
  EXPECT_FALSE(fallsAt(0));
}

GAME_TEST(WeatherParticles, KeepWhatIsSetForThem) {
  Particles& drops = SceneObject::Create("drops").Add<Particles>();
  drops.bursts.resize(3);
  Particle_SkydiveDrops& setting = drops.object.Add<Particle_SkydiveDrops>();
  // The shares are cut to whole numbers, so some of the amount is lost: 21 gives 5 + 7 + 8 = 20,
  // and 3 gives 0 + 1 + 1 = 2.
  for (const auto& [amount, counts] : {std::pair(21, std::array{5, 7, 8}), {3, {0, 1, 1}}}) {
    setting.amount = static_cast<float>(amount);
    Steps(1);
    for (std::size_t i = 0; i < 3; ++i) EXPECT_EQ(drops.bursts[i].count, counts[i]);
  }

  Particles& sparks = SceneObject::Create("sparks").Add<Particles>();
  sparks.rate = 100;
  sparks.object.Add<PartickleMagick>().listParticle = {sparks};
  // The game's clock stands still, yet 30 frames at a rate of 100 should bring about 50 sparks.
  Clock::SetTimeScale(0);
  Steps(30);
  EXPECT_GT(sparks.Count(), 30);
}

}  // namespace
