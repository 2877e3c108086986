#pragma once

#include "hud/windows/BaseWindow.h"

class DeathMessage;

/// Health, points and news of the match: always in view.
// STAND-IN: nothing is shown
class GameTopWindow : public BaseWindow {
 public:
  static thread_local Ref<GameTopWindow> instance;

  Ref<SceneObject> buttonGetInCar;
  Ref<DeathMessage> deathMessagePanel;

  void StartInit() {}
  /// The bar of the player's health sinks, in as many steps as there were hits.
  void SetAnimatedHealthBar([[maybe_unused]] float damage, [[maybe_unused]] int damagesCount,
                            [[maybe_unused]] int maxHealth) {}

  void Wake() override { instance = this; }
};
