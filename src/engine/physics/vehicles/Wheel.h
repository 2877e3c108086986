#pragma once

#include "engine/core/Component.h"

/// A sprung ray below a CarController. Its object is where the hub is when the vehicle stands on level ground. Rays and
/// colliders do not meet it.
class Wheel : public Component {
 public:
  float radius = 0.4f;
  float travel = 0.25f;  // of the spring, to either side
  bool steers = false;
  Ref<SceneObject> hub;  // a child that follows spring and steering

  // --- As of the controller's last step ---
  float steerAngle = 0;   // degrees to the right
  float revolutions = 0;  // a minute; below 0 backwards
  bool isGrounded = false;
  Ref<Collider> ground;  // that it touched last
};
