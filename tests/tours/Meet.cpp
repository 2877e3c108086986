/*
 * Two players meet, and then the tour breaks one thing after another: a link, a running game, the
 * clock. Each part builds on the players and the room that the part before has left, so the order
 * counts. What ought to hold is asked in the game of the player concerned, as two games may
 * differ.
 */
#include "backend/config/JSONManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Scenes.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "support/Tour.h"

TOUR(Meet) {
  // Gives back a condition rather than an answer, with the count copied into it, so that each game
  // can evaluate it for itself. A player's own figure counts: with Cleo there are three.
  const auto are = [](int count) { return [=] { return std::ssize(Scenes::FindAll<PlayerBehavior>()) == count; }; };

  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.room = "island"});
  Player bob = tour.Veteran({.room = "island", .width = 2400, .height = 1080, .language = "ru", .hasMouse = true});
  EXPECT_EQ(bob.Ask([] { return settings::tekName; }), "Bob");
  EXPECT_GE(bob.Ask(settings::CashCount), 1'000'000);

  ada.WalkTo({6, 0, -3});
  bob.WalkTo({6, 0, 3});
  ada.TurnTo(bob);
  bob.TurnTo(ada);
  for (Player player : {ada, bob}) EXPECT_TRUE(player.Ask([] { return bool(TPSCamera::instance->mortalHit); }));
  ada.Picture("face to face");

  bob.CutLink();
  tour.Wait(3);
  EXPECT_FALSE(bob.Ask(Network::IsConnected));
  bob.RestoreLink();
  bob.WaitUntil("he is back with her", [&] { return Network::IsConnected() && Room::PlayerCount() == 2 && are(2)(); });

  ada.WaitUntil("his vehicle is there again", [] { return GameController::instance->arrAllCar.size() == 2; });

  Player cleo = tour.Newcomer({.room = "island"});
  cleo.WaitUntil("she sees both", are(3));
  bob.Kill();
  tour.Pass(60);
  EXPECT_TRUE(ada.Ask(are(2)));

  bob.Start().room = "";
  bob.Restart();
  bob.GoToLobby();
  EXPECT_FALSE(bob.Sees("Play")) << "he reads Russian";
  EXPECT_EQ(bob.Ask([] { return settings::tekName; }), "Bob");

  const auto serverTime = [] { return JSONManager::Instance().GetServerTime(); };
  bob.WaitUntil("he knows the time", serverTime);
  const int before = bob.Ask(serverTime);
  tour.SkipHours(24);
  bob.WaitUntil("he knows it again", serverTime);
  // A day is 86,400 seconds; the 5 allow for what the tour itself takes between the two readings.
  EXPECT_NEAR(bob.Ask(serverTime) - before, 24 * 3600, 5);
}
