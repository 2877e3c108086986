#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/text/Enums.h"

class FriendRequestRow;

/// What the backend answers about friends and parties.
NAMED_ENUM(ServerResponse, Successful = 0, WrongFormat = 1, ServerFail = 2, SameId = 3, EntityExists = 4, NoEntity = 5,
           NoPlayer = 6, NoOpponent = 7, MaxPlayerInParty = 9);

/// Sends friend requests from the score lists of a match.
// STAND-IN: nothing is asked or sent
class FriendsUIGame : public Component {
 public:
  static thread_local Ref<FriendsUIGame> instance;
  static thread_local Event<> CantSendInvite;  // the last request of the match is used

  std::vector<std::string> listSendedIds;
  int curInvitePlayer = 0;  // requests left

  bool CanSendInvite() const { return curInvitePlayer > 0; }
  void CleanInvitePlayer() {}
  void ShowWarningMsg(FriendRequestRow&) {}

  void Wake() override { instance = this; }
};

/// Short news about friends.
// STAND-IN: none is shown
class FriendsUINotification : public Component {
 public:
  static thread_local Ref<FriendsUINotification> instance;

  void AddInQueueWarninMsg(ServerResponse) {}

  void Wake() override { instance = this; }
};
