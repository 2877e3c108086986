/*
 * Checks things that react to being touched or approached: doors, deadly zones, the guard under
 * the floor, obstacles and springboards. Where a game is shared, the same door or zone is built in
 * both games, one acts, and the other is asked what it sees. For cars the speed is mostly set and
 * the trigger called by hand, so that limits can be met exactly. Objects with several parts are
 * built switched off and turned on once complete, because their scripts start at that moment.
 */
#include "engine/core/Destroy.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/runtime/PoolManager.h"
#include "support/GameTest.h"
#include "support/TestCars.h"
#include "support/TestMatch.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/cars/CarBehavior.h"
#include "world/objects/ColliderEnablers.h"
#include "world/objects/Doors.h"
#include "world/objects/Obstacles.h"
#include "world/objects/Triggers.h"

namespace {

DoorUnit& AddTestDoor(Vector3 place) {
  SceneObject& frame = SceneObject::Create("door");
  frame.SetActive(false);
  frame.SetPosition(place);
  DoorUnit& door = frame.Add<DoorUnit>();
  door.pivot = SceneObject::Create("hinge", &frame);
  door.collider = door.pivot->Add<BoxCollider>();
  // One object stands in for all three prompts, which is enough for a door that nobody looks at.
  door.uiPivot = door.openDoor = door.closeDoor = SceneObject::Create("prompt", &frame);
  frame.SetActive(true);
  return door;
}

// The digits are tenths of a metre cut to whole numbers: 12.34 gives 123 and 0.5 gives 5. The
// door's state is kept in the room under its id, so a door must stand at the same place in both
// games.
GAME_TEST(Door, IsKnownByItsPlace) { EXPECT_EQ(AddTestDoor({12.34f, 0.5f, 99}).GenerateId(), "1235123"); }

TEST(Door, FarAwayCatchesUpOnApproach) {
  TestMatch match(2);
  match.SpawnAll();
  const auto door = [] { return DoorController::instance->listDoors.at(0); };
  for (const int game : {0, 1})
    match.In(game, [] {
      AddTestDoor({300, 1, 0});
      // The controller comes after the door, so that the door is there for its list.
      SceneObject::Create("doors").Add<DoorController>();
    });
  match.Seconds(0.2);
  match.In(0, [&] { DoorController::SwitchCurrentDoor(*door()); });
  match.Seconds(1);
  // Player 1 is still far from x 300, so his game leaves the door as it was.
  EXPECT_FALSE(match.Ask(1, [&] { return door()->isOpen; }));
  match.In(1, [] { PlayerBehavior::MyPlayer()->object.SetPosition({210, 0.1f, 0}); });
  match.Seconds(1);
  match.In(1, [&] {
    // From 90 m away his game catches up. 270 degrees is the same as a quarter turn back.
    EXPECT_NEAR(door()->pivot->LocalEulerAngles().y, 270, 0.1f);
    // A value that cannot be read must leave the door as it is, and not count as shut.
    Room::Set(door()->id, "nonsense");
  });
  match.Seconds(0.2);
  EXPECT_TRUE(match.Ask(1, [&] { return door()->isOpen; }));
}

TEST(Door, IsNotShutByWhoWantedItOpen) {
  TestMatch match(2);
  match.SpawnAll();
  const auto door = [] { return DoorController::instance->listDoors.at(0); };
  const auto press = [&] { DoorController::SwitchCurrentDoor(*door()); };
  for (const int game : {0, 1})
    match.In(game, [] {
      AddTestDoor({0, 1, 20});
      SceneObject::Create("doors").Add<DoorController>();
    });
  match.Seconds(0.2);
  match.In(0, press);
  match.Seconds(0.2);
  // 0.2 s after the other one he presses to open a door that has just opened. That must not shut
  // it, while his next press, half a second later, must.
  match.In(1, press);
  match.Seconds(0.5);
  EXPECT_TRUE(match.Ask(0, [&] { return door()->isOpen; }));
  match.In(1, press);
  match.Seconds(0.2);
  EXPECT_FALSE(match.Ask(0, [&] { return door()->isOpen; }));
}

TEST(DeathZone, KillsOnlyWhoStays) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(4);
  for (const int game : {0, 1})
    match.In(game, [] {
      SceneObject& zone = SceneObject::Create("zone");
      zone.SetPosition({0, 1, 50});
      zone.Add<BoxCollider>().SetTrigger(true);
      zone.Add<DeadPlayerInCollider>().deadTime = 0.5f;
    });
  // 0.3 s is less than the deadTime of 0.5, and a second outside lies between the two stays. Just
  // the last one is long enough in one go.
  for (const auto& [z, seconds, isDead] : {std::tuple(50.0f, 0.3, false), {60, 1, false}, {50, 1, true}}) {
    match.In(0, [&] { match.Player(0).object.SetPosition({0, 0.1f, z}); });
    match.Seconds(seconds);
    // Death is asked for in the other game, so it also has to travel there.
    EXPECT_EQ(match.Ask(1, [&] { return match.Player(0).isDead(); }), isDead) << z << " for " << seconds;
  }
  EXPECT_FALSE(match.Ask(1, [&] { return match.Player(1).isDead(); }));
}

GAME_TEST(FloorGuard, LiftsWhoFellThroughAlsoIfHeCameAfterIt) {
  OpenMatch();
  // The guard is there before the player, so it has to find him later than at its own start.
  flyDown& guard = SceneObject::Create("guard").Add<flyDown>();
  Steps(2);
  SceneObject& me = JoinMatch().object;
  // -1 is still allowed and anything lower is lifted to 0.2, while x and z stay as they were.
  for (const auto& [before, after] : {std::pair(-1.0f, -1.0f), {-1.01f, 0.2f}}) {
    me.SetPosition({3, before, 4});
    guard.PhysicsStep();
    EXPECT_EQ(me.Position(), (Vector3{3, after, 4}));
  }
}

GAME_TEST(CollidersInScene, ComeBackAsTheyWere) {
  const auto add = [](const char* name) -> Collider& { return SceneObject::Create(name).Add<BoxCollider>(); };
  // A name that contains ColTabu keeps a collider out of the switching.
  Collider &wall = add("wall"), &off = add("off"), &spared = add("a ColTabu b");
  off.SetEnabled(false);
  CollidersInSceneEnabler& all = SceneObject::Create("switch").Add<CollidersInSceneEnabler>();
  all.DisableColliders();
  EXPECT_FALSE(wall.IsEnabled());
  EXPECT_TRUE(spared.IsEnabled());
  all.EnableColliders();
  EXPECT_TRUE(wall.IsEnabled());
  // It was off before, so turning everything back on must not turn this one on.
  EXPECT_FALSE(off.IsEnabled());
}

GAME_TEST(Obstacle, SplintersAndBreaksBySpeedAndGivesItsEffectsBack) {
  CarBehavior& car = DriveOffline("_car_van");
  PoolManager& pools = PoolManager::instance ? *PoolManager::instance : SceneObject::Create("pools").Add<PoolManager>();
  // A single record is put into the pool, so whether it is free tells if an effect is out. Small
  // and large effects share it.
  pools.AddNewPoolRec("dust", SceneObject::CreateTemplate("dust"), 1, false);
  DestroyableObstacle& barrier = SceneObject::Create("barrier").Add<MeshRenderer>().object.Add<DestroyableObstacle>();
  barrier.smallParticleName = barrier.largeParticleName = "dust";
  // Splinters fly from 50 on. At 80 it also breaks, and at 50 it still stands.
  for (const auto& [speed, splinters, stands] : {std::tuple(49.0f, false, true), {50, true, true}, {80, true, false}}) {
    car.object.Find<CarController>()->speed = speed;
    barrier.OnTriggerEnter(*car.object.Find<Collider>());
    EXPECT_EQ(!pools.GetListRecords("dust")[0].isFree, splinters) << speed;
    EXPECT_EQ(barrier.meshRenderer->IsEnabled(), stands) << speed;
    // The effect goes back after about 2 s. The record must still have its object, so it was
    // returned and not destroyed.
    Pass(2.1f);
    EXPECT_TRUE(pools.GetListRecords("dust")[0].go && pools.GetListRecords("dust")[0].isFree);
  }
  // The last round broke it, so it is put up again for the next check.
  barrier.TurnOnOff(true);
  car.object.Find<CarController>()->speed = 80;
  // A car that was too slow on entry must be able to break it while staying inside.
  barrier.OnTriggerStay(*car.object.Find<Collider>());
  EXPECT_FALSE(barrier.meshRenderer->IsEnabled()) << "it gained speed beside it";
  // Switched off while its effect is out, it still has to return the effect, and switching it on
  // again restores its looks.
  barrier.object.SetActive(false);
  Pass(2.1f);
  EXPECT_TRUE(pools.GetListRecords("dust")[0].isFree) << "also when it was switched off meanwhile";
  barrier.object.SetActive(true);
  EXPECT_TRUE(barrier.meshRenderer->IsEnabled());
}

/// It stands at the bumper, where nobody gains any speed.
GAME_TEST(Obstacle, HoldsWhoPullsAgainstItOnlyIfItIsStrong) {
  CarBehavior& car = DriveOffline("_car_hatch");
  if (!PoolManager::instance) SceneObject::Create("pools").Add<PoolManager>();
  // Strength 3 holds a car that does not pull and gives way to one that does, forwards or
  // backwards. 35 holds against full pull.
  for (const auto& [strength, way, stands] :
       {std::tuple(3.0f, 0, true), {3.0f, 1, false}, {3.0f, -1, false}, {35.0f, 1, true}}) {
    SceneObject& lamp = SceneObject::Create("lamp");
    lamp.SetActive(false);
    // The place is taken anew from the car, which may have rolled on in the round before.
    lamp.SetPosition(car.object.PointToWorld({0, 1, way < 0 ? -1.95f : 1.95f}));
    BoxCollider& zone = lamp.Add<BoxCollider>();
    // The zone is deeper than the solid post inside it, so the car is within the zone while the
    // post still stops it.
    zone.SetSize({2, 2, 1.6f});
    zone.SetTrigger(true);
    SceneObject::Create("solid", &lamp).Add<BoxCollider>().SetSize({0.3f, 2, 0.3f});
    lamp.Add<DestroyableObstacle>().destroySpeed = strength;
    lamp.SetActive(true);
    BasicInput::Forward = way > 0 ? 1 : 0;
    BasicInput::Back = way < 0 ? 1 : 0;
    Pass(1);
    EXPECT_EQ(zone.IsEnabled(), stands) << strength << ", " << way;
    // It has to be gone at once, or it would stand in the way of the next lamp. Input and speed
    // are cleared for the same reason, so that no round helps the next.
    DestroyNow(lamp);
    BasicInput::Reset();
    car.rigidCar->SetVelocity(Vector3::Zero);
    Pass(0.5f);
  }
}

GAME_TEST(Springboard, ThrowsThePlayersCarWithinItsBounds) {
  CarBehavior& car = DriveOffline("_car_van");
  RigidBody& body = *car.object.Find<RigidBody>();
  body.SetVelocity({-40, 0, 10});
  SceneObject::Create("board").Add<SpringboardScript>().OnTriggerEnter(*car.object.Find<Collider>());
  EXPECT_TRUE(car.onSpringboardJump);
  // x is cut from 40 to 25 with its sign kept, while z rises from 10 to 12, so one throw can slow
  // one axis and speed up another.
  EXPECT_NEAR(body.Velocity().x, -25, 0.01f);
  EXPECT_NEAR(body.Velocity().z, 12, 0.1f);
}

}  // namespace
