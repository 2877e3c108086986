/*
 * Shows one friend as a row in the chat, and passes clicks on to the conversation and the
 * invitation. Init copies the player's data into the row and can be repeated to refresh it. Select
 * opens the conversation in the shared FriendsUIChat, which also clears the unread count. Whether
 * an invitation is offered depends on the current match, the invitations left and the friends
 * already invited, so it is worked out anew on selection and again on the click.
 */
#include "social/chat/FriendsUIPlayerChat.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "match/GameController.h"
#include "social/chat/FriendsUIChat.h"
#include "social/chat/FriendsUIMessageScroll.h"
#include "social/friends/FriendPicture.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsUIGame.h"
#include "social/friends/FriendsUINotification.h"
#include "social/screens/NewsBadge.h"

DESCRIBE(FriendsUIPlayerChat, SelectableButton) {
  FIELD(status).Required();
  FIELD(name).Required();
  FIELD(skin);
  FIELD(newMessagesCount).Required();
  FIELD(onlineColor);
  FIELD(offlineColor);
  FIELD(onlineLight);
  FIELD(offlineLight);
  FIELD(inOneRoomLight);
  FIELD(buttonInviteToBattle);
  OPERATION(InviteToBattle);
}

namespace {

// Parts that are not Required in the description may be absent; they are passed over.
void Show(const Ref<SceneObject>& part, bool isShown) {
  if (part) part->SetActive(isShown);
}

}  // namespace

void FriendsUIPlayerChat::Init(const PlayerInfo& player, int unreadMessages) {
  playerInfo = player;
  // The id must be set before CheckInOneRoom, which looks for it among the players of the match.
  id = player.playerId;
  name->text = player.name;
  status->text = player.isOnline ? ScriptLocalization::GetOr("Friends/Online", "Online")
                                 : ScriptLocalization::GetOr("Friends/Offline", "Offline");
  status->color = player.isOnline ? onlineColor : offlineColor;
  Show(onlineLight, player.isOnline);
  Show(offlineLight, !player.isOnline);
  Show(inOneRoomLight, CheckInOneRoom());
  if (skin) ShowFriendPicture(skin, player.skinId);
  // What comes into the open conversation is read at once.
  ShowNews(*newMessagesCount, selected ? 0 : unreadMessages);
}

void FriendsUIPlayerChat::Select(bool select, bool) {
  // This is worked out before the base class handles the selection. A row selected again keeps its
  // conversation and does not load it anew.
  const bool opensChat = select && !selected;
  Show(buttonInviteToBattle, select && CanSendInvite());
  SelectableButton::Select(select, false);
  if (opensChat) ShowChat();
}

void FriendsUIPlayerChat::ShowChat() {
  FriendsUIChat::GetInstance()->messageScroll->ShowChat(playerInfo);
  ShowNews(*newMessagesCount, 0);
}

// --- Into the player's match ---

bool FriendsUIPlayerChat::CheckInOneRoom() const {
  return GameController::instance &&
         std::ranges::any_of(GameController::instance->listPlayers, [this](const Ref<PlayerBehavior>& player) {
           return player && player->props && player->props->playerId == id;
         });
}

bool FriendsUIPlayerChat::CanSendInvite() const {
  // All must hold: a match that still has invitations to give, a friend not yet invited, and one
  // who is not already playing here.
  return FriendsUIGame::instance && FriendsUIGame::instance->curInviteToBattlePlayer > 0 &&
         std::ranges::count(FriendsController::instance->IdsFrinedsInviteToBattle, id) == 0 && !CheckInOneRoom();
}

void FriendsUIPlayerChat::InviteToBattle() {
  if (!CanSendInvite()) return;
  // The id and the count change before the request leaves, so a second click is refused while the
  // answer is still awaited.
  FriendsController::instance->IdsFrinedsInviteToBattle.push_back(id);
  --FriendsUIGame::instance->curInviteToBattlePlayer;
  Show(buttonInviteToBattle, false);
  // The answer may come after this row is gone, so the callback captures nothing of it and looks
  // up the notification window afresh.
  FriendsController::instance->InviteFriendToBattle({id}, [](ServerResponse answer) {
    const bool isSent = answer == ServerResponse::Successful;
    if (FriendsUINotification::instance)
      FriendsUINotification::instance->AddInQueueWarninMsg(ScriptLocalization::Get(
          isSent ? "Friends/src_Notification_Succesful" : "Friends/src_Notification_ServerFail"));
  });
}
