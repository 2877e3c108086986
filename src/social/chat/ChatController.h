#pragma once

#include <string>

#include "engine/core/Component.h"
#include "match/GameController.h"

class AudioClip;
class MyUIInput;

/// The keyboard of the chat in a match, and what is posted with it.
class ChatController : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<ChatController> thisScript;
  static constexpr int maxChars = 40;  // the others read it on one line

  Ref<MyUIInput> poleVvoda;  // where the player writes
  Ref<AudioClip> sendChatClip;
  bool isHold = true;  // the keyboard stays for the next message

  /// The keyboard, and an empty line.
  void createChat();
  void closeChat();
  /// Into the player's own list, and to the others.
  void postMessageToChat(const std::string& text, Team team, IdChatType idChat);

  void Wake() override { thisScript = this; }
};
