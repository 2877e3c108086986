#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Component.h"

class Label;
class Sprite;
struct Message;

/// A message in a conversation, as high as its text needs. It stands on its object: own ones at the right.
class FriendsUIChatMessage : public Component {
 public:
  Ref<SceneObject> holder;  // of all that is seen
  Ref<Label> messageText;
  Ref<Label> messageTime;
  Ref<SceneObject> messageSending;  // the backend does not have it yet
  Ref<Sprite> myMessageBG, otherMessageBG;
  int width = 100;  // of the whole conversation

  int64_t messageId = 0;

  void SetMessageUI(const Message& message);
  float Height() const;

  /// In the short form of the player's language, with seconds.
  static std::string SetTime(int64_t unixSeconds);
};
