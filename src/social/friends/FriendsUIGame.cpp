/*
 * Limits the friend requests sent during a match and passes each answer on to the row and the
 * notifications. ShowWarningMsg asks the player, his consent runs AddFriend, and the backend's
 * answer reaches TakeAnswer. A request is taken off the count when it is sent, and given back if
 * the server fails.
 */
#include "social/friends/FriendsUIGame.h"

#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "hud/scores/FriendRequestRow.h"
#include "lobby/widgets/Dialogs.h"
#include "match/GameController.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsUINotification.h"

DESCRIBE(FriendsUIGame, Component) {
  FIELD(maxInvitePlayers);
  FIELD(maxInviteToBattlePlayers);
  FIELD(timeForCleanMaxInvite);
}

thread_local Ref<FriendsUIGame> FriendsUIGame::instance;
thread_local Event<> FriendsUIGame::CantSendInvite;

void FriendsUIGame::Wake() {
  instance = this;
  CleanInvitePlayer();
}

void FriendsUIGame::CleanInvitePlayer() {
  curInvitePlayer = maxInvitePlayers;
  curInviteToBattlePlayer = maxInviteToBattlePlayers;
}

void FriendsUIGame::ShowWarningMsg(FriendRequestRow& row) {
  // The window may be answered after this component or the row is gone, hence the Refs and the
  // copied id.
  const auto add = [self = Ref(this), asked = Ref(row), id = row.idPlayer] {
    if (self) self->AddFriend(asked, id);
  };
  ConfirmWindowUI::Instance().Show(ScriptLocalization::Get("Friends/FriendsLimit"), add, nullptr);
}

/// Rows are filled anew all the time: by the answer this one may be another player's.
void FriendsUIGame::AddFriend(const Ref<FriendRequestRow>& row, const std::string& playerId) {
  if (!CanSendInvite() || !FriendsController::instance) return;
  const auto isStillHis = [row, playerId] { return row && row->idPlayer == playerId; };
  if (isStillHis()) row->ChangeTexture(FriendsButton::InactiveFriend);
  FriendsController::instance->InviteFriend(playerId, [=, self = Ref(this)](ServerResponse answer) {
    if (self) self->TakeAnswer(playerId, answer);
    if (isStillHis()) row->CallBackFriend(answer);
  });
  // With 3 left, the first two requests return here, and the third brings the count to 0 and
  // raises the event.
  if (--curInvitePlayer > 0) return;
  CantSendInvite();
  // A timer already running is not started again, so further requests do not postpone the refill.
  if (GameController::IsPlaying(TypeGame::normal) && !settings::offlineMode() && !timer.IsRunning())
    timer = StartRoutine(TimerForFreeGame());
}

void FriendsUIGame::TakeAnswer(const std::string& playerId, ServerResponse answer) {
  if (answer == ServerResponse::Successful || answer == ServerResponse::EntityExists) listSendedIds.push_back(playerId);
  if (answer == ServerResponse::ServerFail) ++curInvitePlayer;
  if (FriendsUINotification::instance) FriendsUINotification::instance->AddInQueueWarninMsg(answer);
}

Routine FriendsUIGame::TimerForFreeGame() {
  // Refills both counts to their maximum, whatever is left of them.
  co_await Seconds(timeForCleanMaxInvite);
  CleanInvitePlayer();
}
