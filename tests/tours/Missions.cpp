#include "combatants/health/Mortal.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "hud/markers/PointerController.h"
#include "missions/beacons/CheckpointForMT.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "missions/story/MissionTargetHijackVehicle.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyBehavior.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "support/TourMissions.h"
#include "support/TourRides.h"
#include "support/TourStreets.h"
#include "vehicles/EntityBehavior.h"

namespace {

void PutTo(Player player, Vector3 place) {
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{0, 0.1f, 0}); });
}

/// Straight on, until a window stops him.
void WalkInto(Player player, Vector3 place, const char* window) {
  player.TurnTo(place + Vector3::Up);
  player.KeyDown("W");
  player.WaitFor(window);
  player.KeyUp("W");
}

/// He is spared the long way.
void StepInto(Player player, Vector3 place, const char* window) {
  PutTo(player, place + Vector3{4, 0, 0});
  WalkInto(player, place, window);
}

void StepUpTo(Player player, const char* giver) {
  StepInto(player, player.Ask([&] { return Scenes::FindObject(giver)->Position(); }), "Missions/Start");
}

void TakeJobOf(Player player, const char* giver) {
  StepUpTo(player, giver);
  player.Tap("Missions/Start");
  player.WaitUntil("the mission runs", HasMission);
}

/// Through those that are left, to the end of the mission.
void WalkThroughGates(Player player) {
  for (int left = player.Ask([] { return Gates().needCountTarget - Gates().curCountTarget; }); left > 1; --left)
    WalkThroughStreets(player, player.Ask(NextGate));
  StepInto(player, player.Ask(NextGate), "Missions/Continue");
}

// --- Every mission ---

MissionTargetBase& Task() { return *ManagerMissions::currMission->StartedTarget()->target; }

void ExpectRoomAt(Vector3 gate, float width, const std::string& what) {
  EXPECT_TRUE(Physics::CastRay(gate + Vector3::Up, -Vector3::Up, 2)) << what << " hangs in the air";
  for (const Ref<Collider>& collider : Physics::OverlapBox(gate + Vector3{0, 1.5f, 0}, {width, 0.8f, width}))
    EXPECT_TRUE(collider->IsTrigger() || collider->object.FindAbove<Mortal>())
        << what << " is blocked by " << collider->object.name;
}

/// Cars turn where the two streets cross.
Vector3 CrossingBetween(Vector3 from, Vector3 to) {
  const bool startsNorth = std::abs(std::remainder(from.x, CityPlan::pitch)) < 1;
  return startsNorth ? Vector3{from.x, 0, to.z} : Vector3{to.x, 0, from.z};
}

void ExpectFreeRoad(Vector3 from, Vector3 to, const std::string& what) {
  const Vector3 crossing = CrossingBetween(from, to);
  for (const auto& [start, end] : {std::pair(from, crossing), {crossing, to}}) {
    const RayHit hit = Physics::CastSegment(start + Vector3::Up, end + Vector3::Up, GameLayers::CameraMask);
    EXPECT_FALSE(hit) << what << " is cut off by " << (hit ? hit.collider->object.name : "");
  }
}

void ExpectReachable(const MissionTargetCheckpoint& gates, const std::string& mission) {
  const bool isOnFoot = gates.triggerTarget == EntityForMT::player;
  for (std::size_t i = 0; i < gates.arrCheckpoint.size(); ++i) {
    const Vector3 place = gates.arrCheckpoint[i]->object.Position();
    const std::string what = Join("gate ", i + 1, " of ", mission);
    ExpectRoomAt(place, isOnFoot ? 0.4f : 1.5f, what);
    if (!isOnFoot && i > 0) ExpectFreeRoad(gates.arrCheckpoint[i - 1]->object.Position(), place, what);
  }
}

/// Traffic may stop beside it: who has boarded another car gets out again.
void BoardMissionCar(Tour& tour, Player player) {
  const auto ride = [] { return PlayerBehavior::MyPlayer()->CurrentCar(); };
  const auto wanted = [] { return static_cast<MissionTargetHijackVehicle&>(Task()).loadedCar; };
  player.WaitUntil("the vehicle is there", [&] { return bool(wanted()); });
  const Ref<EntityBehavior> car = player.Ask(wanted);
  for (int tries = 0; tries < 4 && player.Ask([&] { return ride() != car; }); ++tries) {
    if (player.Ask([&] { return bool(ride()); })) player.Tap("car door");
    player.WaitUntil("he is on foot", [&] { return !ride(); });
    PutTo(player, player.Ask([&] { return car->object.PointToWorld({-1.9f, 0, 0}); }));
    tour.Wait(0.7);  // until he is offered this one
    player.Tap("car door");
    player.WaitUntil("he drives", [] { return PlayerBehavior::MyPlayer()->inCar; });
  }
}

/// He and what he rides in.
void PassGate(Tour& tour, Player player) {
  player.Read([] {
    const Vector3 place = NextGate() + Vector3{0, 0.2f, 0};
    const Ref<EntityBehavior> ride = PlayerBehavior::MyPlayer()->CurrentCar();
    (ride ? ride->object : PlayerBehavior::MyPlayer()->object).SetPosition(place);
  });
  tour.Wait(0.2);
}

/// He is where they are, and they fall.
void DefeatOne(Player player) {
  PutTo(player, {CityPlan::Street(7), 0, CityPlan::Street(3)});
  EnemyBehavior* bandit = nullptr;
  player.WaitUntil("a bandit comes by", [&] {
    for (const Ref<EnemyBehavior>& enemy : Scenes::Find<MobSpawner>()->enemies)
      if (enemy->behaviorModel == BehaviorModel::Aggressive && !enemy->isDead()) bandit = enemy.Get();
    return bandit != nullptr;
  });
  player.Read([&] { bandit->Kill(0, "", {}, false, "", {}); });
}

void DoStep(Tour& tour, Player player) {
  const auto isA = [&]<typename T>(T*) { return player.Ask([] { return dynamic_cast<T*>(&Task()) != nullptr; }); };
  if (isA(static_cast<MissionTargetHijackVehicle*>(nullptr))) return BoardMissionCar(tour, player);
  if (isA(static_cast<MissionTargetCheckpoint*>(nullptr))) return PassGate(tour, player);
  DefeatOne(player);
  tour.Wait(0.2);
}

}  // namespace

TOUR(Missions) {
  Player ada = tour.Veteran({.scene = "Level1"});
  const int cash = ada.Ask(settings::CashCount);
  const auto earned = [&] { return ada.Ask(settings::CashCount) - cash; };
  tour.Wait(4);
  ada.TurnTo(ada.Ask([] { return Scenes::FindObject("Mia")->Position() + Vector3::Up; }));
  ada.Picture("giver");
  StepUpTo(ada, "Mia");
  ada.Picture("offer");
  ada.Tap("close");
  ada.Hold("W", 0.4);
  tour.Wait(0.5);
  EXPECT_FALSE(ada.Sees("Missions/Start")) << "she has refused, and is still there";
  TakeJobOf(ada, "Mia");
  tour.Wait(1);
  ada.TurnTo(ada.Ask(NextGate));
  ada.Picture("first gates");
  WalkThroughGates(ada);
  EXPECT_EQ(earned(), 200);
  tour.Wait(0.5);
  ada.Picture("done");
  ada.Kill();  // paid and marked as done at once
  ada.Restart();
  constexpr int firstJob = 500;  // the achievement
  EXPECT_EQ(earned(), 200 + firstJob);

  TakeJobOf(ada, "Mia");
  WalkThroughStreets(ada, ada.Ask(NextGate));
  WalkThroughStreets(ada, ada.Ask(NextGate));
  ada.Picture("in time");
  ada.WaitFor("Missions/TimeOut", 60);
  tour.Wait(0.5);
  ada.Picture("lost");
  ada.Tap("Missions/Restart");
  WalkThroughGates(ada);
  ada.Tap("Missions/Continue");
  constexpr int secondLevel = 150;
  EXPECT_EQ(earned(), 500 + firstJob + secondLevel);

  TakeJobOf(ada, "Rico");
  BoardMissionCar(tour, ada);
  tour.Wait(1);
  DriveThrough(tour, ada, {{0, 0, 20}}, 60);
  ada.Picture("road gates");
  DriveThrough(tour, ada, {{0, 0, 50}}, 60);
  EXPECT_EQ(ada.Ask([] { return Gates().curCountTarget; }), 1);
  ada.WaitFor("Missions/Restart", 70);
  ada.Tap("Missions/Restart");
  const auto drives = [] { return ManagerMissions::currMission->Vehicle()->IsDriven(); };
  ada.WaitUntil("she sits in the racer again", drives, 2);
  EXPECT_LT(Distance(ada.Place(), ada.Ask([] { return ManagerMissions::currMission->Vehicle()->vehiclePosition; })), 4);
  tour.Wait(0.5);
  ada.Picture("again");

  // She loses it: first it stands there, and then it is a wreck.
  for (const bool isWrecked : {false, true}) {
    ada.Tap("car door");
    ada.WaitUntil("she is on foot", [] { return !PlayerBehavior::MyPlayer()->CurrentCar(); });
    if (isWrecked) ada.Read([] { ManagerMissions::currMission->Vehicle()->loadedCar->Kill(0, "", {}, false, "", {}); });
    PutTo(ada, {CityPlan::Street(4) + 7, 0, -60});
    tour.Wait(isWrecked ? 6 : 1);
    ada.Picture(isWrecked ? "another racer" : "back to the racer");
    const Ref<EntityBehavior> racer = ada.Ask([] { return ManagerMissions::currMission->Vehicle()->loadedCar; });
    EXPECT_TRUE(ada.Ask([&] { return PointerController::instance->IsPointerExist(Ref(racer->object)); }));
    PutTo(ada, ada.Ask([&] { return racer->object.PointToWorld({-1.9f, 0, 0}); }));
    tour.Wait(1);
    ada.Tap("car door");
    ada.WaitUntil("she drives", drives);
  }
  ada.Quit();
  ada.Restart();
  EXPECT_FALSE(ada.Ask(HasMission));
  TakeJobOf(ada, "Rico");
  BoardMissionCar(tour, ada);
  tour.Wait(0.2);
  int before = 0;  // passers-by whom the car has hit pay some too
  while (ada.Ask(HasMission)) {
    before = earned();
    PassGate(tour, ada);
  }
  EXPECT_EQ(earned() - before, 450);
  ada.Tap("Missions/Continue");
}

/// Chosen in the lobby, pointed out in the city, done, and announced in the lobby.
TOUR(MissionsFromTheLobby) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  tour.Wait(1);
  ada.Picture("lobby");
  ada.Tap("missions button");
  tour.Wait(0.5);
  ada.Picture("on offer");
  ada.Tap("MissionList/Progress");
  tour.Wait(0.2);
  ada.Picture("progress");
  ada.Tap("MissionList/Missions");
  ada.Tap("Rush hour");
  tour.Wait(0.2);
  ada.Picture("chosen");
  ada.Tap("MissionList/Go");
  ada.WaitForSpawn();
  const Vector3 rico = ada.Ask([] { return Scenes::FindObject("Rico")->Position(); });
  const auto isPointedOut = [&] { return PointerController::instance->IsPointerExist(rico + 2.5f * Vector3::Up); };
  ada.WaitUntil("Rico is pointed out", isPointedOut);
  ada.TurnTo(rico + Vector3::Up);
  ada.Picture("pointed out");
  StepUpTo(ada, "Rico");
  ada.Tap("close");
  ada.WaitUntil("nobody is pointed out", [&] { return !isPointedOut(); });

  for (int jobs = 0; jobs < 2; ++jobs) {
    TakeJobOf(ada, "Mia");
    while (ada.Ask(HasMission)) PassGate(tour, ada);
    ada.Tap("Missions/Continue");
    tour.Wait(7);  // until she has the next one
  }
  PutTo(ada, {0, 0, -36});
  tour.Wait(1);
  ada.Picture("the next job is pointed out");
  EXPECT_TRUE(ada.Ask([] { return !ManagerMissions::soughtGiver.empty(); }));
  ada.Tap("pause");
  ada.Picture("coins in the pause");
  ada.Tap("Hud/Leave");
  ada.GoToLobby();
  tour.Wait(3);
  EXPECT_FALSE(ada.Sees("Missions/Complete")) << "she was told in the city";
  ada.Tap("missions button");
  ada.WaitFor("A short flight");
  ada.Tap("MissionList/Progress");
  tour.Wait(0.2);
  ada.Picture("done today");
  EXPECT_TRUE(ada.Sees("MissionList/DoneToday"));
}

/// Death, pause, map, another mission, and the way out of the city.
TOUR(MissionsInterrupted) {
  Player ada = EnterCity(tour, "Lobby/City");
  tour.Wait(4);
  ada.Read([] { ManagerMissions::instance->StartMissionWithId("HotNoodles", true); });
  tour.Wait(0.5);
  WalkThroughStreets(ada, ada.Ask(NextGate));
  ada.WaitUntil("the time runs", [] { return Gates().timerIsStarted; }, 1);

  const auto left = [&] { return ada.Ask([] { return Gates().remainingTime; }); };
  ada.Tap("pause");
  const float atPause = left();
  tour.Wait(5);
  EXPECT_EQ(left(), atPause);
  EXPECT_TRUE(ada.Sees(OnScreen("Hot noodles").In("quest")));
  ada.Picture("pause");
  ada.Tap("Hud/Resume");
  ada.Tap("open map");
  ada.Tap("close");
  ada.WaitFor("joystick");
  EXPECT_TRUE(ada.Sees("1/4")) << "what the map has hidden comes back";

  const auto waitForTheEnd = [&] { ada.WaitUntil("time is nearly up", [] { return Gates().remainingTime < 1; }, 60); };
  waitForTheEnd();
  ada.Tap("open map");
  tour.Wait(2);
  EXPECT_FALSE(ada.Sees("Missions/TimeOut")) << "the map lies over it";
  ada.Tap("close");
  ada.WaitFor("Missions/TimeOut");
  ada.Tap("close");
  WalkThroughStreets(ada, ada.Ask(NextGate));
  waitForTheEnd();
  ada.Read([] { PlayerBehavior::MyPlayer()->DieBy(); });
  tour.Wait(2);
  EXPECT_FALSE(ada.Sees("Missions/TimeOut")) << "the dead are told once they live again";
  ada.WaitFor("Missions/TimeOut");
  EXPECT_FALSE(ada.Ask([] { return PlayerBehavior::MyPlayer()->isDead(); }));
  ada.Tap("close");

  StepUpTo(ada, "Rico");
  ada.Tap("Missions/Start");
  ada.Picture("other mission lost");
  ada.Tap("close");
  ada.Tap("close");
  EXPECT_EQ(ada.Ask([] { return ManagerMissions::currMission->object.name; }), "HotNoodles");
  ada.CutLink();  // which nobody needs who plays alone
  tour.Pass(20);
  EXPECT_TRUE(ada.Ask(HasMission));
  ada.RestoreLink();

  ada.Tap("pause");
  ada.Tap("Hud/Leave");
  ada.GoToLobby();
  EXPECT_NE(ada.Ask([] { return ManagerMissions::currMission->object.name; }), "HotNoodles") << "it ends with the city";
  tour.Wait(1);
  ada.Tap("Lobby/CityOnline");
  ada.WaitForSpawn();
  tour.Wait(4);
  EXPECT_TRUE(ada.Ask([] {
    return std::ranges::none_of(Scenes::FindAll<MissionBeacon>(Among::All), &MissionBeacon::visible,
                                &Ref<MissionBeacon>::operator*);
  })) << "nobody has missions for those who play online";
}

/// From the one who gives the work to the last gate, by the ways that everybody has: these lead over roofs and water.
TOUR(MissionsOnFoot) {
  Player ada = tour.Veteran({.scene = "Level1"});
  tour.Wait(1);
  const auto gate = [&] { return ada.Ask(NextGate); };
  const auto take = [&](const char* mission, const char* giver) {
    PutTo(ada, ada.Ask([&] { return Scenes::FindObject(giver)->Position() + Vector3{5, 0, 0}; }));
    ada.Read([&] { ManagerMissions::instance->StartMissionWithId(mission, true); });
    tour.Wait(0.5);
    WalkThroughStreets(ada, gate());
  };
  const auto end = [&] {
    ada.WaitFor("Missions/Continue");
    ada.Tap("Missions/Continue");
    ada.WaitUntil("she stands", [] { return PlayerBehavior::MyPlayer()->isGrounded(); });
  };

  take("CastleGuest", "Doctor");
  TakeLiftTowards(tour, ada, gate());
  ada.TurnTo(gate() + Vector3::Up);
  ada.Picture("roof of the hospital");
  ada.WalkTo(gate());
  TakeZipLine(ada);
  end();

  take("ShortFlight", "Mia");
  TakeLiftTowards(tour, ada, gate());
  ada.WalkTo(gate());
  TakeZipLine(ada);
  end();

  take("NightLight", "Captain");
  TakeFerry(ada);
  ada.WalkTo(gate());
  const Vector3 tower = gate() + Vector3{-2.5f, 0, 2.4f};
  ada.WalkTo(tower + Vector3{-4.5f, -tower.y, 0}, 0.4f);
  ada.TurnTo(tower + Vector3{0, 1 - tower.y, 0});
  ada.KeyDown("W");
  ada.WaitUntil("she is up the ladder",
                [&] { return PlayerBehavior::MyPlayer()->object.Position().y > tower.y - 0.2f; });
  ada.KeyUp("W");
  ada.WalkTo(gate() - Vector3{4.9f, 0, 0}, 0.3f);
  WalkInto(ada, gate(), "Missions/Continue");
  end();
}

/// Each step is started where the player finds it, and done by what he would do; only the ways between are cut short.
TOUR(MissionsOfTheCity) {
  Player ada = tour.Veteran({.scene = "Level1"});
  const auto ids = ada.Ask([] {
    std::vector<std::string> all;
    for (const auto& mission : ManagerMissions::instance->listMission) all.push_back(mission->object.name);
    return all;
  });
  for (const std::string& id : ids) {
    ada.Read([&] { ManagerMissions::instance->StartMissionWithId(id, true); });
    tour.Wait(0.5);
    ada.Read([&] {
      for (const TargetParameter& step : ManagerMissions::currMission->listTargetParams)
        if (const auto* gates = dynamic_cast<MissionTargetCheckpoint*>(step.target.Get())) ExpectReachable(*gates, id);
    });
    tour.Note(id);
    const int cash = ada.Ask(settings::CashCount);
    for (int parts = 0; ada.Ask(HasMission); ++parts) {
      if (parts > 40) throw std::runtime_error(id + " has no end");
      DoStep(tour, ada);
    }
    ada.Tap("Missions/Continue");
    ada.WaitUntil("she is on foot", [] { return !PlayerBehavior::MyPlayer()->CurrentCar(); });
    tour.Wait(1);
    EXPECT_GE(ada.Ask(settings::CashCount), cash + 200);
  }
}
