/*
 * Takes three players in two parties from the lobby through the jump into a Brawlfields match. The
 * group has to be set in both mates' games before they jump, and the later steps need both of them
 * landed and near each other.
 */
#include "backend/ZAVServer.h"
#include "combatants/player/PlayerBehavior.h"
#include "net/connection/NetworkSession.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/PartyManager.h"
#include "support/Tour.h"

/// Two mates jump, one loses his link in the air and comes back, and then one helps the other up.
TOUR(Sky) {
  const auto join = [&](int party, const char* language) {
    Player player = tour.Veteran({.language = language});
    player.GoToLobby();
    player.ChooseMode(TypeGame::Brawlfields);
    player.WaitFor("Hud/GetReady", 60);
    player.Read([=] { PartyManager::instance->ChooseParty(party); });
    return player;
  };
  Player ada = join(1, "en"), bob = join(1, "ru");
  join(2, "en");  // or the match would be over while he is away
  const auto id = [] { return ZAVServer::idPlayer; };
  const std::vector<std::string> members{ada.Ask(id), bob.Ask(id)};
  for (Player player : {ada, bob}) {
    // Each game keeps its own group, so both get the same list. Ada's id stands first, which makes
    // her game the leader and Bob's not.
    player.Read([=] {
      ConnectPartyController::Instance().listGroupPlayerId = members;
      ConnectPartyController::Instance().SetGroupLeader(members.front() == ZAVServer::idPlayer);
    });
    player.WaitFor("Royale/Jump", 90);
    player.Tap("Royale/Jump");
  }
  tour.Wait(0.5);
  for (Player player : {ada, bob}) {
    player.TurnTo({0, 0, 0});
    player.KeyDown("W");
  }
  tour.Wait(2);
  ada.Picture("free fall");
  bob.WaitFor("parachute");
  bob.Tap("parachute");
  tour.Wait(1.5);
  bob.Picture("parachute");
  ada.TurnTo(bob);
  ada.Picture("bob on his parachute");
  bob.KeyUp("W");
  // The link is cut under the open parachute for 5 seconds; the return must find him still hanging
  // from it, not landed or falling.
  bob.CutLink();
  tour.Wait(5);
  bob.RestoreLink();
  bob.WaitUntil("he is back", [] { return !NetworkSession::IsCutOff(); });
  EXPECT_TRUE(bob.Ask([] { return PlayerBehavior::MyPlayer()->inParachute; }));
  bob.Land();
  ada.WaitForSpawn();
  ada.KeyUp("W");

  // Noted before he goes down, so that Ada knows where to walk.
  const Vector3 place = bob.Place();
  bob.Read([] { PlayerBehavior::MyPlayer()->DieBy(); });
  ada.WalkTo(place, 5);
  bob.Picture("down");
  ada.WalkTo(place, 1.5f);
  ada.TurnTo(bob, 0.3f);
  ada.Picture("help is offered");
  ada.Tap("help up");
  tour.Wait(4);
  ada.Picture("helps");
  bob.Picture("is helped");
  bob.WaitUntil("he is up again", [] { return !PlayerBehavior::MyPlayer()->waitingResurrection; });
  // Help brings back a quarter of full health.
  EXPECT_EQ(bob.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 25);
}
