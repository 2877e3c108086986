#pragma once

#include "engine/core/Component.h"

/// The jetpack on a character's back. Without fuel it stays off; the motor flies with it.
// STAND-IN: only its flags; no fuel is stored or burnt, and there is no flame
class JetpackBehavior : public Component {
 public:
  bool activated = false;
  bool isFlying = false;
  bool particles = false;
  float fuel = 0;
  Ref<SceneObject> reactiveFire;

  /// Says whether it is on now.
  bool Activate() { return activated = fuel > 0; }
  void ActivateParticles() { particles = true; }
  void DeactivateForNet() { activated = false; }
};
