#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "social/party/ConnectPartyController.h"
#include "social/party/PartyManager.h"
#include "support/TourFighting.h"

namespace {

void BecomeFriends(Player& one, Player& two) {
  for (Player player : {one, two}) player.Tap("Friends/Friends");
  one.Tap("Friends/Search");
  one.Tap("input");
  one.Type(two.Name() + "\n");
  one.Tap(two.Name());
  one.Tap("Friends/btn_addFriend");
  two.Tap("Friends/Requests");
  two.Tap(one.Name());
  two.Tap("accept");
  two.WaitFor("Friends/src_Notification_AcceptInviteSuccessful");
  two.Press("Escape");
  one.Tap(OnScreen("Friends/Friends").In("tabs"));
}

void InviteToParty(Player& leader, const Player& other) {
  leader.Tap(other.Name());
  leader.Tap("into the party");
}

int PartySize() { return static_cast<int>(ConnectPartyController::Instance().listGroupPlayerId.size()); }

}  // namespace

TOUR(Party) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.width = 1024, .height = 768}),
         bob = tour.Veteran({.width = 2400, .height = 1080, .language = "ru"}), cleo = tour.Veteran(),
         dan = tour.Veteran();
  for (Player player : {ada, bob, cleo, dan}) player.GoToLobby();
  BecomeFriends(ada, bob);
  BecomeFriends(cleo, dan);

  InviteToParty(ada, bob);
  bob.WaitFor("join");
  tour.Wait(1);
  bob.Picture("invited");
  bob.Tap("join");
  bob.WaitFor("Friends/msg_access");
  tour.Wait(1);
  bob.Picture("joined");
  ada.WaitUntil("he is in her party", [] { return PartySize() == 2; });
  ada.Picture("party");
  bob.Tap("Friends/Friends");
  tour.Wait(1);
  bob.Picture("party of Bob");
  bob.Press("Escape");
  InviteToParty(cleo, dan);
  dan.Tap("join");
  cleo.WaitUntil("he is in her party", [] { return PartySize() == 2; });
  for (Player leader : {ada, cleo}) {
    leader.Press("Escape");
    leader.ChooseMode(TypeGame::Brawlfields);
  }
  const auto isInRoom = [] { return Room::PlayerCount() == 4; };
  for (Player player : {ada, bob, cleo, dan}) player.WaitUntil("both parties are there", isInRoom, 60);
  for (Player player : {ada, bob, cleo, dan}) player.WaitFor("Royale/Jump", 90);
  const auto number = [] { return PartyManager::instance->PartyId(); };
  EXPECT_EQ(ada.Ask(number), bob.Ask(number));
  EXPECT_EQ(cleo.Ask(number), dan.Ask(number));
  EXPECT_NE(ada.Ask(number), cleo.Ask(number));
  bob.Picture("plane");
  ada.Tap("Royale/Jump");
  bob.Tap("Royale/Jump");
  cleo.Tap("Royale/Jump");
  dan.Tap("Royale/Jump");
  ada.Land({-90, 0, -50});
  bob.Land({-85, 0, -50});
  bob.Picture("landed");
}
