#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class FriendRequestRow;

/// Sends friend requests from the score lists of a match.
// STAND-IN: nothing is asked or sent
class FriendsUIGame : public Component {
 public:
  static thread_local Ref<FriendsUIGame> instance;
  static thread_local Event<> CantSendInvite;  // the last request of the match is used

  std::vector<std::string> listSendedIds;
  int curInvitePlayer = 0;          // requests left
  int curInviteToBattlePlayer = 0;  // the same, of invitations into the match

  bool CanSendInvite() const { return curInvitePlayer > 0; }
  void CleanInvitePlayer() {}
  void ShowWarningMsg(FriendRequestRow&) {}

  void Wake() override { instance = this; }
};
