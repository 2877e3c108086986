#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/story/ManagerMissions.h"
#include "support/TourMissions.h"

/// All work of the city, from the one who gives it to the last gate: on foot, by car, lift, ferry and zip line, and
/// with the gun that a player has.
namespace {

void DoAllWorkOf(const char* giver, Tour& tour) {
  Player ada = tour.Veteran({.scene = "Level1"});
  const auto beacon = [&]() -> MissionBeacon& { return *Scenes::FindObject(giver)->Find<MissionBeacon>(); };
  for (int left = ada.Ask([&] { return std::ssize(beacon().missions); }); left > 0; --left) {
    ada.WaitUntil("he has work for her", [&] { return beacon().visible; });
    TakeJobOf(ada, giver);
    DoJob(tour, ada);
    ada.Tap("Missions/Continue");
    ada.WaitUntil("she stands in the street", [] {
      const PlayerBehavior& me = *PlayerBehavior::MyPlayer();
      return !me.CurrentCar() && me.isGrounded();
    });
    tour.Wait(1);
  }
  EXPECT_FALSE(ada.Ask([&] { return beacon().visible; })) << "he has more";
}

}  // namespace

TOUR(MissionsOfMia) { DoAllWorkOf("Mia", tour); }
TOUR(MissionsOfRico) { DoAllWorkOf("Rico", tour); }
TOUR(MissionsOfSergeant) { DoAllWorkOf("Sergeant", tour); }
TOUR(MissionsOfCaptain) { DoAllWorkOf("Captain", tour); }
TOUR(MissionsOfCoach) { DoAllWorkOf("Coach", tour); }
TOUR(MissionsOfDoctor) { DoAllWorkOf("Doctor", tour); }
