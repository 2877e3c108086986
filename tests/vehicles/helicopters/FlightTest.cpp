/*
 * Flies helicopters with the local player as pilot and checks climbing, hovering, steering, the
 * ceiling, and what becomes of one that is left or shot down. FlyOffline() seats him and climbs by
 * setting IsFlying directly, so most tests begin in the air at a height that depends only on the
 * time given. Keys and buttons are then pressed by hand, simulated time passes, and the pose is
 * compared with expected numbers.
 */
#include "controls/aiming/VehicleFireButtons.h"
#include "controls/buttons/VehicleButtons.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "missions/achievements/AchievementsManager.h"
#include "support/TestCars.h"
#include "vehicles/helicopters/HeliController.h"
#include "vehicles/helicopters/HelicopterBehavior.h"

namespace {

HelicopterBehavior& ParkHelicopter(const std::string& id, Vector3 place = {0, 0, 50}) {
  return dynamic_cast<HelicopterBehavior&>(ParkVehicle(id, place));
}

/// With the local player in it, that many seconds above the ground.
HelicopterBehavior& FlyOffline(const std::string& id, float climb, float frame = 1 / 60.0f) {
  WalkOffline();
  HelicopterBehavior& helicopter = ParkHelicopter(id);
  // Half a second lets the helicopter settle, and the next half lets the request for the seat be
  // answered; only then can IsFlying lift it with him inside.
  Pass(0.5f);
  AskForSeat(helicopter);
  Pass(0.5f);
  EXPECT_TRUE(PlayerBehavior::MyPlayer()->inHelic);
  helicopter.heliContollerScript->IsFlying = true;
  Pass(climb, frame);
  helicopter.heliContollerScript->IsFlying = false;
  return helicopter;
}

float HeightOf(const EntityBehavior& vehicle) { return vehicle.object.Position().y; }

}  // namespace

GAME_TEST(Flight, ClimbsHoversAndFliesAheadAtAnyFrameRate) {
  for (const char* id : {"Helicopter_taxi", "Helicopter_military"})
    for (const float frame : {1 / 30.0f, 1 / 60.0f, 1 / 144.0f}) {
      SCOPED_TRACE(Join(id, " at ", 1 / frame));
      HelicopterBehavior& helicopter = FlyOffline(id, 6, frame);
      // Letting go does not stop the climb at once: it drifts from about 33 up to 67.5 while its
      // upward speed dies away.
      EXPECT_NEAR(HeightOf(helicopter), 33, 1);
      Pass(5, frame);
      EXPECT_NEAR(HeightOf(helicopter), 67.5f, 2) << "it comes to rest in the air";

      const Vector3 from = helicopter.object.Position();
      Input::FeedKey("I", true);
      Pass(6, frame);
      const Vector3 way = helicopter.object.Position() - from, speed = helicopter.rigidCar->Velocity();
      // It starts from rest, so 60 in 6 seconds is a mean speed of 10, while the speed at the end
      // is already about 20.5.
      EXPECT_NEAR(way.z, 60, 3);
      EXPECT_NEAR(way.x, 0, 0.5f);
      EXPECT_NEAR(speed.z, 20.5f, 1);
      EXPECT_NEAR(helicopter.object.EulerAngles().x, 12, 1);
      Input::FeedKey("I", false);
      Pass(4, frame);
      // Angles run from 0 to 360, so a nose raised by one degree reads 359. The remainder turns
      // that into -1, which is near 0 as it should be.
      EXPECT_NEAR(std::remainder(helicopter.object.EulerAngles().x, 360.0f), 0, 1) << "it levels itself";

      Input::FeedKey("D", true);
      Pass(2, frame);
      EXPECT_NEAR(helicopter.object.EulerAngles().y, 94, 6);
      Input::FeedKey("D", false);
    }
}

/// Who gets in with "W" held has not pressed the button with it.
GAME_TEST(Flight, ClimbsByItsKeyAsFastAsByTheButton) {
  // A climb of 0 seconds only seats him, so the key goes down after he is in. The height has to
  // match the 33 that six seconds of IsFlying give.
  HelicopterBehavior& helicopter = FlyOffline("Helicopter_taxi", 0);
  Input::FeedKey("W", true);
  Pass(6);
  EXPECT_NEAR(HeightOf(helicopter), 33, 1);
}

GAME_TEST(Flight, StaysBelowItsCeilingAndStandsWhereItsPilotLeavesIt) {
  HelicopterBehavior& helicopter = FlyOffline("Helicopter_taxi", 25);
  EXPECT_NEAR(HeightOf(helicopter), helicopter.heliContollerScript->MaxHeight, 15);
  EXPECT_GT(PlayerBehavior::MyPlayer()->traveledDistanceInAir, 100);

  // The hover is checked 10.1 seconds after he leaves, before the 12 are over, and the return 13.1
  // seconds after, when they have passed.
  helicopter.carRespawnTime = 12;
  // Left set on purpose as he gets out. Back in the seat, the helicopter has to stay on the ground
  // for 4 seconds, so the old press must not have survived.
  helicopter.heliContollerScript->IsFlying = true;
  PlayerBehavior::MyPlayer()->GetOutOfCar(false);
  Pass(0.1f);
  const Vector3 left = helicopter.object.Position();
  Pass(10);
  EXPECT_LT(Distance(helicopter.object.Position(), left), 0.6f);
  EXPECT_NE(helicopter.object.Position(), left) << "it sways";
  Pass(3);
  EXPECT_LT(Distance(helicopter.object.Position(), {0, 0, 50}), 0.1f) << "it has returned to its place";

  PlayerBehavior::MyPlayer()->object.SetPosition({3, 0, 50});
  AskForSeat(helicopter);
  Pass(4);
  EXPECT_TRUE(PlayerBehavior::MyPlayer()->inHelic);
  EXPECT_NEAR(HeightOf(helicopter), 0, 0.1f) << "no button is held any more";
}

GAME_TEST(Flight, NothingStaysHeldOnceItsButtonIsHidden) {
  HelicopterBehavior& helicopter = FlyOffline("Helicopter_military", 2);
  SceneObject& window = SceneObject::Create("window");
  window.Add<butFly>().OnPress(true);
  window.Add<butShootFromHelicopter>().OnPress(true);
  Pass(1);
  EXPECT_TRUE(helicopter.heliContollerScript->IsFlying);
  // Read right before the window is hidden, with no step between, so even one round fired
  // afterwards would show. Neither button is ever told of a release.
  const int rounds = helicopter.countBulletCar();
  EXPECT_LT(rounds, helicopter.startCountBulletCar);
  window.SetActive(false);  // under the open map, for one
  Pass(3);
  EXPECT_FALSE(helicopter.heliContollerScript->IsFlying);
  EXPECT_EQ(helicopter.countBulletCar(), rounds);
}

GAME_TEST(Flight, AShotDownOneFallsAndIsFlownAgainLater) {
  HelicopterBehavior& helicopter = FlyOffline("Helicopter_taxi", 5);
  // Four seconds after the hit it lies near the ground; after nine, past these 8, it is back in
  // its place. The engine force has to be 0 then, or it would go on with the old climb.
  helicopter.carRespawnTime = 8;
  helicopter.DieBy();
  EXPECT_TRUE(PlayerBehavior::MyPlayer()->isDead());
  Pass(4);
  EXPECT_LT(HeightOf(helicopter), 2.5f);
  Pass(5);
  ASSERT_FALSE(helicopter.isDead());
  EXPECT_LT(Distance(helicopter.object.Position(), {0, 0, 50}), 0.1f);
  EXPECT_EQ(helicopter.heliContollerScript->CurEngineForce, 0);
}
