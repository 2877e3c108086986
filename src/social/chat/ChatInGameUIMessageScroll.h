#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "match/GameController.h"

class Button;
class ChatInGameUIChatMessage;
class MyUIInput;
class ScrollView;

/// What the players of a match write to each other: the newest message stands lowest.
class ChatInGameUIMessageScroll : public Component {
 public:
  static constexpr std::size_t longest = 100;  // messages of each channel

  Ref<ScrollView> scroll;
  Ref<SceneObject> messagesContainer;
  Ref<ChatInGameUIChatMessage> messageExample;
  Ref<MyUIInput> newMessageInput;
  Ref<Button> sendButton;

  /// The team is that of the one who wrote it.
  void AddMessageToScroll(const std::string& text, bool isMine, Team team, IdChatType idChat);
  void SwitchChat(IdChatType idChat);
  void SendNewMessage();

  void OnEnable() override;

 private:
  void Place();
  Routine RestAfterSending();

  double _restsUntil = 0;  // game time
  IdChatType _shown = IdChatType::general;
  std::map<IdChatType, std::vector<Ref<ChatInGameUIChatMessage>>> _messages;  // oldest first
};
