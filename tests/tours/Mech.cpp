#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "support/Tour.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanController.h"

namespace {

TitanBehavior& MechOf(const char* id) { return *Scenes::FindObject("vehicles")->Child(id)->Find<TitanBehavior>(); }

TourStart OnTheMechField() { return {.scene = "Track", .room = "mechs", .mode = TypeGame::normal}; }

void Board(Player player, const char* id) {
  player.WalkTo(player.Ask([=] { return MechOf(id).object.Position() + Vector3{-8, 0, 0}; }));
  player.WalkTo(player.Ask([=] { return MechOf(id).object.Position() + Vector3{-2.6f, 0, 0}; }), 0.5f);
  player.WaitFor("car door");
  player.Press("E");
  player.WaitUntil("he pilots it", [] { return PlayerBehavior::MyPlayer()->inCar; });
}

}  // namespace

TOUR(Mech) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(OnTheMechField()), bob = tour.Veteran(OnTheMechField());
  bob.WalkTo(bob.Ask([] { return MechOf("Titanic_02").object.Position() + Vector3{-14, 0, -6}; }));
  bob.TurnTo([] { return MechOf("Titanic_02").object.Position() + Vector3{0, 4, 4}; });
  bob.Picture("both mechs");
  Board(ada, "Titanic_02");
  tour.Wait(2);
  ada.Picture("boarded");
  ada.KeyDown("W");
  tour.Wait(1);
  ada.Picture("walks");
  bob.TurnTo([] { return MechOf("Titanic_02").object.Position() + Vector3{0, 3, 0}; });
  bob.Picture("it walks");
  ada.KeyUp("W");
}
