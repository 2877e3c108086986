/*
 * Switches the chat window between the match's chat and that with friends, and between the
 * channels of the match. Its buttons do the work: selecting one that was not selected changes the
 * part or the channel. OnHide() therefore clears both button groups, and OnShow() selects the
 * default buttons, so that their effects run anew at each opening.
 */
#include "social/chat/ChatWindow.h"

#include "engine/core/content/Describe.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/deathmatch/TDMManager.h"
#include "social/chat/ChatController.h"
#include "social/chat/ChatInGameUIMessageScroll.h"
#include "social/chat/FriendsUIChat.h"
#include "social/friends/FriendsController.h"

DESCRIBE(ChatWindow, BaseWindow) {
  FIELD(anchorCenter).Required();
  FIELD(anchorFriendCenter).Required();
  FIELD(chatRoom).Required();
  FIELD(TabChat).Required();
  FIELD(chatButtonController).Required();
  FIELD(messageFilterbuttonController).Required();
  FIELD(defaultButtons);
}
DESCRIBE(butShowChat, Component) { OPERATION(OnClick); }
DESCRIBE(butCloseChat, Component) { OPERATION(OnClick); }
DESCRIBE(ChatIdSelectedButton, SelectableButton) { FIELD(idChat); }
DESCRIBE(ChatSelectableButton, SelectableButton) { FIELD(mode); }

thread_local Ref<ChatWindow> ChatWindow::instance;

void ChatWindow::OnShow(const Value&) {
  // Select() is virtual, so this also runs ShowPart(), createChat() or SwitchChat(), depending on
  // the button.
  for (const Ref<SelectableButton>& button : defaultButtons) button->Select(true, false);
  FriendsController::instance->UpdatePlayersDB();
}

void ChatWindow::ShowPart(bool isMatch) {
  anchorCenter->SetActive(isMatch);
  // The choice of channel is of use only in the match's part, and there only with teams.
  messageFilterbuttonController->object.SetActive(isMatch && TDMManager::isTeamGameType());
  anchorFriendCenter->SetActive(!isMatch);
}

/// The friends' part is never open at once: it would count as read what nobody has seen.
void ChatWindow::OnHide() {
  ShowPart(true);
  // Without this the buttons would count as selected at the next opening and skip their effects.
  for (const auto& group : {chatButtonController, messageFilterbuttonController}) group->SelectButton(nullptr, false);
}

/// Whom the player has taken along was meant for this match.
void ChatWindow::OnDestroy() {
  // The controller may already be gone when the scene is taken down.
  if (FriendsController::instance) FriendsController::instance->IdsFrinedsInviteToBattle.clear();
}

// --- Its buttons ---

void butShowChat::OnClick() { WindowManager::instance->ShowWindow<ChatWindow>(true); }

void butCloseChat::OnClick() {
  WindowManager::instance->HideWindow<ChatWindow>();
  WindowManager::instance->ShowWindow<GameTopWindow>(true);
}

void ChatIdSelectedButton::Select(bool select, bool) {
  // Asked before the base call, while `selected` still tells the former state; a repeated
  // selection does not switch again.
  if (select && !selected) ChatWindow::instance->chatRoom->SwitchChat(idChat);
  SelectableButton::Select(select, false);
}

void ChatSelectableButton::Select(bool select, bool) {
  if (select && !selected) {
    ChatWindow::instance->ShowPart(mode == ChatMode::Room);
    // Entering the match's part empties the input and selects it; the friends' part leaves it
    // alone.
    if (mode == ChatMode::Room) ChatController::thisScript->createChat();
  }
  SelectableButton::Select(select, false);
}
