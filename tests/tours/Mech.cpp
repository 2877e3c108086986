/*
 * Lets one player board a mech, walk, fly and land with it, while another looks on and a third
 * joins late, and checks that all see the same. Place and headings are asked of each player about
 * his own copy of the mech, and the copies are then compared with the pilot's.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "support/Tour.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanController.h"

namespace {

// Looked up anew on each call, because every player has his own scene with his own mech in it.
TitanBehavior& Flea() { return *Scenes::FindObject("vehicles")->Child("Titanic_02")->Find<TitanBehavior>(); }
Vector3 FleasPlace() { return Flea().object.Position(); }
// Two angles in one vector, the upper part's and the lower part's, so that a single distance
// compares both.
Vector2 FleasHeadings() { return {Flea().topTitanPart->EulerAngles().y, Flea().bottomTitanPart->EulerAngles().y}; }

TourStart BesideMechs() { return {.scene = "Track", .room = "mechs", .mode = TypeGame::normal}; }

void LookAtIt(Player player, const std::string& picture) {
  player.TurnTo([] { return FleasPlace() + Vector3{0, 3, 0}; });
  player.Picture(picture);
}

}  // namespace

TOUR(Mech) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(BesideMechs()), bob = tour.Veteran(BesideMechs());
  const Vector3 home = bob.Ask(FleasPlace);
  bob.WalkTo(home + Vector3{-10, 0, -10});
  bob.TurnTo(home + Vector3{0, 3, 8});
  bob.Picture("both mechs");

  // In two steps: first beside the mech, then straight up to it with a finer tolerance, until the
  // door is in reach.
  ada.WalkTo(home + Vector3{-8, 0, 0});
  ada.WalkTo(home + Vector3{-2.4f, 0, 0}, 0.5f);
  ada.WaitFor("car door");
  ada.Press("E");
  ada.WaitUntil("she pilots it", [] { return PlayerBehavior::MyPlayer()->inCar; });
  tour.Wait(2);
  ada.Picture("boarded");
  ada.KeyDown("A");
  tour.Wait(1);
  ada.Picture("turns");
  tour.Wait(1.5);
  LookAtIt(bob, "it walks");
  // Released only now, so that the mech is still moving in Bob's picture.
  ada.KeyUp("A");

  ada.KeyDown("Space");
  tour.Wait(2.5);
  ada.Picture("flies");
  LookAtIt(bob, "it flies");
  ada.KeyUp("Space");
  ada.WaitUntil("she is down", [] { return Flea().titanController->isGrounded; });
  tour.Wait(0.15);
  LookAtIt(bob, "it lands");
  tour.Wait(2);

  // She has seen none of the moves, so her copy shows whether a late joiner is given the present
  // state.
  Player cleo = tour.Veteran(BesideMechs());
  tour.Wait(2);
  for (Player other : {bob, cleo}) {
    EXPECT_LT(Distance(other.Ask(FleasPlace), ada.Ask(FleasPlace)), 0.5f);
    EXPECT_LT(Distance(other.Ask(FleasHeadings), ada.Ask(FleasHeadings)), 0.1f);
    EXPECT_TRUE(other.Ask([] { return Flea().haveDriver(); }));
  }
  ada.Press("E");
  ada.WaitUntil("she is on foot", [] { return !PlayerBehavior::MyPlayer()->inCar; });
  tour.Wait(1);
  ada.Picture("on foot again");
}
