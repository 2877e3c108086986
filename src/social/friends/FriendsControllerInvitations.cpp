// Invitations that have arrived: into a friend's match, and into his party.

#include "engine/text/JsonMember.h"
#include "social/friends/FriendsController.h"
#include "social/party/ConnectPartyController.h"

thread_local Event<const std::string&> FriendsController::OnNewBattleInvite;
thread_local Event<const std::string&, const std::string&> FriendsController::OnInviteGroup;

void FriendsController::ReadBattleInvites(const Json& ids) {
  for (const Json& number : ids) {
    if (!number.is_number_integer()) continue;
    const std::string id = WriteJson(number);
    playerDB()[id].inviteToBattle = true;  // of an unknown player there is only that, until more is asked about him
    OnNewBattleInvite(id);
  }
}

void FriendsController::ClearBattleInvites() {
  for (const std::string& id : FriendsIds)
    if (const auto player = playerDB().find(id); player != playerDB().end()) player->second.inviteToBattle = false;
}

void FriendsController::ReadPartyInvites(const Json& entries) {
  for (const Json& entry : entries) {
    if (!ConnectPartyController::partyID.empty()) return;
    const std::string sender = MemberAsText(entry, "id");
    partyInviteTimes[sender] = MemberAsText(entry, "time");
    OnInviteGroup(sender, MemberAsText(entry, "group_id"));
  }
}
