#pragma once

#include "engine/core/Component.h"
#include "social/friends/ServerResponse.h"

/// Short news about friends.
// STAND-IN: none is shown
class FriendsUINotification : public Component {
 public:
  static thread_local Ref<FriendsUINotification> instance;

  void AddInQueueWarninMsg(ServerResponse) {}

  void Wake() override { instance = this; }
};
