#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "foundation/storage/settings.h"
#include "missions/beacons/CheckpointForMT.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetCheckpoint.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "support/TourStreets.h"

namespace {

MissionTargetCheckpoint& Gates() {
  return *dynamic_cast<MissionTargetCheckpoint*>(ManagerMissions::currMission->StartedTarget()->target.Get());
}
Vector3 NextGate() { return Gates().arrCheckpoint.at(Gates().curCountTarget)->object.Position(); }
bool HasMission() { return bool(ManagerMissions::currMission); }

void PutTo(Player player, Vector3 place) {
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{0, 0.1f, 0}); });
}

/// He is spared the long way, and walks the last steps until a window stops him.
void StepInto(Player player, Vector3 place, const char* window) {
  PutTo(player, place + Vector3{4, 0, 0});
  player.TurnTo(place + Vector3::Up);
  player.KeyDown("W");
  player.WaitFor(window);
  player.KeyUp("W");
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

}  // namespace

TOUR(Missions) {
  Player ada = EnterCity(tour, "Lobby/City");
  tour.Wait(4);
  ada.TurnTo(ada.Ask([] { return Scenes::FindObject("Mia")->Position() + Vector3::Up; }));
  ada.Picture("giver");
  StepUpTo(ada, "Mia");
  ada.Picture("offer");
  ada.Tap("Missions/Start");
  tour.Wait(1);
  const int cash = ada.Ask(settings::CashCount);
  ada.TurnTo(ada.Ask(NextGate));
  ada.Picture("first gates");
  WalkThroughGates(ada);
  EXPECT_EQ(ada.Ask(settings::CashCount), cash + 200);
  tour.Wait(0.5);
  ada.Picture("done");
  ada.Tap("Missions/Continue");

  TakeJobOf(ada, "Mia");
  WalkThroughStreets(ada, ada.Ask(NextGate));
  tour.Wait(1);
  ada.Picture("in time");
  ada.WaitFor("Missions/TimeOut", 60);
  tour.Wait(0.5);
  ada.Picture("lost");
  ada.Tap("Missions/Restart");
  WalkThroughGates(ada);
  ada.Tap("Missions/Continue");
  EXPECT_EQ(ada.Ask(settings::CashCount), cash + 500);
}
