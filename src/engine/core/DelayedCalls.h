#pragma once

#include <string_view>

#include "engine/core/Component.h"

/// Operations of components that are called by name after some game time.
class DelayedCalls {
 public:
  static void Add(Component& target, std::string_view operation, float delay, float period);
  static void Cancel(const Component& target, std::string_view operation);
  static void CancelAll(const Component& target);
  static bool IsWaiting(const Component& target, std::string_view operation);
  /// Makes the calls that are due.
  static void Step();
};
