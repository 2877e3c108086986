/*
 * Puts two players at the pier, has them board one boat, sails out and lets the second get off and
 * on again at sea. Ada boards first and steers; the keys she holds must move both.
 */
#include "combatants/player/PlayerBehavior.h"
#include "support/Tour.h"
#include "vehicles/EntityBehavior.h"

namespace {

bool IsInBoat() {
  // Needs a spawned player; one without a ride gives false.
  const Ref<EntityBehavior> ride = PlayerBehavior::MyPlayer()->CurrentCar();
  return ride && ride->Type == CarType::Boat;
}

}  // namespace

TOUR(Boat) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "Level1", .room = "boat", .mode = TypeGame::normal};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  for (Player player : {ada, bob}) {
    player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition({75.1f, 0.2f, -307.8f}); });
    player.WaitFor("car door");
    if (player.Name() == "Ada") player.Picture("at the pier");
    player.Press("E");
    player.WaitUntil("he is aboard", IsInBoat);
  }
  tour.Wait(1);
  ada.Picture("aboard");
  const Vector3 pier = ada.Place();
  ada.Hold("W", 4);
  ada.Picture("at sea");
  bob.Picture("passenger");
  // The boat has to get more than 25 away from the pier, keep the two within 4 of each other and
  // hardly change its height.
  EXPECT_GT(Distance(ada.Place(), pier), 25);
  EXPECT_LT(Distance(ada.Place(), bob.Place()), 4);
  EXPECT_LT(std::abs(ada.Place().y - pier.y), 0.5f);
  ada.Hold("S", 2);  // before the island, where he could stand
  tour.Wait(2);
  bob.Press("E");
  bob.WaitUntil("he swims", [] { return PlayerBehavior::MyPlayer()->inWater(); }, 6);
  EXPECT_TRUE(ada.Ask(IsInBoat));
  bob.Picture("beside it");
  bob.Press("E");
  bob.WaitUntil("he is aboard again", IsInBoat, 3);
}
