#pragma once

#include "vehicles/EntityBehavior.h"

class HeliController;

/// A helicopter. The HeliController on the same object moves it; left in the air by its pilot, it hovers there.
// STAND-IN: it does not fly
class HelicopterBehavior : public EntityBehavior {
 public:
  Ref<SceneObject> AimObject;  // lies where the gun of an armed one points

  Ref<HeliController> heliContollerScript;  // found when it wakes

  void StartAnimationPropeler();
  /// The rotors stop, and so does the hovering.
  void StopAnimationPropeler();

  void Wake() override;
};
