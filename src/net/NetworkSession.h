#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// The connection to the other players.
class NetworkSession : public Component {
 public:
  /// A room was joined again after the connection was lost, or lost while in one.
  static thread_local Event<> OnReconnect;
  static thread_local Event<> OnDisconnect;
};
