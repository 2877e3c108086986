#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "social/chat/Conversation.h"
#include "social/friends/PlayerInfo.h"

class Button;
class FriendsUIChatMessage;
class MyUIInput;
class ScrollView;
class Tween;

/// The conversation with one friend: the newest message stands lowest, and below it those that are on their way.
class FriendsUIMessageScroll : public Component {
 public:
  Ref<ScrollView> scroll;
  Ref<SceneObject> messagesContainer;
  Ref<FriendsUIChatMessage> messageExample;
  Ref<MyUIInput> newMessageInput;
  Ref<Button> sendButton;

  void ShowChat(const PlayerInfo& friendToShow);
  void SendNewMessage();
  /// Opens the keyboard, unless another friend's conversation stands here.
  void WriteTo(const std::string& playerId);

  void OnEnable() override;
  void OnDisable() override;

 private:
  using Bubbles = std::vector<Ref<FriendsUIChatMessage>>;

  void UpdateChat();
  void AddMessages(const std::vector<Message>& newMessages);
  void Place();
  void ScrollDown(float time);
  Routine RestAfterSending();

  PlayerInfo currentPlayer;  // without an id while no conversation is open
  Bubbles messages;          // oldest first
  Bubbles tmpMessages;       // the same, of those that the backend does not have yet
  Ref<Tween> scrollTweener;
};
