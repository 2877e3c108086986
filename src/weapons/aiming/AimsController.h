#pragma once

#include "engine/core/Component.h"

/// The crosshair of a character on foot.
// STAND-IN: no crosshair is shown
class AimsController : public Component {
 public:
  static thread_local Ref<AimsController> instance;

  /// Somebody died of the player's shot.
  void ShowAimDead() {}

  void Wake() override { instance = this; }
};
