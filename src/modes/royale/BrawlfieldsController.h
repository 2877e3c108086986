#pragma once

#include "engine/core/Component.h"

/// The battle royale.
// STAND-IN: nothing is played, it does not start as a CheckTimerBaseController, and no round begins with
// ChestController::GenerateAllChest; "SettingsChest" holds the places of the scene Loot
class BrawlfieldsController : public Component {
 public:
  static thread_local Ref<BrawlfieldsController> instance;

  bool gameIsStarted = false;
  bool gameIsFinalStarted = false;

  void Restart() {}
  void RestartGame() {}
  void TestMode() {}
  void StartTest() {}

  void Wake() override { instance = this; }
};
