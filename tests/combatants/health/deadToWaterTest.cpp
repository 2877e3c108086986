/*
 * Checks that deadToWater floods the vehicle of a player but spares a mech, and that it kills a
 * player far below the map unless he sits in a vehicle.
 */
#include "combatants/health/deadToWater.h"
#include "engine/physics/RigidBody.h"
#include "support/TestCars.h"

GAME_TEST(deadToWater, FloodsVehiclesButNoMechs) {
  OpenMatch();
  PlayerBehavior& player = JoinMatch();
  Steps(2);
  deadToWater& water = SceneObject::Create("water").Add<deadToWater>();
  player.inCar = true;
  EntityBehavior& car = ParkVehicle("_car_hatch", {}, 501);
  // dead() takes no argument; it finds the vehicle here.
  GameController::instance->carScript = car;
  water.dead();
  EXPECT_TRUE(car.isDead() && car.inWater);
  EXPECT_FALSE(car.rigidCar->IsKinematic());
  EntityBehavior& mech = ParkVehicle("Titanic_02", {}, 502);
  GameController::instance->carScript = mech;
  water.dead();
  EXPECT_FALSE(mech.isDead());
}

GAME_TEST(deadToWater, KillsWhoeverFallsOffTheMap) {
  OpenMatch();
  PlayerBehavior& player = JoinMatch();
  Steps(2);
  // Immortality would keep him alive and hide the effect.
  player.SetIsImmortal(false);
  SceneObject::Create("water").Add<deadToWater>();
  player.object.SetPosition({600, -21, 0});
  player.inCar = true;
  Steps(6);
  EXPECT_FALSE(player.isDead());
  player.inCar = false;
  // Put back, as he may have moved during the six frames before.
  player.object.SetPosition({600, -21, 0});
  Steps(6);
  EXPECT_TRUE(player.isDead());
}
