#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

/// Chases a vehicle from behind the way that it goes; nearer and wider with its speed.
class CarCamera : public Component {
 public:
  Ref<SceneObject> target;  // on the vehicle
  float height = 1;
  float velocityDamping = 3;
  LayerMask ignoreLayers = Layers::All;  // it stops in front of all others

  void PhysicsStep() override;
  void LateUpdate() override;

 private:
  Vector3 Velocity() const;

  Vector3 currentVelocity;  // level, and smoothed
};
