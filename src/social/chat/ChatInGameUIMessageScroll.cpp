/*
 * Keeps the messages of a match by channel and shows one channel at a time. New ones are copied
 * from messageExample, and after every change Place() stacks the shown channel anew. Sending goes
 * through ChatController, which calls back into AddMessageToScroll() for the player's own list,
 * and then locks the button for a second.
 */
#include "social/chat/ChatInGameUIMessageScroll.h"

#include <ranges>

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/widgets/MyUIInput.h"
#include "match/deathmatch/TDMManager.h"
#include "social/chat/ChatController.h"
#include "social/chat/ChatInGameUIChatMessage.h"
#include "social/chat/ChatMessageChecker.h"

DESCRIBE(ChatInGameUIMessageScroll, Component) {
  FIELD(scroll).Required();
  FIELD(messagesContainer).Required();
  FIELD(messageExample).Required();
  FIELD(newMessageInput).Required();
  FIELD(sendButton).Required();
  OPERATION(SendNewMessage);
}

void ChatInGameUIMessageScroll::OnEnable() {
  newMessageInput->onKeyboardInter.Set(this, &ChatInGameUIMessageScroll::SendNewMessage);
  // Takes up what is left of a rest that began before the chat was closed; with none left it just
  // enables the button.
  StartRoutine(RestAfterSending());
  Place();
}

// --- Reading ---

void ChatInGameUIMessageScroll::AddMessageToScroll(const std::string& text, bool isMine, Team team, IdChatType idChat) {
  ChatInGameUIChatMessage& message = Copy(*messageExample, {.parent = messagesContainer.Get()});
  message.SetMessageUI(isMine, text, TDMManager::MyTeam(), team);
  message.object.SetActive(idChat == _shown);
  auto& channel = _messages[idChat];
  channel.emplace_back(message);
  // The 101st message of a channel pushes out its oldest. The object is destroyed first, while the
  // list still refers to it.
  if (channel.size() > longest) {
    Destroy(channel.front()->object);
    channel.erase(channel.begin());
  }
  Place();
}

void ChatInGameUIMessageScroll::SwitchChat(IdChatType idChat) {
  _shown = idChat;
  for (const auto& [id, channel] : _messages)
    for (const auto& message : channel) message->object.SetActive(id == idChat);
  Place();
}

/// From the lowest one upwards.
void ChatInGameUIMessageScroll::Place() {
  float height = 0;
  // With heights of 48 and 32 for the two newest, they stand at 0 and 48, and the third at 80. A
  // channel without messages is created empty here.
  for (const auto& message : _messages[_shown] | std::views::reverse) {
    message->object.SetLocalPosition({0, height, 0});
    height += message->Height();
  }
  // While the chat is closed the scrolling is left out; OnEnable() makes up for it by calling
  // Place() again.
  if (IsActive()) scroll->SetDragAmount(0, 1);
}

// --- Writing ---

void ChatInGameUIMessageScroll::SendNewMessage() {
  const std::string text = ChatMessageChecker::Check(newMessageInput->Value());
  // The keyboard leads here too, without the button, so its state has to be asked for.
  if (text.empty() || !sendButton->IsEnabled()) return;  // the player keeps what he has typed
  ChatController::thisScript->postMessageToChat(text, TDMManager::MyTeam(), _shown);
  newMessageInput->SetValue("");
  // Has to be set before the routine starts, which compares with it at once.
  _restsUntil = Clock::GameTime() + 1;
  StartRoutine(RestAfterSending());
}

/// The others take no more from him, also if he closes the chat meanwhile.
Routine ChatInGameUIMessageScroll::RestAfterSending() {
  for (; Clock::GameTime() < _restsUntil; co_await NextFrame()) sendButton->SetEnabled(false);
  sendButton->SetEnabled(true);
}
