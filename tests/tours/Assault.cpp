/*
 * Runs two rules in one team-match room: the first for a picture, the second until bob, who walks
 * to the point and holds the flag, wins and ada loses.
 */
#include "support/TourFighting.h"

TOUR(Assault) {
  Player ada = tour.Veteran({.room = "fort", .mode = TypeGame::TDM});
  Player bob = tour.Veteran({.room = "fort", .language = "ru"});
  PlayRule(ada, "IslandAllPoints");
  tour.Wait(1);
  bob.TurnTo({0, 1, 0});
  bob.Picture("three points");

  PlayRule(ada, "IslandAssault");
  Face(tour, ada, bob);
  bob.WalkTo({0, 0, 7}, 2);
  bob.WaitFor("Match/HoldFlag");
  ada.WaitFor("Match/RetakeFlag");
  ada.TurnTo({0, 1, 7});
  tour.Wait(8);
  ada.Picture("the fort is lost");
  ada.WaitFor("Common/TeamLose");
  bob.WaitFor("Common/TeamWin");
}
