#pragma once

#include "engine/core/Component.h"

/// The aim button, and what is seen instead of the crosshair through any sight.
class OpticalAimHUD : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<OpticalAimHUD> instance;

  Ref<SceneObject> butOpticalAim;
  Ref<SceneObject> sprFullscreen, sprPointAim;

  bool stateOpticalActive = false;  // the weapon in his hands is ready to be aimed
  bool canAim = false;              // the button is offered
  bool modeAimActive = false;       // he looks through a sight

  void SetActiveModeAim(bool val);
  void SetActiveButAim(bool val);

  void Wake() override { instance = this; }
  void Start() override { SetActiveModeAim(false); }
};
