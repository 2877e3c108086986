/*
 * Keeps the bubbles of the open conversation, in one list for messages the backend has and another
 * for those on their way. ShowChat empties both and fills them for a new friend, while UpdateChat
 * adds what has come in since. SendNewMessage puts up a bubble at once under an id taken from the
 * clock; when the same id comes back in the news, UpdateChat replaces that bubble. Each addition
 * goes through AddMessages, which ends by placing all bubbles anew.
 */
#include "social/chat/FriendsUIMessageScroll.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/widgets/MyUIInput.h"
#include "social/chat/ChatMessageChecker.h"
#include "social/chat/FriendsUIChatMessage.h"
#include "social/friends/FriendsController.h"

DESCRIBE(FriendsUIMessageScroll, Component) {
  FIELD(scroll).Required();
  FIELD(messagesContainer).Required();
  FIELD(messageExample).Required();
  FIELD(newMessageInput).Required();
  FIELD(sendButton).Required();
  OPERATION(SendNewMessage);
}

namespace {

// The list is emptied before the objects are destroyed, so it holds no bubble that is going away.
void Clear(std::vector<Ref<FriendsUIChatMessage>>& bubbles) {
  for (const auto& bubble : std::exchange(bubbles, {})) Destroy(bubble->object);
}

}  // namespace

void FriendsUIMessageScroll::OnEnable() {
  FriendsController::OnIdsListsUpdated.Add(this, &FriendsUIMessageScroll::UpdateChat);
  newMessageInput->onKeyboardInter.Set(this, &FriendsUIMessageScroll::SendNewMessage);
  // The button starts out usable, whatever state it was left in when the component was disabled.
  sendButton->SetEnabled(true);
}

void FriendsUIMessageScroll::OnDisable() { FriendsController::OnIdsListsUpdated.RemoveAll(this); }

// --- Reading ---

void FriendsUIMessageScroll::ShowChat(const PlayerInfo& friendToShow) {
  Clear(messages);
  Clear(tmpMessages);
  currentPlayer = friendToShow;
  // A player without an id closes the conversation: the old bubbles are gone by now, and the
  // object is hidden.
  object.SetActive(!currentPlayer.playerId.empty());
  if (currentPlayer.playerId.empty()) return;
  AddMessages(FriendsController::instance->GetMessages(currentPlayer.playerId));
  ScrollDown(0);
  // Fingers open the keyboard themselves: it would cover what the player has come to read.
  if (Input::Way() == InputWay::Keys) newMessageInput->Select();
}

/// Those of the friend, and own ones that the backend has now.
void FriendsUIMessageScroll::UpdateChat() {
  if (currentPlayer.playerId.empty()) return;
  const std::vector<Message> news = FriendsController::instance->GetNewMessages(currentPlayer.playerId);
  if (news.empty()) return;
  for (const Message& message : news) {
    const auto sent =
        std::ranges::find_if(tmpMessages, [&](const auto& b) { return b->messageId == message.messageId; });
    // Ids are seconds, so a friend's message can carry the same one as an own message on its way;
    // isMine keeps that bubble from being removed for it.
    if (!message.isMine || sent == tmpMessages.end()) continue;
    Destroy((*sent)->object);
    tmpMessages.erase(sent);
  }
  AddMessages(news);
  ScrollDown(0.1f);
}

void FriendsUIMessageScroll::AddMessages(const std::vector<Message>& newMessages) {
  for (const Message& message : newMessages) {
    FriendsUIChatMessage& bubble = Copy(*messageExample, {.parent = messagesContainer.Get()});
    bubble.SetMessageUI(message);
    (message.timeStamp == 0 ? tmpMessages : messages).emplace_back(bubble);
  }
  // The limit counts messages the backend has, and the oldest go first. Those on their way are not
  // dropped here.
  while (messages.size() > Conversation::longest) {
    Destroy(messages.front()->object);
    messages.erase(messages.begin());
  }
  Place();
}

/// From the lowest one upwards.
void FriendsUIMessageScroll::Place() {
  // Pending bubbles are walked first and so stand lowest. With heights 68 and 48 from the bottom,
  // the third bubble stands at 116.
  float height = 0;
  for (const Bubbles* bubbles : {&tmpMessages, &messages})
    for (auto bubble = bubbles->rbegin(); bubble != bubbles->rend(); ++bubble) {
      (*bubble)->object.SetLocalPosition({0, height, 0});
      height += (*bubble)->Height();
    }
}

void FriendsUIMessageScroll::ScrollDown(float time) {
  // An earlier movement must end first, or both would set the scroll position. 1 is the lower end,
  // and without a time the view jumps there.
  Tweens::Kill(scrollTweener);
  if (time <= 0) return scroll->SetDragAmount(0, 1);
  scrollTweener = Tweens::Value(
      scroll, [this] { return scroll->verticalBar->Value(); }, [this](float place) { scroll->SetDragAmount(0, place); },
      1, time);
}

// --- Writing ---

void FriendsUIMessageScroll::WriteTo(const std::string& playerId) {
  if (currentPlayer.playerId == playerId) newMessageInput->Select();
}

void FriendsUIMessageScroll::SendNewMessage() {
  const std::string text = ChatMessageChecker::Check(newMessageInput->Value());
  // The keyboard's enter key comes here as well, so the state of the button is checked here and
  // not left to the button.
  if (currentPlayer.playerId.empty() || text.empty() || !sendButton->IsEnabled()) return;
  const int64_t messageId = ZAVServer::GetLocalUnixTime();
  // Another friend may have got one in this second. The player keeps what he has typed.
  if (!FriendsController::instance->AddMessage(currentPlayer.playerId, text, messageId)) return;
  AddMessages({{.playerId = currentPlayer.playerId, .messageId = messageId, .text = text, .isMine = true}});
  ScrollDown(0.1f);
  newMessageInput->SetValue("");
  StartRoutine(RestAfterSending());
}

/// Messages are told apart by the second in which they were sent.
Routine FriendsUIMessageScroll::RestAfterSending() {
  // A full second without sending gives the next message another id.
  sendButton->SetEnabled(false);
  co_await Seconds(1);
  sendButton->SetEnabled(true);
}
