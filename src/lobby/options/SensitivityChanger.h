#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// The slider for how fast drags turn the view.
// STAND-IN: only its event; there is no slider
class SensitivityChanger : public Component {
 public:
  /// The new value is stored.
  static thread_local Event<> OnSensitivityChanged;
};
