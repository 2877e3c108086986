/*
 * Taps through a scene of interface helpers, checks which texts are hidden, and opens a second
 * scene.
 */
#include "support/Tour.h"

TOUR(Helpers) {
  Player ada = tour.Newcomer({.scene = "Helpers"});
  ada.Tap("Second one");
  ada.Tap("Pass on");
  EXPECT_FALSE(ada.Sees("hidden by the button's neighbour"));
  ada.Picture("cards");
  tour.Wait(11);
  EXPECT_FALSE(ada.Sees("gone after 8 s"));

  tour.Newcomer({.scene = "Gallery"});
  tour.Wait(3);
}
