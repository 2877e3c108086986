/*
 * Opens a single line for writing over the running match and closes it after sending or when the
 * input loses its selection. Update() drives the opening and closing, while Send() checks the
 * text, holds it back if the last message is too fresh, and passes it to ChatController. While
 * enabled it also listens for friends' messages and shows them among the lines of GameTopWindow.
 */
#include "social/chat/ChatLine.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/MyUIInput.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "social/chat/ChatController.h"
#include "social/chat/ChatMessageChecker.h"
#include "social/chat/ChatWindow.h"
#include "social/friends/FriendsController.h"

DESCRIBE(ChatLine, Component) {
  FIELD(line).Required();
  FIELD(input).Required();
  OPERATION(Send);
  OPERATION(Close);
  OPERATION(OpenWindow);
}

void ChatLine::OnEnable() { FriendsController::OnReciveNewMessages.Add(this, &ChatLine::ShowNews); }
void ChatLine::OnDisable() { FriendsController::OnReciveNewMessages.RemoveAll(this); }

// --- Writing ---

/// A race has no button for it, but friends drive together there too.
static bool CanWrite() {
  const GameTopWindow& top = *GameTopWindow::instance;
  return top.isInView && (top.butChat->IsActive() || GameController::IsPlaying(TypeGame::race));
}

void ChatLine::Update() {
  if (line->IsActiveSelf()) {
    // Closing this way leaves the text in the input, so it is there again when the line is next
    // opened.
    if (!input->IsSelected()) Close();
    return;
  }
  // The key that has sent a message may still be held when the game gets its mouse back.
  constexpr double moment = 0.3;
  // A line closed at 20.0 does not open again before 20.3 has passed.
  if (Input::WentDown("Return") && CanWrite() && !WantsPointer::IsAnyEnabled() &&
      Clock::GameTime() > _closedAt + moment)
    Open();
}

void ChatLine::Open() {
  line->SetActive(true);
  input->Select();
}

void ChatLine::Close() {
  line->SetActive(false);
  _closedAt = Clock::GameTime();
}

/// The others take one message a second; until then it waits in the line.
void ChatLine::Send() {
  const std::string text = ChatMessageChecker::Check(input->Value());
  // After a message sent at 50.0, one tried at 50.4 leaves the line open with its text. An empty
  // text passes, as it merely closes the line. The initial -1 of _sentAt lets a message go out
  // even at time 0.
  if (!text.empty() && Clock::GameTime() < _sentAt + 1) return;
  input->SetValue("");
  Close();
  if (text.empty()) return;
  _sentAt = Clock::GameTime();
  ChatController::thisScript->postMessageToChat(text, TDMManager::MyTeam(), IdChatType::general);
  GameTopWindow::instance->AddAndShowNextMessage(Join(settings::tekName, ": ", text), 0);
}

void ChatLine::OpenWindow() {
  Close();
  WindowManager::instance->ShowWindow<ChatWindow>(true);
}

// --- Reading ---

void ChatLine::ShowNews(const FriendsChat::Counts& unread) {
  // A friend gets one line here, with his latest text, however many messages he has sent.
  for (const auto& [id, count] : unread) {
    const std::string text = FriendsController::instance->LatestMessageOf(id);
    // A text of 55 characters appears as its first 40 and an ellipsis; one of 40 or fewer stays as
    // it is.
    const std::string start = Cut(text, 0, ChatController::maxChars);
    GameTopWindow::instance->AddAndShowNextMessage(
        Fill(ScriptLocalization::Get("Friends/MessageInMatch"),
             {FriendsController::playerDB()[id].name, start == text ? text : start + "…"}),
        0);
  }
}
