#pragma once

#include "engine/core/Component.h"

/// The battle royale.
// STAND-IN: nothing is played, and its base CheckTimerBaseController is lacking
class BrawlfieldsController : public Component {
 public:
  static thread_local Ref<BrawlfieldsController> instance;

  bool gameIsStarted = false;

  void Restart() {}
  void RestartGame() {}
  void TestMode() {}
  void StartTest() {}

  void Wake() override { instance = this; }
};
