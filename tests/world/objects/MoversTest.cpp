/*
 * Checks the things that move through the world by the clock, and those that take hold of a
 * player. Ferry and sleigh work out their place from a time, so CalcPositiion can be asked about
 * moments that have not come, while elevators carry a state onward and have to be stepped. Lift
 * and zip line take over the player's controls, so their tests look for what is held and whether
 * it is given back. Their triggers are called by hand, which saves steering anybody into them.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Destroy.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "support/GameTest.h"
#include "support/TestMatch.h"
#include "world/objects/Lifts.h"
#include "world/objects/NavigationByPoints.h"
#include "world/objects/ZipLine.h"

namespace {

GAME_TEST(Ferry, WaitsAtBothEnds) {
  NavigationByTwoPoints& ferry = SceneObject::Create("ferry").Add<NavigationByTwoPoints>();
  ferry.moveTime = 30;
  ferry.moveVector = {10, 0, 0};
  // moveTime is the whole round with its waits. The places fit 5 s of waiting, 10 s across, 5 s at
  // the far end and 10 s back.
  for (const auto& [time, x] : {std::pair(5.0f, 0.0f), {10, 5}, {15, 10}, {20, 10}, {25, 5}, {30, 0}})
    EXPECT_FLOAT_EQ(ferry.CalcPositiion(time).x, x) << time;
}

GAME_TEST(Ferry, MovesOnlyNowAndThenFarFromThePlayer) {
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  me.FirstSpawn(0);
  settings::SetOfflineMode(true);
  for (const auto& [distance, fewest, most] : {std::tuple(150.0f, 250, 300), {250, 1, 3}}) {
    SceneObject& line = SceneObject::Create("line");
    line.SetPosition({distance, 0, 0});
    NavigationByTwoPoints& ferry = SceneObject::Create("ferry", &line).Add<NavigationByTwoPoints>();
    ferry.moveTime = 60;
    // With no waits it is always under way, so a height that repeats means that it was not moved.
    ferry.timeWait = 0;
    ferry.moveVector = {0, 30, 0};
    Steps(360);
    std::set<float> heights;
    // The set keeps different heights, so its size tells how often the ferry really moved in 300
    // steps: nearly each time at 150 m, at most three at 250 m.
    for (int step = 0; step < 300; ++step, Steps(1, Clock::PhysicsStep)) heights.insert(ferry.object.Position().y);
    EXPECT_GE(std::ssize(heights), fewest) << distance;
    EXPECT_LE(std::ssize(heights), most) << distance;
    // The value runs from 0 to 100 in 4 s and starts over, 1 s behind the clock: at 3 s it is 2 *
    // 25 = 50.
    EXPECT_NEAR(Navigation::GetValue(false, 4, 100, 1), std::fmod(Clock::GameTime() - 1, 4) * 25, 0.01);
  }
}

GAME_TEST(Sleigh, GoesRoundBehindItsDeerAndAnnouncesItsStop) {
  SceneObject& route = SceneObject::Create("route");
  // The route stays switched off until the path and the deer are set, so that the sleigh does not
  // start without them.
  route.SetActive(false);
  NavigationBySeveralPoints& sleigh = SceneObject::Create("sleigh", &route).Add<NavigationBySeveralPoints>();
  SceneObject& deer = SceneObject::Create("deer");
  sleigh.parent = route;
  sleigh.path = {{{0, 0, 0}, 4}, {{0, 0, 400}, 10, 8}, {{400, 0, 400}, 4}, {{400, 0, 0}, 4}};
  sleigh.deersShift = {{5, deer}};
  route.SetActive(true);
  std::vector<bool> told;
  sleigh.OnStayPointNear.Add(sleigh, [&](bool isNear) { told.push_back(isNear); });

  float waited = 0;
  for (float time = 0; time < sleigh.CycleTime(); time += 0.5f) {
    // No steps run in this loop: asking for a place also moves the deer and tells the listeners,
    // so times must be asked for in rising order.
    const Vector3 place = sleigh.CalcPositiion(time);
    // While it waits it must stand exactly on the point, or the half seconds counted here would
    // not add up to its 8 s.
    if (place == sleigh.path[1].point) waited += 0.5f;
    // The deer go 1.9 m higher than the sleigh, which is taken off before the distance is
    // measured.
    const float lead = Distance(deer.Position() - Vector3{0, 1.9f, 0}, place);
    ASSERT_TRUE(lead > 1 && lead < 21) << time << ": " << lead;
  }
  EXPECT_NEAR(waited, 8, 0.5f);
  // One notice before the stop and one after it, with no repeats in between.
  EXPECT_EQ(told, (std::vector{true, false}));
}

GAME_TEST(Elevator, TellsOfArrivalAndDeparture) {
  AutomaticElevator& elevator = SceneObject::Create("elevator").Add<AutomaticElevator>();
  elevator.endPoint = {0, 10, 0};
  std::string told;
  const auto note = [&](const char* what) {
    // The word is captured by value, as the parameter is gone by the time the elevator calls back.
    return [&, what] { told += Join(what, Rounded(Clock::GameTime()), " "); };
  };
  elevator.speed = 1;
  // Listeners are added before the first step, because the elevator already reports its first
  // point at time 0.
  elevator.OnFirstPoint.Add(note("down"));
  elevator.OnSecondPoint.Add(note("up"));
  elevator.OnTheWay.Add(note("leaves"));
  // 13 s hold one round, and end before it would leave the bottom again at about 16.
  Steps(13 * 60);
  EXPECT_EQ(told, "down0 leaves4 up6 leaves10 down12 ");
}

GAME_TEST(Elevator, JumpsToItsOwnersValueOnlyWhenFarOff) {
  AutomaticElevator& elevator = SceneObject::Create("elevator").Add<AutomaticElevator>();
  // Off by 0.15 it keeps its own value, which avoids a visible jerk, and off by 0.25 it takes the
  // one received. The direction is taken over in both cases.
  for (const auto& [own, after] : {std::pair(0.55f, 0.55f), {0.45f, 0.7f}}) {
    StateWriter sent;
    sent.Write(0.7f, true);
    StateReader received(sent.Bytes());
    elevator.SetPercent(own);
    elevator.ReadState(received);
    EXPECT_EQ(elevator.Percent(), after);
    EXPECT_TRUE(elevator.toOne);
  }
}

TEST(Elevator, FollowsTheMasterAloneAndGoesOnWithoutHim) {
  TestMatch match(2);
  const auto elevator = [] { return Scenes::Find<AutomaticElevator>(); };
  for (const int game : {0, 1})
    match.In(game, [] {
      AutomaticElevator& made = SceneObject::Create("elevator").Add<AutomaticElevator>();
      made.speed = 0.1f;
      made.waitInState = 2;
      NetView& view = made.object.Add<NetView>();
      // Both games give the view the same number, so that what one sends reaches its counterpart
      // in the other.
      view.number = 100;
      view.streamed = {made};
    });
  match.In(1, [&] { elevator()->SetPercent(0.9f); });
  match.Seconds(1);
  // Game 0 is the master and still in its first wait of 2 s, so the 0.9 that game 1 set for itself
  // has been overruled.
  for (const int game : {0, 1}) EXPECT_EQ(match.Ask(game, [&] { return elevator()->Percent(); }), 0) << game;
  match.Seconds(6);
  // 7 s have passed, and 5 of them after the wait at 0.1 a second give 0.5.
  EXPECT_NEAR(match.Ask(1, [&] { return elevator()->Percent(); }), 0.5f, 0.03f);
  match.In(0, [] { Network::LeaveRoom(); });
  match.Seconds(9);
  // Of these 9 s, 5 go into the rest of the way up and 2 into the wait. The last 2 bring it down
  // from 1 to 0.8.
  EXPECT_NEAR(match.Ask(1, [&] { return elevator()->Percent(); }), 0.8f, 0.03f) << "up, a wait, and down again";
}

/// He does nothing by himself.
PlayerBehavior& JoinAsleep() {
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  me.object.SetActive(false);
  return me;
}

lift& MakeLift() {
  lift& platform = SceneObject::Create("lift").Add<lift>();
  platform.topPoint = {0, 20, 0};
  return platform;
}

GAME_TEST(Lift, HoldsNobodyForAnothersSake) {
  PlayerBehavior& me = JoinAsleep();
  lift& platform = MakeLift();
  SceneObject& other = SceneObject::Create("other");
  other.tag = "Player";
  for (const bool isOwn : {false, true}) {
    platform.OnTriggerEnter((isOwn ? me.object : other).Add<BoxCollider>());
    // The speed is set after the entry, so a 0 below shows that the lift goes on holding him in
    // later steps.
    me.tController->moveSpeed = 3;
    Steps(isOwn ? 10 : 60, 0.1f);
    EXPECT_EQ(me.tController->moveSpeed, isOwn ? 0 : 3);
  }
}

GAME_TEST(Lift, LetsGoOfWhoBoardedAVehicleOnIt) {
  PlayerBehavior& me = JoinAsleep();
  lift& platform = MakeLift();
  Collider& body = me.object.Add<BoxCollider>();
  platform.OnTriggerEnter(body);
  // One step without his collider must make the lift forget him, and getting it back must not make
  // it remember.
  body.SetEnabled(false);
  Steps(1);
  body.SetEnabled(true);
  me.tController->moveSpeed = 3;
  Steps(60, 0.1f);
  EXPECT_EQ(me.tController->moveSpeed, 3);
}

ZipLine& SpawnAtAZipLine() {
  OpenMatch();
  JoinMatch().FirstSpawn(0);
  Steps(90);
  ZipLine& line = SceneObject::Create("line").Add<BoxCollider>().object.Add<ZipLine>();
  // The line hangs far above the player, which does not matter, as the tests start the ride
  // themselves.
  line.object.SetPosition({0, 40, 0});
  line.endPoint = SceneObject::Create("end");
  line.curve.keys = {{0, 0}, {1, 1}};
  return line;
}

GAME_TEST(ZipLine, GivesTheStickBackWhenItsRiderIsGone) {
  ZipLine& line = SpawnAtAZipLine();
  PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  SceneObject& stick = SceneObject::Create("stick");
  stick.SetActive(false);
  me.tController->joyScript = stick.Add<ParaboloidJoystickUI>();
  me.tController->joyScript->SetEnabled(false);
  SceneObject& thumb = *(me.tController->joyScript->target = SceneObject::Create("thumb"));
  // The thumb is put off centre, so that its return to zero can be seen.
  thumb.SetLocalPosition({40, 20, 0});
  line.OnTriggerEnter(*me.object.Find<Collider>());
  Steps(60);
  Destroy(me.object);
  Steps(3);
  EXPECT_FALSE(GameController::instance->useZipLine);
  EXPECT_TRUE(stick.IsActive());
  EXPECT_EQ(thumb.LocalPosition(), Vector3());
}

GAME_TEST(ZipLine, LetsGoOfWhoRespawnsOnTheWay) {
  ZipLine& line = SpawnAtAZipLine();
  PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  // Once shortly after he gets on and once well into the ride. The ASSERT makes sure that he is
  // still riding when he respawns.
  for (const int frames : {5, 60}) {
    line.OnTriggerEnter(*me.object.Find<Collider>());
    Steps(frames);
    ASSERT_TRUE(GameController::instance->useZipLine);
    me.resetLocal();
    Steps(60);
    EXPECT_FALSE(GameController::instance->useZipLine) << frames;
  }
}

}  // namespace
