#include "support/Tour.h"

TOUR(Tools) {
  Player ada = tour.Veteran({.scene = "Lobby", .hasTools = true});
  ada.GoToLobby();
  tour.Wait(2);
  ada.Picture("lobby");
  ada.Tap("tools");
  tour.Wait(0.5);
  ada.Picture("console");
  for (const char* window :
       {"Tools/Chests", "Tools/Reputation", "Tools/Achievements", "Tools/World", "Tools/TestMatch"}) {
    ada.Tap(window);
    tour.Wait(0.5);
    ada.Picture(std::string(window).substr(6));
    ada.Press("Escape");
    tour.Wait(0.2);
  }

  Player bob = tour.Newcomer({.scene = "Workbench", .hasTools = true});
  tour.Wait(1);
  bob.Picture("workbench");
}
