// Invitations that have arrived: into a friend's match, and into his party.

#include <algorithm>

#include "engine/text/JsonMember.h"
#include "social/friends/FriendsController.h"
#include "social/party/ConnectPartyController.h"

thread_local Event<const std::string&> FriendsController::OnNewBattleInvite;
thread_local Event<const std::string&, const std::string&> FriendsController::OnInviteGroup;

void FriendsController::ReadBattleInvites(const Json& ids) {
  // The list in an answer is the whole truth: whoever is missing from it invites no longer, so the
  // old marks go first.
  ClearBattleInvites();
  for (const Json& number : ids) {
    if (!number.is_number_integer()) continue;
    const std::string id = WriteJson(number);
    // The backend may still list an invitation that the player has turned down, until a request
    // has told it so.
    if (_declined.contains(id)) continue;
    playerDB()[id].inviteToBattle = true;  // of an unknown player there is only that, until more is asked about him
    OnNewBattleInvite(id);
  }
}

void FriendsController::ClearBattleInvites() {
  for (const std::string& id : FriendsIds)
    if (const auto player = playerDB().find(id); player != playerDB().end()) player->second.inviteToBattle = false;
}

/// Who has mates already finds them under his requests, and is not asked.
void FriendsController::ReadPartyInvites(const Json& entries) {
  partyInvites.clear();
  for (const Json& entry : entries)
    if (const std::string sender = MemberAsText(entry, "id"); !_declined.contains(sender))
      partyInvites[sender] = {MemberAsText(entry, "group_id"), MemberAsText(entry, "time")};
  if (ConnectPartyController::Instance().InParty()) return;
  // The loop runs over a copy: a handler that ends in DeclineInvitations erases from partyInvites,
  // which would break a loop over the map itself.
  for (const auto& [sender, invite] : std::map(partyInvites)) OnInviteGroup(sender, invite.party);
}

FriendsController::Wish FriendsController::WishOf(const std::string& id) const {
  // The party is looked up first, so a friend who has sent both kinds of invitation gives Party,
  // not Match.
  if (partyInvites.contains(id)) return Wish::Party;
  return IsFriend(id) ? Wish::Match : Wish::Friendship;
}

std::vector<std::string> FriendsController::WhoWaits() const {
  std::vector<std::string> ids;
  for (const std::string& id : FriendsIds) {
    const auto player = playerDB().find(id);
    if (partyInvites.contains(id) || (player != playerDB().end() && player->second.inviteToBattle)) ids.push_back(id);
  }
  ids.insert(ids.end(), InvitesIds.begin(), InvitesIds.end());
  return ids;
}

void FriendsController::DeclineInvitations(const std::string& id) {
  // Noted before the request starts, which sends it along as "declined". An answer already on its
  // way finds the id here too, and cannot bring the invitation back.
  _declined.insert(id);
  partyInvites.erase(id);
  playerDB()[id].inviteToBattle = false;
  OnIdsListsUpdated();
  StartRoutine(RequestFriendAndInviteLists());
}
