#pragma once

#include <vector>

#include "hud/windows/BaseWindow.h"
#include "lobby/widgets/SelectableButton.h"
#include "match/GameController.h"

class ChatInGameUIMessageScroll;
class FriendsUIChat;

/// The chat in a match: with the others there, all of them or the own team, or with friends.
class ChatWindow : public BaseWindow {
 public:
  /// None outside of match scenes.
  static thread_local Ref<ChatWindow> instance;

  Ref<SceneObject> anchorCenter, anchorFriendCenter;  // the chat of the match, and that with friends
  Ref<ChatInGameUIMessageScroll> chatRoom;
  Ref<FriendsUIChat> TabChat;
  Ref<SelectableButtonController> chatButtonController;           // which of the two
  Ref<SelectableButtonController> messageFilterbuttonController;  // who reads it; only where there are teams
  std::vector<Ref<SelectableButton>> defaultButtons;              // selected whenever it opens

  void ShowPart(bool isMatch);

  void Wake() override { instance = this; }
  void OnShow(const Value&) override;
  void OnHide() override;
  void OnDestroy() override;
};

// --- Its buttons ---

/// On the screen of the match.
class butShowChat : public Component {
 public:
  void OnClick();
};

class butCloseChat : public Component {
 public:
  void OnClick();
};

/// Who reads and writes.
class ChatIdSelectedButton : public SelectableButton {
 public:
  IdChatType idChat = IdChatType::general;

  void Select(bool select, bool byUser) override;
};

/// The match, or friends.
class ChatSelectableButton : public SelectableButton {
 public:
  enum class ChatMode : uint8_t { Room, Friend };

  ChatMode mode = ChatMode::Room;

  void Select(bool select, bool byUser) override;
};
