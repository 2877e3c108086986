/*
 * Plays jobs from the offer to the pay, and checks what is left after a refusal, lost time,
 * wrecks, restarts and a cut link. Helpers such as TakeJobOf and DoJob do the plain parts, while
 * lambdas given to Ask and WaitUntil look into the player's game. Cash, the current mission and
 * the player's place carry on from step to step within a tour, so a step moved or left out changes
 * what the later ones find.
 */
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "foundation/storage/settings.h"
#include "hud/markers/PointerController.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/beacons/MissionBeaconHolder.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "missions/story/MissionTargetHijackVehicle.h"
#include "support/TourDriving.h"
#include "support/TourMissions.h"
#include "support/TourStreets.h"
#include "vehicles/EntityBehavior.h"

namespace {

// Moves her at once, with no way walked in between, to a tenth above the given point. The tours
// use it to get her away from a place, or back to one, where the walk itself is not what they look
// at.
void PutTo(Player player, Vector3 place) {
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{0, 0.1f, 0}); });
}

}  // namespace

TOUR(Missions) {
  Player ada = tour.Veteran({.scene = "Level1"});
  const int cash = ada.Ask(settings::CashCount);
  // Counts from the start of the tour, over restarts too, so the expected sums pile up: 200 after
  // the first job, 200 + 500 = 700 with the achievement.
  const auto earned = [&] { return ada.Ask(settings::CashCount) - cash; };
  tour.Wait(4);
  ada.TurnTo(ada.Ask([] { return Scenes::FindObject("Mia")->Position() + Vector3::Up; }));
  ada.Picture("giver");
  StepUpTo(ada, "Mia");
  ada.Picture("offer");
  ada.Press("Escape");
  tour.Wait(0.5);
  EXPECT_FALSE(ada.Sees("Hud/Resume")) << "it closes the offer alone";
  ada.Hold("W", 0.4);
  tour.Wait(0.5);
  EXPECT_FALSE(ada.Sees("Missions/Start")) << "she has refused, and is still there";
  TakeJobOf(ada, "Mia");
  tour.Wait(1);
  ada.TurnTo(ada.Ask(NextGate));
  ada.Picture("first gates");
  DoJob(tour, ada);
  EXPECT_EQ(earned(), 200);
  tour.Wait(0.5);
  ada.Picture("done");
  ada.Kill();  // paid and marked as done at once
  ada.Restart();
  constexpr int firstJob = 500;  // the achievement
  ada.WaitUntil("the achievement is paid, too", [=] { return settings::CashCount() == cash + 200 + firstJob; });

  TakeJobOf(ada, "Mia");
  WalkThroughStreets(ada, ada.Ask(NextGate));
  // Two gates are passed, and then she just stands until the time is over. The lost attempt must
  // pay nothing, or the sum below would show it.
  WalkThroughStreets(ada, ada.Ask(NextGate));
  ada.Picture("in time");
  ada.WaitFor("Missions/TimeOut", 60);
  tour.Wait(0.5);
  ada.Picture("lost");
  ada.Tap("Missions/Restart");
  DoJob(tour, ada);
  ada.Picture("new level");
  ada.Tap("Missions/Continue");
  constexpr int secondLevel = 150;
  // 500 + 500 + 150 = 1150. Of these 700 were there before, so this job brings 300 and the level
  // 150.
  EXPECT_EQ(earned(), 500 + firstJob + secondLevel);

  TakeJobOf(ada, "Rico");
  DoStep(tour, ada);  // gets into the racer
  tour.Wait(1);
  DriveThrough(tour, ada, {{0, 0, 20}}, 60);
  ada.Picture("road gates");
  DriveThrough(tour, ada, {{0, 0, 50}}, 60);
  EXPECT_EQ(ada.Ask([] { return Gates().curCountTarget; }), 1);
  ada.Picture("on the clock");
  // The racer blows up shortly before the time is over, and a new one is on its way.
  const auto racers = [] {
    // Racers are told by their initialPosition, compared exactly, and not by where they stand now.
    return std::ranges::count_if(Scenes::FindAll<EntityBehavior>(), [](const Ref<EntityBehavior>& car) {
      return car->initialPosition == ManagerMissions::currMission->Vehicle()->vehiclePosition;
    });
  };
  ada.WaitUntil("time is nearly up", [] { return Gates().remainingTime < 2; }, 70);
  ada.Tap("car door");
  ada.WaitUntil("she is on foot", [] { return !PlayerBehavior::MyPlayer()->CurrentCar(); });
  ada.Read([] { ManagerMissions::currMission->Vehicle()->loadedCar->Kill(0, "", {}, false, "", {}); });
  ada.WaitFor("Missions/Restart", 70);
  ada.Tap("Missions/Restart");
  const auto drives = [] { return ManagerMissions::currMission->Vehicle()->IsDriven(); };
  ada.WaitUntil("she sits in the racer again", drives, 2);
  tour.Wait(4);
  // The pause before this gives a late replacement time to show up. A count of 2 would mean that
  // it has come beside the racer that the restart has given her.
  EXPECT_EQ(ada.Ask(racers), 1);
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
    // Asked anew in each round, and after the wait: once the first car is a wreck, loadedCar has
    // to be another one, and both the pointer and the door are looked for at that one.
    const Ref<EntityBehavior> racer = ada.Ask([] { return ManagerMissions::currMission->Vehicle()->loadedCar; });
    EXPECT_TRUE(ada.Ask([&] { return PointerController::instance->IsPointerExist(Ref(racer->object)); }));
    // The offset is in the car's own space, so she ends up 1.9 to its side whichever way it faces,
    // near enough for the door button.
    PutTo(ada, ada.Ask([&] { return racer->object.PointToWorld({-1.9f, 0, 0}); }));
    tour.Wait(1);
    ada.Tap("car door");
    ada.WaitUntil("she drives", drives);
  }
  ada.Quit();
  ada.Restart();
  // A job under way does not outlive the run, unlike the cash, so she has to take it from Rico
  // again.
  EXPECT_FALSE(ada.Ask(HasMission));
  TakeJobOf(ada, "Rico");
  DoStep(tour, ada);  // gets into the racer
  const int before = earned();
  DoJob(tour, ada);
  EXPECT_GE(earned() - before, 450) << "passers-by whom the car has hit pay some too";
  ada.Tap("Missions/Continue");
}

/// Chosen in the lobby, pointed out in the city, done, and announced in the lobby.
TOUR(MissionsFromTheLobby) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  tour.Wait(1);
  ada.Picture("lobby");
  ada.Tap("settings");  // which forgets the chosen mission
  ada.WaitFor("Options/General");
  tour.Wait(0.5);
  ada.Press("Escape");
  ada.Tap("missions button");
  ada.WaitFor("MissionList/Go");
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
  // This pointer is looked up by its place, 2.5 above Rico, while the one to the racer in the tour
  // before goes by the object.
  const auto isPointedOut = [&] { return PointerController::instance->IsPointerExist(rico + 2.5f * Vector3::Up); };
  ada.WaitUntil("Rico is pointed out", isPointedOut);
  ada.TurnTo(rico + Vector3::Up);
  ada.Picture("pointed out");
  // Going up to him is enough to end the search; she closes his offer without taking the job.
  StepUpTo(ada, "Rico");
  ada.Tap("close");
  ada.WaitUntil("nobody is pointed out", [&] { return !isPointedOut(); });

  for (int jobs = 0; jobs < 2; ++jobs) {
    TakeJobOf(ada, "Mia");
    DoJob(tour, ada);
    ada.Tap("Missions/Continue");
    tour.Wait(7);  // until she has the next one
  }
  PutTo(ada, {0, 0, -36});
  tour.Wait(1);
  ada.Picture("the next job is pointed out");
  EXPECT_TRUE(ada.Ask([] { return bool(MissionBeaconHolder::instance->soughtBeacon); }));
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
  ada.Tap("Hud/Options");
  ada.Tap("close");
  EXPECT_TRUE(ada.Sees(OnScreen("Hot noodles").In("quest")));
  ada.Tap("Hud/Resume");
  ada.Tap("open map");
  ada.Tap("close");
  ada.WaitFor("joystick");
  EXPECT_TRUE(ada.Sees("1/4")) << "what the map has hidden comes back";

  // Returns with less than 1 left, so that the map or her death is in place before the time runs
  // out, and not after.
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

  // While her own job still runs, starting Rico's only brings a warning. The first close refuses
  // that, the second his offer, and HotNoodles stays the current mission.
  StepUpTo(ada, "Rico");
  ada.Tap("Missions/Start");
  ada.Picture("other mission lost");
  ada.Tap("close");
  tour.Wait(0.5);
  ada.Tap("close");
  EXPECT_EQ(ada.Ask([] { return ManagerMissions::currMission->object.name; }), "HotNoodles");
  ada.CutLink();  // which nobody needs who plays alone
  tour.Pass(20);
  EXPECT_TRUE(ada.Ask(HasMission));
  ada.RestoreLink();

  ada.Tap("pause");
  ada.Tap("Hud/Leave");
  ada.WaitFor("Game_Pause/lb_mission_prigress_lost");
  ada.Tap("Lobby/Ok");
  ada.GoToLobby();
  EXPECT_NE(ada.Ask([] { return ManagerMissions::currMission->object.name; }), "HotNoodles") << "it ends with the city";
  tour.Wait(1);
  ada.Tap("Lobby/CityOnline");
  ada.WaitForSpawn();
  tour.Wait(4);
  EXPECT_TRUE(ada.Ask([] {
    // The projection turns each Ref into the beacon itself, so that the member pointer can read
    // visible from it. With no beacons at all the check holds as well.
    return std::ranges::none_of(Scenes::FindAll<MissionBeacon>(Among::All), &MissionBeacon::visible,
                                &Ref<MissionBeacon>::operator*);
  })) << "nobody has missions for those who play online";
}
