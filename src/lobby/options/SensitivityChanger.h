#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// On the slider for how fast drags turn the view.
class SensitivityChanger : public Component {
 public:
  /// The new value is stored.
  static thread_local Event<> OnSensitivityChanged;

  void OnValueChange();

  void Wake() override;
};

/// The same while aiming.
class AimSensivityChanger : public Component {
 public:
  static thread_local Event<> OnAimSensitivityChanged;

  void OnValueChange();

  void Wake() override;
};
