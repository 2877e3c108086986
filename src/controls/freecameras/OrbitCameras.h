#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class ThirdPersonController;

/// What the two cameras below share: a way around a target, with angles that follow softly.
class OrbitCamera : public Component {
 public:
  Ref<SceneObject> target;
  float distance = 10;
  float xSpeed = 250, ySpeed = 120;
  float yMinLimit = -20, yMaxLimit = 80;  // of the pitch
  float smoothTime = 0.3f;

  void Start() override;

 protected:
  /// The next orbit begins from the present view.
  void TakeOverView();
  /// By so much of the two speeds.
  void Orbit(Vector2 turn);

 private:
  float x = 0, y = 0;  // yaw and pitch that it heads for
  float xSmooth = 0, ySmooth = 0, xVelocity = 0, yVelocity = 0;
};

/// Orbits as the mouse moves.
class SmoothRotateMove : public OrbitCamera {
 public:
  void LateUpdate() override;
};

/// Chases a character from behind, or from the front while he walks backwards; dragged, it orbits him.
class SmoothRotate : public OrbitCamera {
 public:
  SmoothRotate();

  Ref<ThirdPersonController> playerController;  // without it nothing moves
  float damping = 1, rotationDamping = 10;
  bool isDragging = false;
  Vector2 smoothRotateVector;  // the drag of this frame

  void Start() override;
  void LateUpdate() override;

 private:
  void Chase();

  float lastYPosition = 0;  // the height from which it chases
};
