#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// The slider for how fast drags turn the view while aiming.
// STAND-IN: only its event; there is no slider
class AimSensivityChanger : public Component {
 public:
  /// The new value is stored.
  static thread_local Event<> OnAimSensitivityChanged;
};
