#pragma once

#include "engine/core/Component.h"
#include "engine/text/Enums.h"

NAMED_ENUM(RotorKind, MainRotor = 0, TailRotor = 1);

/// A rotor, below its helicopter.
// STAND-IN: it does not turn
class HeliPropeller : public Component {
 public:
  RotorKind RotorType = RotorKind::MainRotor;
  Ref<SceneObject> HeliBlades, HitParticles;
  Ref<SceneObject> BladesBlur;  // while it turns

  void StartRotors();
  void StopRotors();
};
