/*
 * Makes two players friends and then a party by the lobby's own controls, each one's taps
 * preparing what the other taps next.
 */
#include "support/TourParties.h"

#include "social/party/ConnectPartyController.h"

void BecomeFriends(Player& one, Player& two) {
  for (Player player : {one, two}) player.Tap("Friends/Friends");
  one.Tap("Friends/Search");
  one.Tap("input");
  one.Type("\b\b\b\b\b" + two.Name() + "\n");  // over the last one's name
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
  // The button has a point only once it can be tapped, which may take twice the usual patience.
  leader.WaitUntil("he is known to be in the lobby", [] { return bool(OnScreen("into the party").Point()); }, 60);
  leader.Tap("into the party");
}

int PartySize() { return static_cast<int>(ConnectPartyController::Instance().listGroupPlayerId.size()); }

void GatherParty(Player& leader, Player& other) {
  BecomeFriends(leader, other);
  InviteToParty(leader, other);
  other.Tap("join");
  // The leader counts as a member too, so two means that the other has joined.
  leader.WaitUntil(other.Name() + " is in the party", [] { return PartySize() == 2; });
  leader.Press("Escape");
}
