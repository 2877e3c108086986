#pragma once

#include "engine/core/Event.h"

/// Base of the rules of all game modes.
class DefaultGameMode : public Object {
 public:
  static thread_local Event<> OnRoundEnd;
};
