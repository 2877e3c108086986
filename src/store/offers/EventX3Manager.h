#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// The days on which money that is bought counts threefold.
// STAND-IN: there is no such event
class EventX3Manager : public Component {
 public:
  static thread_local Ref<EventX3Manager> Instance;
  static thread_local Event<> EventX3Updated;

  bool IsEventX3Active() const { return false; }
};
