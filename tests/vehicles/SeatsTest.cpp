/*
 * Runs several games of one match side by side and checks that they agree on who sits in a
 * vehicle, who owns it, what damage is done and when it returns to its place. In switches to one
 * player's game, so that MyPlayer and CarOfView mean something different in each, and Seconds lets
 * the messages between them travel. A check without a pause after an action therefore sees just
 * what that game decided by itself. Game 0 is the master that gives out seats, until it leaves.
 * The tests under GAME_TEST make do with a single game.
 */
#include "combatants/health/deadToWater.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerAreaBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/vehicles/CarController.h"
#include "match/deathmatch/TDMManager.h"
#include "net/sync/NetGroupManager.h"
#include "npc/street/EnemyBehavior.h"
#include "support/Gunner.h"
#include "support/TestCars.h"
#include "support/TestHud.h"
#include "support/TestRounds.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/cars/CarGunMount.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "world/objects/ZipLine.h"

namespace {

/// Some players around one vehicle.
struct Outing : TestMatch {
  // Each game has a scene of its own, so the car is parked in each before the players spawn. The
  // delay of messages is set last and tests may raise it afterwards.
  Outing(int games, const std::string& id, TypeGame type = TypeGame::deathmath) : TestMatch(games, type), games(games) {
    InAll([&] { ParkCar(id, {0, 0, 50}); });
    SpawnAll();
    delay = 0.05;
  }
  void InAll(const std::function<void()>& action) {
    for (int game = 0; game < games; ++game) In(game, action);
  }
  // Asks in the player's own game and gives the request and its answer a second to travel. It does
  // not check the result, so it also serves for requests that are refused.
  void Board(int game) {
    In(game, [] { AskForSeat(CarOfView()); });
    Seconds(1);
  }
  // Checks the player in each game, but carScript just in his own, where the controller refers to
  // his car.
  void ExpectOnFoot(int game) {
    InAll([&] {
      const PlayerBehavior& player = Player(game);
      EXPECT_FALSE(player.inCar || player.CurrentCar() || player.currentSitPoint || player.object.Parent());
      EXPECT_TRUE(player.IsEnabled() && player.visible && !player.bodyCollider->IsTrigger());
    });
    In(game, [] { EXPECT_FALSE(GameController::instance->carScript); });
  }
  // A test lowers this once its last player is cut off, so that InAll passes over a game that gets
  // no more news.
  int games;
};

}  // namespace

TEST(Seats, TwoWhoAskAtOnceSitAlikeInAllGamesAndTheDriverOwnsTheCar) {
  Outing outing(3, "_car_van");
  // No time passes between the two requests, so neither player knows of the other's when he asks.
  for (const int game : {2, 1}) outing.In(game, [] { AskForSeat(CarOfView()); });
  outing.Seconds(1);
  // Either may win the wheel. The ids 1 and 2 add up to 3, so with driver 2 the passenger is 3 - 2
  // = 1.
  const int driver = outing.Ask(0, [&] { return outing.Player(1).IsDriver() ? 1 : 2; }), passenger = 3 - driver;
  outing.InAll([&] {
    EXPECT_EQ(CarOfView().getHuman(0).Get(), &outing.Player(driver));
    EXPECT_EQ(CarOfView().getHuman(1).Get(), &outing.Player(passenger));
    EXPECT_EQ(CarOfView().ownerId(), outing.Player(driver).ownerId());
    EXPECT_EQ(outing.Player(driver).bodyCollider->object.tag, "ShootTors");
  });
  outing.In(driver, [] { EXPECT_FALSE(PlayerBehavior::MyPlayer()->canShoot); });
  outing.In(passenger, [] { EXPECT_TRUE(PlayerBehavior::MyPlayer()->canShoot); });

  outing.In(driver, [] { BasicInput::Forward = 1; });
  outing.Seconds(3);
  const Vector3 place = outing.Ask(driver, [] { return CarOfView().object.Position(); });
  EXPECT_GT(place.z, 60);
  // The passenger has to be carried along in each game, not just in the driver's.
  outing.InAll([&] { EXPECT_LT(Distance(outing.Player(passenger).object.Position(), place), 5); });
}

TEST(Seats, OnlyTheMasterGivesOneAndAFullOrWreckedCarHasNone) {
  Outing outing(3, "_car_pickup");
  // The player announces a seat for himself that the master has not given, and the others must not
  // put him into it.
  outing.In(1, [&] { outing.Player(1).netView()->Call("GetInCarWithConfirmation", To::Others, 2, 501, true); });
  outing.Seconds(0.5);
  outing.ExpectOnFoot(1);
  outing.Board(2);
  outing.Board(1);
  // Player 2 has the car by now. Even a confirmation carried out in player 1's own game has to
  // leave him on foot.
  outing.In(1, [&] { outing.Player(1).GetInCarWithConfirmation(2, 501, true); });
  outing.ExpectOnFoot(1);
}

TEST(Seats, OnlyItsOwnerDrivesAPrivateVehicleAndOthersRideAlong) {
  TestMatch match(3);
  match.SpawnAll();
  // The car is made in its owner's game and gets its id there, so the test has to ask for it.
  const int view = match.Ask(1, [] {
    EntityBehavior& car = *PrivateCarManager::Make("_car_hatch");
    car.object.SetPosition({0, 0, 50});
    return car.viewId();
  });
  match.Seconds(1);
  const auto sitsAfterAsking = [&](int game) {
    match.In(game, [&] { AskForSeat(*NetView::Find(view)->object.Find<EntityBehavior>()); });
    match.Seconds(1);
    return match.Ask(0, [&] { return match.Player(game).inCar; });
  };
  // Refused as long as the owner is not inside; the same request succeeds below once he sits at
  // the wheel.
  EXPECT_FALSE(sitsAfterAsking(2));
  match.In(2, [&] {
    NetView& car = *NetView::Find(view);
    car.TakeOver();
    for (const char* call : {"reset", "HideCarOnline"}) car.Call(call, To::Others);
  });
  match.Seconds(1);
  // Game 2 is left out because it has changed its own copy. In the others the owner must be the
  // same and the car must not have sunk below the ground.
  for (const int game : {0, 1})
    match.In(game, [&] {
      EXPECT_EQ(NetView::Find(view)->Owner(), match.Player(1).ownerId());
      EXPECT_GT(NetView::Find(view)->object.Position().y, -1);
    });
  EXPECT_TRUE(sitsAfterAsking(1));
  EXPECT_TRUE(sitsAfterAsking(2));
  EXPECT_TRUE(match.Ask(0, [&] { return match.Player(1).IsDriver() && !match.Player(2).IsDriver(); }));
}

TEST(Seats, WhoTakesOneLetsGoOfHisZipLine) {
  Outing outing(1, "_car_hatch");
  outing.In(0, [&] {
    ZipLine& line = SceneObject::Create("line").Add<BoxCollider>().object.Add<ZipLine>();
    line.object.SetPosition({0, 5, 45});
    line.endPoint = SceneObject::Create("end");
    line.endPoint->SetPosition({0, 5, 90});
    // The line runs from z 45 to z 90. Had he kept hold of it, the 5 seconds after boarding would
    // bring him to its end, 40 away from the car at z 50.
    line.durationInSeconds = 5;
    line.curve.keys = {{0, 0}, {1, 1}};
    line.Take();
  });
  outing.Seconds(1);
  outing.Board(0);
  outing.Seconds(5);
  outing.In(0, [&] { EXPECT_LT(Distance(outing.Player(0).object.Position(), CarOfView().object.Position()), 3); });
}

TEST(Seats, WhoDivesIsDryInOne) {
  Outing outing(1, "_car_hatch");
  outing.In(0, [&] { outing.Player(0).DiveUnderWater(); });
  outing.Board(0);
  outing.In(0, [&] { outing.Player(0).GetOutOfCar(false); });
  outing.Seconds(1);
  outing.In(0, [&] { EXPECT_FALSE(outing.Player(0).inWater()); });
}

GAME_TEST(Seats, WhoIsGivenOneInTheMomentInWhichHeAppearsStaysInIt) {
  WalkOffline();
  CarBehavior& car = ParkCar("_car_van", {0, 0, 50});
  PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  me.Respawn({0, 0, 45}, Quaternion::Identity);
  // Asks in the same frame as the respawn. The 120 steps then give whatever the respawn does later
  // the time to run, and none of it may put him out again.
  AskForSeat(car);
  Steps(120);
  EXPECT_TRUE(me.inCar && me.IsDriver());
  EXPECT_EQ(me.CurrentCar().Get(), &car);
}

TEST(Seats, TwoWhoLeaveAMotorbikeAtOnceAreBothOnFoot) {
  Outing outing(2, "_moto_street");
  outing.Board(1);
  outing.Board(0);
  // Each leaves before he can hear that the other does, so in both games the other still seems to
  // be seated.
  outing.InAll([] { PlayerBehavior::MyPlayer()->GetOutOfCar(true); });
  outing.Seconds(2);
  for (const int game : {0, 1}) outing.ExpectOnFoot(game);
  outing.InAll([] { EXPECT_TRUE(CarOfView().isStopDrive); });
}

TEST(Seats, AMotorbikeLeftAtSpeedThrowsBothRidersAndNobodyWhoLeftItBefore) {
  Outing outing(3, "_moto_street");
  outing.Board(0);
  // Gets off while the motorbike stands. He must not be counted among its riders when it throws
  // them later.
  outing.In(0, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(true); });
  outing.Seconds(3);
  outing.Board(1);
  outing.Board(2);
  outing.In(1, [] { BasicInput::Forward = 1; });
  outing.Seconds(2);
  outing.In(1, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(true); });
  outing.Seconds(4);
  for (const int game : {0, 1, 2}) {
    outing.ExpectOnFoot(game);
    // True for game 0 if he is unhurt and for games 1 and 2 if they have lost health.
    outing.In(game, [&] { EXPECT_EQ(outing.Player(game).health() < outing.Player(game).maxHealth(), game > 0); });
  }
}

/// In the driver's game it has another speed by the time that he hears of it.
TEST(Seats, WhoLeavesAMotorbikeAsItsDriversLinkBreaksFallsInAllGamesOrInNone) {
  // After 0.2 seconds the others still see the motorbike moving, so leaving it is a fall for both.
  // After 2 seconds they see it stand, and the passenger simply gets off.
  for (const double silence : {0.2, 2.0}) {
    Outing outing(3, "_moto_street");
    for (const int game : {1, 2}) outing.Board(game);
    outing.In(1, [] { BasicInput::Forward = 1; });
    outing.Seconds(3);
    outing.SetOnline(1, false);
    outing.Seconds(silence);
    outing.In(2, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(true); });
    outing.Seconds(2);
    // Shows which case it was: after a fall the wheel is free and he gets seat 0, otherwise the
    // driver still has it and he gets seat 1 again.
    outing.Board(2);
    outing.SetOnline(1, true);
    outing.Seconds(8);
    const bool hasThrownThem = silence < 0.5;  // later it is seen standing
    outing.InAll([&] {
      EXPECT_EQ(CarOfView().getHuman(0).Get(), &outing.Player(hasThrownThem ? 2 : 1)) << silence;
      EXPECT_EQ(outing.Player(1).inCar, !hasThrownThem) << silence;
      EXPECT_TRUE(outing.Player(2).inCar) << silence;
    });
  }
}

/// Where the passenger's own game guesses the motorbike to be, the wall may be behind it.
TEST(Seats, AMotorbikeThatCrashesThrowsNobodyThroughTheWall) {
  // Being constexpr, it can be used in the lambdas that capture nothing.
  constexpr float wallAt = 140;
  for (const double delay : {0.05, 0.15}) {
    Outing outing(2, "_moto_street", TypeGame::normal);
    outing.delay = delay;
    outing.InAll([] {
      SceneObject& wall = SceneObject::Create("wall");
      wall.SetPosition({0, 2, wallAt});
      wall.Add<BoxCollider>().SetSize({40, 4, 0.4f});
    });
    for (const int game : {0, 1}) outing.Board(game);
    outing.In(0, [] { BasicInput::Forward = 1; });
    outing.Seconds(10);
    for (const int game : {0, 1}) {
      outing.ExpectOnFoot(game);
      // Allows z from 138 to 140, which is the near side of a wall whose middle is at 140.
      EXPECT_NEAR(outing.Ask(game, [] { return PlayerBehavior::MyPlayer()->object.Position().z; }), wallAt - 2, 2);
    }
  }
}

/// Whoever is far away hears only roughly where it is.
TEST(Seats, AMotorbikeThatCrashesFarAwayIsNotSeenWhereItWasLastHeardOf) {
  TestRounds match(2, {.type = TypeGame::Brawlfields, .level = [] { ParkCar("_moto_street", {0, 0, 50}); }});
  // With a distance of 0 the motorbike counts as far away for game 0, wherever it is.
  match.In(0, [] { NetGroupManager::instance->_distanceForSubscription = 0; });
  match.In(1, [] { AskForSeat(CarOfView()); });
  match.Seconds(1);
  match.In(1, [] { BasicInput::Forward = 1; });
  // Stops at 400 first, so that game 0 has an old place to remember. If it fell back to that one
  // at the crash, z would be far below 750.
  for (const float place : {400.0f, 800.0f}) {
    match.In(1, [&] { CarOfView().object.SetPosition({0, 0.2f, place}); });
    match.Seconds(3);
  }
  match.In(1, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(true); });
  // Looks after each of the 30 frames, since a wrong place might be seen for a moment only.
  match.Step(30, 1 / 30.0, [](int) {  // in both games
    for (const SceneObject* seen : {&CarOfView().object, &TestRounds::Player(1).object})
      EXPECT_GT(seen->Position().z, 750);
  });
  match.In(0, [] { EXPECT_FALSE(TestRounds::Player(1).inCar); });
}

TEST(Seats, WhoJumpsOffAMotorbikeLandsWhereHeSeesIt) {
  Outing outing(2, "_moto_street");
  outing.delay = 0.15;
  for (const int game : {0, 1}) outing.Board(game);
  outing.In(0, [] { BasicInput::Forward = 1; });
  outing.Seconds(3);
  // Everything is checked within one call, before any message can arrive: his own game has to
  // start the fall at the place where he sees the motorbike, whatever the delay of 0.15 does to
  // it.
  outing.In(1, [] {
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    const Vector3 seat = me.object.Position();
    me.GetOutOfCar(true);
    EXPECT_TRUE(me.damageFromCar);
    EXPECT_LT(Distance(me.object.Position(), seat), 2);
    EXPECT_LT(Distance(CarOfView().object.Position(), seat), 2);
  });
}

TEST(Seats, APassengerWhoClaimsACrashThrowsNobodyOutOfACarAndDoesNotSayHowHardABikerFalls) {
  for (const std::string id : {"_car_van", "_moto_street"}) {
    Outing outing(2, id);
    outing.Seconds(5);  // the protection after the spawn
    outing.Board(0);
    outing.Board(1);
    // A crash of 10,000 would be deadly for anybody. The driver of the van must keep his seat,
    // while the biker does fall, but with the small damage of his own fall.
    outing.In(1, [&] { outing.Player(1).netView()->Call("CrushOnCar", To::Others, 10'000); });
    outing.Seconds(1);
    outing.In(0, [&] {
      EXPECT_EQ(outing.Player(0).IsDriver(), id == "_car_van");
      EXPECT_LE(outing.Player(0).maxHealth() - outing.Player(0).health(), 5) << id;
    });
  }
}

TEST(Seats, NobodyGetsAPointForAPassengerWhoDiesInHisCrash) {
  for (const std::string id : {"_car_van", "_moto_street"}) {
    Outing outing(3, id);
    outing.Seconds(5);  // the protection after the spawn
    outing.Board(1);
    outing.Board(2);
    // With 1 health left, the crash is sure to kill him.
    outing.In(2, [&] { outing.Player(2).SetHealth(1); });
    outing.In(1, [&] {
      // In a car the collision is reported to the car, on a motorbike to the rider, so both ways
      // have to leave the driver without points.
      if (id == "_car_van") CarOfView().DemageOnCollision(10'000, outing.Player(1).viewId());
      else outing.Player(1).CrushOnCar(10);
    });
    outing.Seconds(1);
    for (const int game : {0, 1, 2})
      outing.In(game, [&] {
        // Exactly one death in each game: the crash must not be counted again when the others hear
        // of it.
        EXPECT_EQ(outing.Player(2).DeathCount, 1) << id;
        EXPECT_EQ(outing.Player(1).Points(), 0) << id;
      });
  }
}

TEST(Seats, ACarWhoseDriverDoesNotComeBackIsParkedAndCanBeTakenByAnother) {
  Outing outing(3, "_car_hatch");
  outing.Board(2);
  outing.In(2, [] { BasicInput::Forward = 1; });
  outing.Seconds(2);
  outing.SetOnline(2, false);
  outing.games = 2;
  outing.Seconds(5);
  outing.InAll([] { EXPECT_EQ(CarOfView().playersCount(), 1) << "it is his for a while"; });
  // Together with the 5 seconds before, 32 have passed since the link broke, by which time the
  // seat is given up.
  outing.Seconds(27);
  outing.InAll([] { EXPECT_TRUE(CarOfView().isStopDrive && CarOfView().playersCount() == 0); });
  outing.Board(1);
  outing.In(1, [] { EXPECT_TRUE(CarOfView().isMine() && PlayerBehavior::MyPlayer()->IsDriver()); });
}

/// Nobody knows yet that he is gone when it should return.
TEST(Seats, ACarWhoseLastDriverIsGoneReturnsAllTheSame) {
  Outing outing(3, "_car_hatch");
  outing.Board(2);
  outing.In(2, [] { BasicInput::Forward = 1; });
  outing.Seconds(3);
  outing.In(2, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(false); });
  outing.Seconds(12);
  outing.SetOnline(2, false);
  outing.games = 2;
  const auto way = [] { return Distance(CarOfView().object.Position(), {0, 0, 50}); };
  // Makes sure that the car has really been driven away, as the last check would otherwise prove
  // nothing.
  outing.InAll([&] { EXPECT_GT(way(), 10); });
  // 47 seconds after he got out the car has to be back, although the game that drove it last is no
  // longer heard.
  outing.Seconds(35);
  outing.InAll([&] { EXPECT_LT(way(), 0.5f); });
}

TEST(Seats, InACarThatSinksAllHaveTimeToGetOut) {
  Outing outing(2, "_car_hatch");
  for (const int game : {0, 1}) outing.Board(game);
  outing.InAll([] { SceneObject::Create("water").Add<deadToWater>(); });
  outing.Seconds(4);  // the protection after the spawn
  // The driver's game moves the car, as it owns it, and the passenger's follows.
  outing.In(0, [] { CarOfView().object.SetPosition({0, -5, 50}); });
  const auto isDead = [] { return PlayerBehavior::MyPlayer()->isDead(); };
  // Both still live after 4 seconds under water and are dead after 7.
  outing.Seconds(4);
  for (const int game : {0, 1}) EXPECT_FALSE(outing.Ask(game, isDead));
  outing.Seconds(3);
  for (const int game : {0, 1}) EXPECT_TRUE(outing.Ask(game, isDead));
}

TEST(Seats, WhoTakesTheWheelIsAsFastAsTheCarIsBuilt) {
  Outing outing(3, "_car_hatch");
  outing.Board(2);
  // Slows the car down in the game of its first driver. The next one must not inherit this: at a
  // speed of 0.01 he would hardly move in 3 seconds.
  outing.In(2, [] { CarOfView().kitCarController->maxSpeed = 0.01f; });
  outing.Seconds(1);
  outing.In(2, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(false); });
  outing.Seconds(1);
  outing.Board(1);
  const auto place = [&] { return outing.Ask(1, [] { return CarOfView().object.Position(); }); };
  const Vector3 before = place();
  outing.In(1, [] { BasicInput::Forward = 1; });
  outing.Seconds(3);
  EXPECT_GT(Distance(place(), before), 10);
}

TEST(Seats, NobodyTakesTheWheelFromADriverOutside) {
  Outing outing(3, "_car_van");
  outing.Board(1);
  // Somebody outside claims the car, blocks it and moves it away, all while its driver sits
  // inside.
  outing.In(2, [] {
    CarOfView().netView()->TakeOver();
    CarOfView().SetBlocked(true);
    CarOfView().object.SetPosition({300, 50, 0});
  });
  outing.Seconds(1);
  for (const int game : {0, 1})
    outing.In(game, [&] {
      EXPECT_EQ(CarOfView().ownerId(), outing.Player(1).ownerId());
      EXPECT_TRUE(outing.Player(1).IsDriver());
      EXPECT_LT(Distance(CarOfView().object.Position(), {0, 0, 50}), 1);
    });

  outing.In(1, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(true); });
  outing.Seconds(3);
  outing.Board(0);
  // Includes game 2, whose own claim has to give way to the new driver as well.
  outing.InAll([&] { EXPECT_EQ(CarOfView().ownerId(), outing.Player(0).ownerId()); });
}

TEST(Seats, ADestroyedOrResetCarSetsEverybodyDown) {
  Outing outing(2, "_car_van");
  // The reset comes first because it leaves a car to board again; after the destruction there is
  // none.
  for (const auto& end :
       std::vector<std::function<void()>>{[] { CarOfView().reset(); }, [] { Destroy(CarOfView().object); }}) {
    outing.Board(0);
    outing.Board(1);
    outing.InAll([] { EXPECT_EQ(CarOfView().playersCount(), 2); });
    outing.InAll(end);
    outing.Seconds(1);
    for (const int game : {0, 1}) outing.ExpectOnFoot(game);
  }
}

TEST(Seats, AResetKillsNobodyWhomOnlyThisGameStillSeesInside) {
  Outing outing(2, "_car_pickup");
  outing.Board(1);
  // No time is given to the other game, so here player 1 still sits in the car while it is reset.
  outing.In(0, [&] {
    CarOfView().reset();
    EXPECT_FALSE(outing.Player(1).isDead());
  });
}

TEST(Seats, WeaponsUsedInOneFireFromTheHandsAgainOutside) {
  Outing outing(2, "_car_van");
  outing.Board(0);
  outing.Board(1);
  // A weapon fires from the car if its current muzzle lies somewhere below the car in the scene.
  // Taking another weapon in hand must choose that point anew, hence the test with two.
  const auto firesFromTheCar = [&](const std::string& weapon) {
    outing.In(1, [&] { HandWeapon(*PlayerBehavior::MyPlayer(), weapon); });
    outing.Seconds(1);
    return outing.Ask(1, [] {
      return PlayerBehavior::MyPlayer()->Weapon()->CurrentPointForShoot().FindAbove<CarBehavior>() != nullptr;
    });
  };
  for (const char* weapon : {"Weapon_Rifle01", "Weapon_Pistol01"}) EXPECT_TRUE(firesFromTheCar(weapon));
  outing.In(1, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(false); });
  outing.Seconds(1);
  for (const char* weapon : {"Weapon_Rifle01", "Weapon_Pistol01"}) EXPECT_FALSE(firesFromTheCar(weapon));
}

GAME_TEST(Seats, AWallAtHisDoorSendsHimOutOfTheOther) {
  CarBehavior& car = DriveOffline("_car_hatch", {0, 0, 50});
  SceneObject& wall = SceneObject::Create("wall");
  // Stands along the left side, from x -1.5 to -1.3 and from z 45 to 55, so he has to appear on
  // the right, more than 1 from the car's middle.
  wall.SetPosition({-1.4f, 1, 50});
  wall.Add<BoxCollider>().SetSize({0.2f, 2, 10});
  PlayerBehavior::MyPlayer()->GetOutOfCar(false);
  EXPECT_GT(PlayerBehavior::MyPlayer()->object.Position().x, car.object.Position().x + 1);
}

TEST(Seats, AStunThatBeganOnFootEndsInThem) {
  Outing outing(1, "_car_hatch");
  outing.In(0, [] { PlayerBehavior::MyPlayer()->GetStun(2); });
  EXPECT_FALSE(outing.Ask(0, [] { return PlayerBehavior::MyPlayer()->canMove; }));
  outing.Board(0);
  // With the second spent boarding, 4 have passed since a stun of 2, so it must have run out while
  // he sat.
  outing.Seconds(3);
  EXPECT_TRUE(outing.Ask(0, [] { return PlayerBehavior::MyPlayer()->IsDriver(); }));
  EXPECT_TRUE(outing.Ask(0, [] { return PlayerBehavior::MyPlayer()->canMove; }));
}

GAME_TEST(Seats, AVehicleIsOfferedPastWhoWalksByButNotThroughAWall) {
  OpenHud();
  settings::SetOfflineMode(true);
  PlayerBehavior& me = JoinMatch();
  Steps(2);
  me.resetLocal();
  Steps(2);
  // He stands at x -2.4, the car at 0, and whatever is put in between at -1.2.
  const Vector3 high{0, 60, 0}, beside{2.4f, 0, 0}, between = high - beside / 2;
  const Ref<EntityBehavior> car = ParkCar("_car_hatch", high);
  const auto isOffered = [&] {
    me.object.SetPosition(high - beside);
    // Set by hand, so that the answer depends on what CheckButton finds between him and the car.
    me.areaBehavior->nearCar = car;
    me.areaBehavior->CheckButton();
    return GameTopWindow::instance->buttonGetInCar->IsActive();
  };
  EXPECT_TRUE(isOffered());
  const EnemyBehavior& passerBy = *Resources::LoadAll<EnemyBehavior>("Enemies/Bodies").front();
  SceneObject& person = Copy(passerBy, {.position = between}).object;
  // Proves that the passer-by really is in the way: the ray starts at x -2.4 and reaches -1.1,
  // just past his middle. Without this the next check could pass for no reason.
  ASSERT_TRUE(Physics::CastRay(high - beside + Vector3::Up, beside, 1.3f).collider->object.FindAbove<EnemyBehavior>());
  EXPECT_TRUE(isOffered());
  DestroyNow(person);
  SceneObject& wall = SceneObject::Create("wall");
  wall.SetPosition(between);
  wall.Add<BoxCollider>().SetSize({0.1f, 4, 4});
  EXPECT_FALSE(isOffered());
}

GAME_TEST(Seats, WhoCrouchesAsHeBoardsATankStandsOnceHeLeavesIt) {
  WalkOffline();
  PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  me.tController->ChangeState(PlayerState::Crouch);
  AskForSeat(ParkCar("_car_tank_Free", {0, 0, 50}));
  Pass(1);
  ASSERT_TRUE(me.IsDriver());
  // He has to stand up on boarding already, not just when he gets out.
  EXPECT_EQ(me.tController->playerState, PlayerState::Stand);
  me.GetOutOfCar(true);
  Pass(2);
  EXPECT_EQ(me.tController->playerState, PlayerState::Stand);
}

// --- Damage and return ---

TEST(VehicleDamage, AWreckKillsItsDriverComesBackWholeEverywhereAndCanBeWreckedAgain) {
  Outing outing(3, "_car_hatch");
  outing.Seconds(5);  // the protection after the spawn
  outing.Board(1);
  outing.In(1, [] { BasicInput::Forward = 1; });
  outing.Seconds(3);
  for (int life = 0; life < 2; ++life) {
    outing.In(2, [&] { CarOfView().GetDamage(1000, DamageType::Kinetic, outing.Player(2).viewId(), 1); });
    outing.Seconds(1);
    outing.InAll([&] {
      EXPECT_TRUE(CarOfView().isDead());
      // In the first round the driver is inside and dies. In the second the car is empty and he is
      // alive again, so the wreck must leave him alone.
      EXPECT_EQ(outing.Player(1).isDead(), life == 0);
    });
    // Long enough for the wreck to return whole, which the second round needs in order to wreck it
    // again.
    outing.Seconds(33);
    outing.InAll([] {
      EXPECT_FALSE(CarOfView().isDead());
      EXPECT_EQ(CarOfView().health(), 500);
      EXPECT_EQ(CarOfView().maxHealth(), 500);
      EXPECT_LT(Distance(CarOfView().object.Position(), {0, 0, 50}), 0.1f);
    });
  }
}

TEST(VehicleDamage, IsSeenMendedByWhoeverHadDoneIt) {
  Outing outing(2, "_car_hatch");
  outing.In(0, [] { CarOfView().resetCarOnline(); });
  outing.Seconds(5);  // the protection after that
  outing.In(1, [&] { CarOfView().GetDamage(100, DamageType::Kinetic, outing.Player(1).viewId(), 1); });
  outing.Seconds(1);
  // One hit of 100 from 500. The repair then comes from the other game and has to overwrite this
  // in the game that fired, too.
  outing.InAll([] { EXPECT_EQ(CarOfView().health(), 400); });
  outing.In(0, [] { CarOfView().FullHealthAndArmor(); });
  outing.Seconds(1);
  outing.InAll([] { EXPECT_EQ(CarOfView().health(), 500); });
}

GAME_TEST(VehicleDamage, SmokesByItsHealthBlowsUpBelowAFifthAndWaitsForItsPlace) {
  using enum EntityBehavior::ParticleType;
  CarBehavior& car = DriveOffline("_car_hatch", {0, 0, 50});
  PlayerBehavior::MyPlayer()->GetOutOfCar(false);
  PlayerBehavior::MyPlayer()->object.SetPosition({0, 0, 20});
  // Each hit is the difference to the wanted health, first 500 - 301 = 199. Light smoke begins at
  // 300, three fifths of 500, and 150 already gives the heavy kind.
  for (const auto& [health, smoke] : {std::pair(301, NONE), {300, LightSmoke}, {150, HardSmoke}, {100, HardSmoke}}) {
    car.GetDamage(static_cast<float>(car.health() - health), DamageType::Kinetic, 1);
    EXPECT_EQ(car.lastParticleType, smoke);
  }
  // At 100, exactly a fifth, it holds out for 9 seconds. One point less and it is dead within 8.2.
  Pass(9, 0.1f);
  EXPECT_FALSE(car.isDead());
  car.GetDamage(1, DamageType::Kinetic, 1);
  Pass(8.2f, 0.1f);
  EXPECT_TRUE(car.isDead());

  // Blocks the place of the wreck, which has to wait 42 seconds and more. It needs the id 502, as
  // the first car has the usual one.
  CarBehavior& other = ParkCar("_car_van", {3, 0, 50}, 502);
  Pass(42, 0.25f);
  EXPECT_TRUE(car.isDead());
  other.object.SetPosition({30, 0, 50});
  Pass(6, 0.25f);
  EXPECT_FALSE(car.isDead());
  EXPECT_EQ(car.lastParticleType, NONE);
}

TEST(VehicleReturn, ACarWaitsForWhoSitsInItAndThenReturns) {
  Outing outing(2, "_car_van");
  outing.Board(0);
  outing.Board(1);
  outing.In(0, [] { CarOfView().object.SetPosition({0, 0.2f, 90}); });
  outing.Seconds(0.5);
  outing.In(0, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(false); });
  // Without the passenger inside, these seconds would count towards the return.
  outing.Seconds(35);
  outing.In(1, [] {
    EXPECT_TRUE(PlayerBehavior::MyPlayer()->inCar);
    PlayerBehavior::MyPlayer()->GetOutOfCar(false);
    // Puts him far from both the car and its place, so that he does not influence the return.
    PlayerBehavior::MyPlayer()->object.SetPosition({0, 0.1f, 20});
  });
  outing.Seconds(65);
  outing.InAll([] { EXPECT_LT(Distance(CarOfView().object.Position(), {0, 0, 50}), 0.5f); });
}

/// In his own game there was nobody at the wheel by then, in all others he was.
TEST(VehicleReturn, ACarThatAnotherGotIntoAsItsDriverLeftReturnsAllTheSame) {
  // The first round has no break at all; in the second the driver has been offline for 12 seconds
  // when he gets out.
  for (const double secondsCutOff : {0, 12}) {
    SCOPED_TRACE(secondsCutOff);
    Outing outing(3, "_car_van");
    outing.Board(2);
    outing.In(2, [] { CarOfView().object.SetPosition({0, 0.2f, 90}); });
    outing.Seconds(1);
    outing.SetOnline(2, secondsCutOff == 0);
    outing.Seconds(secondsCutOff);
    outing.In(1, [] { AskForSeat(CarOfView()); });
    // One step, so that the request is still on its way when the driver leaves.
    outing.Step();
    outing.In(2, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(false); });
    outing.Seconds(1);
    outing.SetOnline(2, true);
    outing.Seconds(3);
    outing.InAll([&] {
      // The newcomer was given the second seat because the master still saw a driver. The car is
      // then empty at the wheel but occupied, and must return once he leaves.
      EXPECT_EQ(CarOfView().getHuman(1).Get(), &outing.Player(1));
      EXPECT_EQ(CarOfView().ownerId(), outing.Player(2).ownerId());
    });
    outing.In(1, [] {
      PlayerBehavior::MyPlayer()->GetOutOfCar(false);
      PlayerBehavior::MyPlayer()->object.SetPosition({0, 0.1f, 20});
    });
    outing.Seconds(65);
    outing.InAll([] { EXPECT_LT(Distance(CarOfView().object.Position(), {0, 0, 50}), 0.5f); });
  }
}

TEST(VehicleReturn, ACarWhoseNextDriverIsShotAsHeGetsInReturnsAllTheSame) {
  Outing outing(3, "_car_van");
  outing.Board(1);
  outing.In(1, [] {
    CarOfView().object.SetPosition({0, 0.2f, 90});
    PlayerBehavior::MyPlayer()->GetOutOfCar(false);
  });
  outing.Seconds(1);
  outing.In(2, [] { AskForSeat(CarOfView()); });
  // The delay is 0.05 each way, so he dies at about the time at which the seat is granted to him.
  outing.Seconds(0.1);  // the answer is on its way
  outing.In(2, [] { PlayerBehavior::MyPlayer()->DieBy(); });
  outing.Seconds(65);
  outing.InAll([] {
    EXPECT_FALSE(CarOfView().haveDriver());
    EXPECT_LT(Distance(CarOfView().object.Position(), {0, 0, 50}), 0.5f);
  });
}

TEST(VehicleReturn, WhoWaitsAtItsPlaceHasItBesideHim) {
  Outing outing(2, "_car_van");
  outing.Board(0);
  outing.In(0, [] { CarOfView().object.SetPosition({0, 0.2f, 90}); });
  outing.Seconds(0.5);
  outing.In(0, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(false); });
  outing.In(1, [] { PlayerBehavior::MyPlayer()->object.SetPosition({0, 0.1f, 50}); });
  outing.Seconds(40);
  const auto place = [] { return CarOfView().object.Position(); };
  // Shows that the car is still away after 40 seconds, so that it comes back while he stands
  // there.
  EXPECT_GT(outing.Ask(1, place).z, 80);
  outing.Seconds(12);
  // His place as seen from the car: more than 1.3 to the side means outside of its body, and less
  // than 4 in all means that he was not sent far off.
  const Vector3 aside =
      outing.Ask(1, [&] { return CarOfView().object.PointToLocal(PlayerBehavior::MyPlayer()->object.Position()); });
  EXPECT_LT(Distance(outing.Ask(1, place), {0, 0, 50}), 0.5f);
  EXPECT_GT(std::abs(aside.x), 1.3f);
  EXPECT_LT(aside.Length(), 4);
}

GAME_TEST(VehicleReturn, ACarThatIsOutOfTheWaterAgainStaysWithItsDriver) {
  CarBehavior& car = DriveOffline("_car_hatch", {0, 0, 50});
  car.ResetCarWithDelay(20);  // as a wheel on the sea bed has it
  // Goes past the 20 seconds of the delay, at which the reset has to be dropped because the car is
  // dry.
  Pass(22, 0.1f);
  EXPECT_TRUE(PlayerBehavior::MyPlayer()->inCar);
}

TEST(VehicleReturn, ACarThatIsInUseWhenAllAreResetGoesToItsPlaceToo) {
  Outing outing(2, "_car_van");
  outing.Board(1);
  outing.In(1, [] { CarOfView().object.SetPosition({0, 0.2f, 90}); });
  outing.Seconds(0.5);
  // Must take effect at once, with the driver still in his seat, unlike the return of a car that
  // was left.
  outing.InAll([] { GameController::instance->ResetAllCar(); });
  outing.Seconds(1);
  outing.InAll([] { EXPECT_LT(Distance(CarOfView().object.Position(), {0, 0, 50}), 0.5f); });
}

TEST(VehicleReturn, ACarThatWasLeftBeforeHeCameReturnsForANewMaster) {
  Outing outing(2, "_car_van");
  // Moved without anybody having sat in it, so the return cannot depend on a driver getting out.
  outing.In(0, [] { CarOfView().object.SetPosition({0, 0.2f, 90}); });
  outing.Seconds(3);
  outing.In(0, Network::LeaveRoom);
  outing.Seconds(2);
  outing.In(1, [] { EXPECT_GT(CarOfView().object.Position().z, 80); });
  outing.Seconds(40);
  // Game 1 has become the master and has to carry on with a return that it did not begin.
  outing.In(1, [] { EXPECT_LT(Distance(CarOfView().object.Position(), {0, 0, 50}), 0.5f); });
}

TEST(VehicleDamage, AFrontalHitCostsItsVictimOnceAndAStrangerCanNeitherHurtNorReset) {
  Outing outing(3, "_car_hatch");
  outing.Seconds(5);
  outing.In(0, [] { PlayerBehavior::MyPlayer()->object.SetPosition({0, 0.1f, 62}); });
  outing.Board(1);
  outing.In(2, [&] {
    // A third player reports a hit of 90 in the driver's name and asks for a reset. Neither may
    // have an effect: the car stays with its driver.
    outing.Player(0).netView()->Call("DamageCar", To::Others, 90, outing.Player(1).viewId(), true);
    for (const char* call : {"reset", "HideCarOnline"}) CarOfView().netView()->Call(call, To::Others);
  });
  outing.Seconds(0.5);
  outing.In(1, [] { BasicInput::Forward = 1; });
  outing.Seconds(3.5);
  outing.InAll([&] {
    // Exactly one hit of 35 in each game, neither counted twice nor with the reported 90 added.
    EXPECT_EQ(outing.Player(0).maxHealth() - outing.Player(0).health(), 35);
    EXPECT_TRUE(outing.Player(1).IsDriver());
  });
}

TEST(VehicleDamage, NoMateDestroysIt) {
  Outing outing(3, "_car_van", TypeGame::TDM);
  outing.InAll([&] {
    if (!TDMManager::instance) SceneObject::Create("teams").Add<TDMManager>();
    // Players 0 and 1 are mates, player 2 is their opponent.
    for (const int i : {0, 1, 2}) outing.Player(i).SetLocalTeam(i == 2 ? Team::Two : Team::One);
  });
  outing.In(1, [] { TDMManager::SetMyTeam(Team::One); });
  outing.Board(1);
  const auto isDestroyedBy = [&](int game) {
    outing.In(game, [] {
      const int me = PlayerBehavior::MyPlayer()->viewId();
      // Tries both ways of destroying it, the outright kill and damage beyond its health.
      CarOfView().netView()->Call("Kill", To::Others, me, "", Vector3::Zero, false, "gun");
      CarOfView().netView()->Call("GetDamage", To::Others, 9999.0f, DamageType::Kinetic, me, Vector3::Zero, false,
                                  std::optional<Vector3>(), 1, "gun");
    });
    outing.Seconds(0.5);
    return outing.Ask(1, [] { return CarOfView().isDead(); });
  };
  // The mate comes first, as after the opponent's turn the car is a wreck anyway.
  EXPECT_FALSE(isDestroyedBy(0));
  EXPECT_TRUE(isDestroyedBy(2));
}

TEST(VehicleDamage, AWreckKillsBystandersButNotAgainForOneWhoFindsItLater) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(5);
  const auto standBesideIt = [] {
    PlayerBehavior::MyPlayer()->object.SetPosition({3, 0.1f, 50});
    ParkCar("_car_hatch", {0, 0, 50});
  };
  // At first the car exists in game 0 only, so game 1 cannot have seen the explosion.
  match.In(0, standBesideIt);
  match.Seconds(0.2);
  match.In(0, [] {
    CarOfView().GetDamage(1000, DamageType::Kinetic, 1);
    EXPECT_TRUE(PlayerBehavior::MyPlayer()->isDead());
  });
  match.Seconds(1);
  // Game 1 now gets the same car and learns that it is dead. Its player stands just as close, 3
  // away, as the one who was killed.
  match.In(1, standBesideIt);
  match.Seconds(1.2);
  match.In(1, [] {
    EXPECT_TRUE(CarOfView().isDead());
    EXPECT_FALSE(PlayerBehavior::MyPlayer()->isDead());
  });
}

TEST(VehicleDamage, APoseThatIsNoneOrOutsideOfTheWorldIsDropped) {
  Outing outing(2, "_car_hatch");
  outing.In(0, [] { CarOfView().object.SetPosition({0, 500'000, 0}); });
  outing.Seconds(1);
  // Exactly the old place: the pose is not applied in part or clamped.
  outing.In(1, [] { EXPECT_EQ(CarOfView().object.Position(), Vector3(0, 0, 50)); });
}

TEST(VehicleGun, OthersSeeItTurnAndFire) {
  Outing outing(2, "_car_pickup");
  outing.Board(1);
  // A yaw of 90 degrees points to the right. The pitch of 5 stays within the 7 that the check
  // allows.
  outing.In(1, [] { CarOfView().object.FindBelow<CarGunMount>()->wanted = Quaternion::Euler(5, 90, 0); });
  outing.Seconds(1);
  // Optional, so that the listener can be made and removed inside game 0.
  std::optional<WeaponEar> shots;
  outing.In(0, [&] {
    EXPECT_LT(Angle(CarOfView().objForDirectionShoot->Forward(), Vector3::Right), 7);
    shots.emplace(*CarOfView().vehicleWeapon(), "Shoot");
  });
  outing.In(1, [] { CarOfView().shootFromCar(); });
  outing.Seconds(1);
  outing.In(0, [&] {
    EXPECT_EQ(shots->count, 1);
    shots.reset();
  });
}

TEST(VehicleGun, HasTheRoundsThatItsLastDriverLeft) {
  for (const char* id : {"_car_pickup", "_car_hatch"}) {  // the second has no gun
    Outing outing(2, id);
    const int full = outing.Ask(0, [] { return CarOfView().startCountBulletCar; });
    int left = full;
    // With two shots each the drivers find full, full - 2 and full - 4, whoever fired them. The
    // car without a gun skips the shots, so its count stays as it was.
    for (const int driver : {1, 0, 1}) {
      outing.Board(driver);
      outing.In(driver, [&] { EXPECT_EQ(CarOfView().countBulletCar(), left) << driver; });
      for (int shot = 0; shot < 2 && outing.Ask(0, [] { return CarOfView().carWithWeapon; }); ++shot, --left) {
        outing.In(driver, [] { CarOfView().shootFromCar(); });
        // Waits out the pause between two shots; a shot fired too early might not count.
        outing.Seconds(2);
      }
      outing.In(driver, [] { PlayerBehavior::MyPlayer()->GetOutOfCar(false); });
      outing.Seconds(1);
    }
    outing.Seconds(60);  // it has never left its place
    outing.InAll([&] { EXPECT_EQ(CarOfView().countBulletCar(), full); });
  }
}

GAME_TEST(VehicleGun, HeldFireSpendsOneRoundAfterEachPause) {
  CarBehavior& car = DriveOffline("_car_pickup");
  CarBehavior& target = ParkCar("_car_van", car.object.Position() + Vector3::Forward * 35, 502);
  car.timeBetweenShoot = 1;
  car.setCountBullets(3);
  car.startShoot();
  // Checks after 0.2, 1.4, 2.6 and 3.8 seconds. With a pause of 1 there is one more shot before
  // each of the first three, and the fourth finds the gun empty, not below zero.
  for (const int left : {2, 1, 0, 0}) {
    Pass(0.2f);
    EXPECT_EQ(car.countBulletCar(), left);
    Pass(1);
  }
  // Three rounds of 45 make 135: each hit the van once, and the trigger held on an empty gun did
  // nothing.
  EXPECT_EQ(target.maxHealth() - target.health(), 3 * 45);
}
