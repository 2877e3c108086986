#pragma once

#include "engine/core/Component.h"
#include "social/chat/FriendsChat.h"

class MyUIInput;

/// A line to write in while the match goes on: "Enter" opens it, and sends and closes it. What friends write meanwhile
/// stands among the match's own lines.
class ChatLine : public Component {
 public:
  Ref<SceneObject> line;  // all that is seen
  Ref<MyUIInput> input;

  void Send();
  void Close();
  /// The whole chat, in its place.
  void OpenWindow();

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  void Open();
  void ShowNews(const FriendsChat::Counts& unread);

  double _closedAt = 0, _sentAt = -1;  // game time
};
