#pragma once

#include "engine/core/Component.h"

class DeathMessage;

/// Health, points and news of the match: always in view.
class GameTopWindow : public Component {
 public:
  static thread_local Ref<GameTopWindow> instance;

  Ref<DeathMessage> deathMessagePanel;

  void StartInit() {}

  void Wake() override { instance = this; }
};
