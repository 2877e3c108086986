#include "combatants/health/deadToWater.h"
#include "engine/physics/RigidBody.h"
#include "support/TestMatch.h"
#include "vehicles/titans/TitanBehavior.h"

namespace {

template <typename Vehicle>
Vehicle& RideIn(PlayerBehavior& player) {
  SceneObject& object = SceneObject::Create("vehicle");
  Vehicle& vehicle = object.Add<Vehicle>();
  vehicle.rigidCar = object.Add<RigidBody>();
  player.inCar = true;
  GameController::instance->carScript = vehicle;
  return vehicle;
}

}  // namespace

GAME_TEST(deadToWater, FloodsVehiclesButNoMechs) {
  OpenMatch();
  PlayerBehavior& player = JoinMatch();
  Steps(2);
  deadToWater& water = SceneObject::Create("water").Add<deadToWater>();
  EntityBehavior& car = RideIn<EntityBehavior>(player);
  water.dead();
  EXPECT_TRUE(car.isDead() && car.inWater);
  EXPECT_FALSE(car.rigidCar->IsKinematic());
  TitanBehavior& mech = RideIn<TitanBehavior>(player);
  water.dead();
  EXPECT_FALSE(mech.isDead());
}

GAME_TEST(deadToWater, KillsWhoeverFallsOffTheMap) {
  OpenMatch();
  PlayerBehavior& player = JoinMatch();
  Steps(2);
  player.SetIsImmortal(false);
  SceneObject::Create("water").Add<deadToWater>();
  player.object.SetPosition({600, -21, 0});
  player.inCar = true;
  Steps(6);
  EXPECT_FALSE(player.isDead());
  player.inCar = false;
  player.object.SetPosition({600, -21, 0});
  Steps(6);
  EXPECT_TRUE(player.isDead());
}
