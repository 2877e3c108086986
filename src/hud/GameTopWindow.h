#pragma once

#include "engine/core/Component.h"

/// Health, points and news of the match: always in view.
class GameTopWindow : public Component {
 public:
  static thread_local Ref<GameTopWindow> instance;

  void StartInit() {}

  void Wake() override { instance = this; }
};
