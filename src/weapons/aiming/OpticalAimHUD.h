#pragma once

#include "engine/core/Component.h"

/// The view through a weapon's sight.
// STAND-IN: only its flags; nothing is shown
class OpticalAimHUD : public Component {
 public:
  static thread_local Ref<OpticalAimHUD> instance;

  bool canAim = true;
  bool modeAimActive = false;

  void Wake() override { instance = this; }
};
