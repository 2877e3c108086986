#pragma once

#include "engine/core/Component.h"

class DeathMessage;

/// Health, points and news of the match: always in view.
class GameTopWindow : public Component {
 public:
  static thread_local Ref<GameTopWindow> instance;

  Ref<DeathMessage> deathMessagePanel;

  void StartInit() {}
  /// The bar of the player's health sinks, in as many steps as there were hits.
  void SetAnimatedHealthBar(float /*damage*/, int /*damagesCount*/, int /*maxHealth*/) {}

  void Wake() override { instance = this; }
};
