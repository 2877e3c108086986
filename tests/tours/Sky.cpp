#include "combatants/player/PlayerBehavior.h"
#include "engine/network/NetPlayer.h"
#include "net/properties/PlayerPropsKeys.h"
#include "support/Tour.h"

/// Two mates jump, and one helps the other up.
TOUR(Sky) {
  const auto mate = [&](const char* language) {
    Player player =
        tour.Veteran({.scene = "Brawlfields1", .room = "fields", .mode = TypeGame::Brawlfields, .language = language});
    player.Read([] { NetPlayer::Me().Set(std::string(PlayerPropsKeys::partyId), 1); });
    return player;
  };
  Player ada = mate("en"), bob = mate("ru");
  for (Player* player : {&ada, &bob}) {
    player->TurnTo({0, 0, -40});
    player->KeyDown("W");
  }
  bob.WaitUntil("he hangs on his parachute", [] { return PlayerBehavior::MyPlayer()->inParachute; });
  tour.Wait(2);
  ada.TurnTo(bob);
  ada.Picture("bob on his parachute");
  for (Player* player : {&ada, &bob}) {
    player->WaitForSpawn();
    player->KeyUp("W");
  }

  ada.WalkTo({-14, 0, -20});
  bob.WalkTo({-14, 0, -14});
  bob.Read([] { PlayerBehavior::MyPlayer()->DieBy(); });
  tour.Wait(1);
  bob.Picture("down");
  ada.TurnTo(bob);
  ada.WalkTo({-14, 0, -15.5f});
  ada.Picture("help is offered");
  ada.Tap("help up");
  tour.Wait(4);
  ada.Picture("helps");
  bob.Picture("is helped");
  bob.WaitUntil("he is up again", [] { return !PlayerBehavior::MyPlayer()->waitingResurrection; });
  EXPECT_EQ(bob.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 25);
}
