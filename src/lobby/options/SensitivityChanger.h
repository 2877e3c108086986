#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// On the slider for how fast drags turn the view.
class SensitivityChanger : public Component {
 public:
  /// The new value is stored.
  static thread_local Event<> OnSensitivityChanged;
  /// Where the slider stands, from 0 to 1.
  static float Position();

  void OnValueChange();

  void Wake() override;
};

/// The same while aiming.
class AimSensivityChanger : public Component {
 public:
  static thread_local Event<> OnAimSensitivityChanged;
  static float Position();

  void OnValueChange();

  void Wake() override;
};
