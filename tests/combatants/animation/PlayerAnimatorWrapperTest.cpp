/*
 * Moves a player's character by hand and reads back what its animator shows: states, pose flags,
 * parameters and the places of bones. Most tests start from Character, which copies the player
 * prefab and switches off the parts that would steer it. They then set a stance or shift the
 * object frame by frame, because the wrapper derives the speed from the way the body really went.
 * The test of head and torso builds a bare wrapper instead and feeds it a camera angle.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ControllsModifire.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "support/GameTest.h"

namespace {

Ref<AnimationSet> Set(const char* name) { return Resources::Load<AnimationSet>(Join("Figures/Human/", name)); }

/// A player's character, alone in the world. Nothing moves it but the test.
struct Character {
  Character() {
    motor.SetEnabled(false);
    object.Find<PlayerBehavior>()->SetEnabled(false);
    wrapper.StartCheck(object.FindBelow<SkinnedRenderer>());
    // Half a second to settle, so that the tests don't measure the blend into the first pose.
    Steps(30);
  }

  void Take(PlayerState stance) {
    // ChangeStateAnim is not told the stance, so the motor must hold it before the call.
    motor.playerState = stance;
    wrapper.ChangeStateAnim(true);
  }
  /// In a second of game time; the way is in metres a second.
  void Go(Vector3 way, int frames = 1) {
    for (; frames > 0; --frames) {
      // One frame's share: at 5 m/s the object moves 0.083 m before each step.
      object.Move(way / 60);
      Steps(1);
    }
  }
  /// While he goes on: how far a foot was passed that stood on the ground, how far it slid there, and how deep it sank.
  struct Footing {
    float stood = 0, slid = 0, sunk = 0;
  };
  Footing WatchFoot(Vector3 way, int frames) {
    // The height of the foot's bone while the sole is flat on the ground; a bone at 0.07 m counts
    // as sunk by 0.03.
    constexpr float ankle = 0.1f;
    const Ref<SceneObject> foot = wrapper._animator->bones[11].object;
    Footing footing;
    for (; frames > 0; --frames) {
      const Vector3 before = foot->Position();
      Go(way);
      const float height = foot->Position().y;
      // Taken before the contact check below, so a swinging foot that dips into the ground is
      // noticed too.
      footing.sunk = std::max(footing.sunk, ankle - height);
      // The higher of both heights decides, so a frame in which the foot lifts off or lands is no
      // contact.
      if (std::max(before.y, height) > ankle + 0.02f) continue;
      footing.slid += Distance(before, foot->Position());
      // The way of the body during contact, not that of the foot; slid divided by stood is the
      // share by which the foot failed to hold.
      footing.stood += way.Length() / 60;
    }
    return footing;
  }
  // Joins the names of all pose flags that are set, so a match with a single name also proves the
  // other three are off.
  std::string Pose() {
    std::string all;
    for (const char* pose : {"Standing", "Crouching", "Prone", "Swimming"})
      if (wrapper._animator->GetBool(Join("PoseIs", pose))) all += pose;
    return all;
  }

  // The order matters: motor and wrapper are looked up on the object, so it has to be initialised
  // before them.
  SceneObject& object = Make();
  ThirdPersonController& motor = *object.Find<ThirdPersonController>();
  PlayerAnimatorWrapper& wrapper = *object.Find<PlayerAnimatorWrapper>();

 private:
  static SceneObject& Make() {
    MountContent();
    return Copy(*Resources::Load<SceneObject>("RealPlayer"));
  }
};

}  // namespace

GAME_TEST(PlayerAnimatorWrapper, WhoChangesWeaponsWhileDeadRisesWithTheLast) {
  Character character;
  PlayerAnimatorWrapper& wrapper = character.wrapper;
  wrapper.Dead();
  wrapper.SetWeapon(Set("Pistol"), nullptr, 0.5f);
  Steps(5);
  // Comes 5 frames after the pistol, while he is still dead; the later of the two must win.
  wrapper.SetWeapon(Set("Rifle"), nullptr, 0.25f);
  Steps(30);
  // The dead keep the set they died with; the new one is put on at the respawn.
  EXPECT_EQ(wrapper._animator->animations, Set("Fists"));
  wrapper.Respawn();
  Steps(5);
  EXPECT_EQ(wrapper._animator->animations, Set("Rifle"));
  // One divided by the 0.25 given with the rifle; the pistol's 0.5 would fit a value of 2.
  EXPECT_EQ(wrapper._animator->GetFloat("WeaponShootSpeed"), 4);
  EXPECT_EQ(character.Pose(), "Standing");
  Steps(30);
  EXPECT_EQ(wrapper._animator->StateName(0), "Stand");
}

GAME_TEST(PlayerAnimatorWrapper, TheDeadStayDownUntilTheRespawn) {
  Character character;
  character.Take(PlayerState::Stand);
  character.wrapper.Dead();
  Steps(30);
  character.Take(PlayerState::Stand);  // he had died in the air, and has landed
  Steps(60);
  EXPECT_EQ(character.wrapper._animator->StateName(0), "Die");
  character.wrapper.Respawn();
  Steps(30);
  EXPECT_EQ(character.wrapper._animator->StateName(0), "Stand");
}

GAME_TEST(PlayerAnimatorWrapper, TheLatestStanceIsTheOneThatStays) {
  Character character;
  character.Take(PlayerState::Liedown);
  EXPECT_TRUE(character.motor.needStopPlayer);
  Steps(6);
  character.Take(PlayerState::Stand);  // as it may come from another device
  // Long enough for the abandoned change to have run out. If its end still took effect, he would
  // lie prone or the motor would stay stopped.
  Steps(90);
  EXPECT_EQ(character.Pose(), "Standing");
  EXPECT_FALSE(character.motor.needStopPlayer || character.wrapper.changingState);

  character.Take(PlayerState::Liedown);
  Steps(6);
  character.Take(PlayerState::Grabble);
  EXPECT_FALSE(character.motor.needStopPlayer) << "who is downed can crawl";
  Steps(90);
  EXPECT_TRUE(character.wrapper.changingState) << "and take no stance until he is revived";
  // Set directly instead of through Take, because CrouchFromGrabble is itself the way out of the
  // downed state that blocks other stances.
  character.motor.playerState = PlayerState::Crouch;
  character.wrapper.CrouchFromGrabble();
  EXPECT_FALSE(character.wrapper.changingState);
  EXPECT_EQ(character.Pose(), "Crouching");
}

GAME_TEST(PlayerAnimatorWrapper, ShowsHowFastTheBodyReallyMoves) {
  Character character;
  PlayerAnimatorWrapper& wrapper = character.wrapper;
  // Turned by 90 degrees his forward is the world's x, so the speeds below come out right only if
  // they are measured along the body's own axes.
  character.object.SetEulerAngles({0, 90, 0});
  character.Go({5, 0, 0}, 120);
  EXPECT_NEAR(wrapper.currentVelocuty, 1, 0.01f);
  EXPECT_NEAR(wrapper._animator->GetFloat("SpeedStraight"), 2, 0.02f);
  EXPECT_NEAR(wrapper._animator->GetFloat("SpeedSide"), 0, 0.01f);

  // 200 / 60 = 3.3 m in a single frame is taken for a jump to another place and not for running,
  // so the speed reads 0.
  character.Go({200, 0, 0});  // to a spawn point
  EXPECT_EQ(wrapper.currentVelocuty, 0);
  EXPECT_EQ(wrapper._animator->GetFloat("SpeedStraight"), 0);

  character.Go({5, 0, 0}, 60);
  // Holds the shown speed for a second: 30 frames after he stopped it is still 1, after 90 the
  // hold is over and it drops to 0.
  wrapper.BlockAnimation(1);
  character.Go({}, 30);
  EXPECT_NEAR(wrapper.currentVelocuty, 1, 0.01f);
  character.Go({}, 60);
  EXPECT_EQ(wrapper.currentVelocuty, 0);
}

GAME_TEST(PlayerAnimatorWrapper, FeetStandStillOnTheGround) {
  struct Row {
    PlayerState stance;
    std::vector<Vector3> ways;
  };
  const Row rows[] = {
      {PlayerState::Stand,
       {{0, 0, 5}, {0, 0, 3.75f}, {0, 0, 2.5f}, {0, 0, 1.8f}, {0, 0, 0.7f}, {5, 0, 0}, {0, 0, -5}, {3.5f, 0, 3.5f}}},
      {PlayerState::Crouch, {{0, 0, 2}, {0, 0, 1.5f}, {0, 0, 0.6f}, {-2, 0, 0}}}};
  Character character;
  for (const auto& [stance, ways] : rows) {
    character.Take(stance);
    for (const Vector3 way : ways) {
      // Lets the blend from the previous way fade out before the feet are watched.
      character.Go(way, 80);
      const auto [stood, slid, sunk] = character.WatchFoot(way, 120);
      const std::string where = Join(ToText(stance), " ", way.x, " ", way.z);
      // Each contact frame adds a sixtieth of the speed, so the foot must be down in more than 18
      // of the 120 frames. The slide is thus not judged by a touch or two.
      EXPECT_GT(stood, way.Length() * 0.3f) << where;
      EXPECT_LT(slid, stood * 0.15f) << where;
      EXPECT_LT(sunk, 0.01f) << where;
    }
  }
}

GAME_TEST(PlayerAnimatorWrapper, RunsOnAfterAJump) {
  Character character;
  const Vector3 run{0, 0, 5};
  character.Go(run, 60);
  character.wrapper.Jump();
  // A throw worked out frame by frame: 4.4 m/s upwards, losing 20 m/s in each second, which makes
  // 27 frames in the air.
  for (float rise = 4.4f; rise > -4.4f; rise -= 20 / 60.0f) character.Go(run + Vector3{0, rise, 0});
  // The steps of the arc add up to 0.03 m above the start. That is more than the 0.02 m WatchFoot
  // allows for contact, so he is put exactly on the ground.
  character.object.SetPosition({0, 0, character.object.Position().z});
  character.wrapper.OnJumpEnd();
  character.wrapper.SetIsGrounded(true);
  const auto [stood, slid, sunk] = character.WatchFoot(run, 40);
  EXPECT_LT(slid, stood * 0.25f);
}

GAME_TEST(PlayerAnimatorWrapper, HandsHoldOnToTheRungs) {
  Character character;
  character.wrapper.SwitchLadder(true);
  const Vector3 up{0, character.object.Find<ControllsModifire>()->climbSpeed, 0};
  character.Go(up, 60);
  const Ref<SceneObject> hand = character.wrapper._animator->bones[5].object;
  int held = 0;
  for (int i = 0; i < 60; ++i) {
    const float before = hand->Position().y;
    character.Go(up);
    // A hand holds a rung in a frame in which it rises by less than 30 percent of what the body
    // climbs.
    held += std::abs(hand->Position().y - before) < up.y / 60 * 0.3f;
  }
  EXPECT_GT(held, 25);
}

GAME_TEST(PlayerAnimatorWrapper, HeadAndTorsoShareTheWayToWhereHeLooks) {
  SceneObject& object = SceneObject::Create("player");
  PlayerBehavior& player = object.Add<PlayerBehavior>();
  player.SetEnabled(false);
  PlayerAnimatorWrapper& wrapper = object.Add<PlayerAnimatorWrapper>();
  wrapper.torso = SceneObject::Create("torso", &object);
  wrapper.head = SceneObject::Create("head", &object);
  SceneObject& stream = SceneObject::Create("stream");
  // Inactive, so the angle stays as the test writes it.
  stream.SetActive(false);
  wrapper.lerpScript = stream.Add<PlayerTransformNet>();

  const auto expect = [&](float pitch, float head, float torso) {
    wrapper.lerpScript->yCameraAngle = pitch;
    // Straightened before each case, so no turn is left over from the one before.
    for (const auto& bone : {wrapper.torso, wrapper.head}) bone->SetLocalRotation({});
    Steps(1);
    // DeltaAngle brings the angle into the range around zero, so a head at 350 degrees reads -10.
    EXPECT_NEAR(DeltaAngle(0, wrapper.head->LocalEulerAngles().x), head, 0.1f) << pitch;
    EXPECT_NEAR(DeltaAngle(0, wrapper.torso->LocalEulerAngles().x), torso, 0.1f) << pitch;
  };
  // The head takes the first 10 degrees and the torso the rest, up to 30: 25 splits into 10 and
  // 15, while of 50 the last 10 are dropped. 350 counts as -10, which the head covers alone.
  expect(25, 10, 15);
  expect(50, 10, 30);
  expect(350, -10, 0);
  expect(-90, -10, -30);
  player.inCar = true;
  expect(25, 0, 0);
}

GAME_TEST(PlayerAnimatorWrapper, WhoChangesWeaponsOnHisSeatDoesNotTwitch) {
  Character character;
  PlayerAnimatorWrapper& wrapper = character.wrapper;
  SkinnedRenderer& body = *character.object.FindBelow<SkinnedRenderer>();
  wrapper.GetInCar(true);
  Steps(120);
  EXPECT_EQ(wrapper._animator->StateName(0), "Car");
  const Quaternion thigh = body.bones[9]->LocalRotation();

  // The pose has to be saved while the old set still drives the bones; after the swap it would be
  // too late.
  wrapper.SaveBones();
  wrapper.SetAnimatorController(Set("Pistol"));
  wrapper.HardChangeBones();
  for (int frame = 0; frame < 30; ++frame) {
    Steps(1);
    // Checked in each frame, since a twitch would be gone again by the end.
    EXPECT_LT(Angle(body.bones[9]->LocalRotation(), thigh), 15) << frame;
  }
  EXPECT_EQ(wrapper._animator->StateName(0), "Car");
}
