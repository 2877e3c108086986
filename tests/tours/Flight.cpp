#include "combatants/player/PlayerBehavior.h"
#include "support/TourFighting.h"
#include "vehicles/helicopters/HeliController.h"
#include "vehicles/helicopters/HelicopterBehavior.h"

TOUR(Flight) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "Level1", .room = "flight", .mode = TypeGame::normal};
  Player ada = tour.Veteran(start);
  ada.Read([] { PlayerBehavior::MyPlayer()->object.SetPosition({47, 32.6f, -24.5f}); });
  tour.Wait(1.5);
  ada.Picture("roof");
  ada.Press("E");
  ada.WaitUntil("in", [] { return PlayerBehavior::MyPlayer()->inHelic; });
  tour.Wait(2);
  ada.Picture("seat");
  ada.Hold("W", 4);
  ada.Picture("up");
  ada.KeyDown("I");
  tour.Wait(4);
  ada.Picture("ahead");
}
