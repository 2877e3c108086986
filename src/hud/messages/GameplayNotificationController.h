#pragma once

#include <string>

#include "engine/core/Component.h"

enum class TypeOfNotification { Default, YouWasKilled, YouKilled };

/// Lines at the top and the bottom of the screen.
// STAND-IN: it shows nothing
class GameplayNotificationController : public Component {
 public:
  static thread_local Ref<GameplayNotificationController> instance;

  void AddDownNotification(const std::string&, [[maybe_unused]] int priority, TypeOfNotification,
                           [[maybe_unused]] bool allowDuplicate, [[maybe_unused]] bool needAdditionalBackground) {}

  void Wake() override { instance = this; }
};
