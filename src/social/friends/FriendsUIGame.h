#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class FriendRequestRow;
enum class ServerResponse : int;

/// Sends friend requests from the score lists of a match, and counts them and the invitations into it: there are a few
/// of both in each round.
class FriendsUIGame : public Component {
 public:
  static thread_local Ref<FriendsUIGame> instance;
  static thread_local Event<> CantSendInvite;  // the last request of the match is used

  int maxInvitePlayers = 3, maxInviteToBattlePlayers = 3;
  float timeForCleanMaxInvite = 300;  // where no round begins anew

  std::vector<std::string> listSendedIds;
  int curInvitePlayer = 0;          // requests left
  int curInviteToBattlePlayer = 0;  // the same, of invitations into the match

  bool CanSendInvite() const { return curInvitePlayer > 0; }
  void CleanInvitePlayer();
  /// Asks first.
  void ShowWarningMsg(FriendRequestRow& row);

  void Wake() override;

 private:
  void AddFriend(const Ref<FriendRequestRow>& row, const std::string& playerId);
  void TakeAnswer(const std::string& playerId, ServerResponse answer);
  Routine TimerForFreeGame();

  RoutineHandle timer;
};
