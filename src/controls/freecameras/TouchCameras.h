#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class ParaboloidJoystickUI;
class ThirdPersonController;
struct Touch;

/// On a zone of the screen: one finger in it orbits a camera around a target, two pinch it nearer.
class TouchCamera : public Component {
 public:
  Ref<SceneObject> target;              // else the origin
  Ref<SceneObject> cam;                 // else the match's
  float maxFai = 0.1f, minFai = -0.8f;  // radians below the target
  float maxZoomDistance = 4.5f, minZoomDistance = 2;
  float zoomDistance = 5;
  float deltaWeight = 0.05f;  // for each pixel of a pinch
  float damping = 1;

  void OnPress(bool isDown) { activeTouch = isDown; }
  void OnHover(bool isOver) { activeTouch &= isOver; }
  /// One step of swinging behind the target.
  void translateToBack();

  void Start() override;
  void Update() override;

 private:
  bool TouchZoneFilter(const Touch& touch) const;
  /// Answers the drag that turns the camera.
  Vector2 ReadFingers();
  void Pinch(const Touch& one, const Touch& other);

  float theta = 0, fai = 0;
  Vector3 offset;
  bool activeTouch = false;
};

/// On a zone of the screen: a camera that trails behind a character while he moves, and is dragged around him.
class MoveCamera : public Component {
 public:
  Ref<SceneObject> camera, target;
  float damping = 1;

  void OnPress(bool isDown);
  void OnDrag(Vector2 delta) { deltaPosition = delta; }

  void Start() override;
  void LateUpdate() override;

 private:
  Ref<ThirdPersonController> controller;
  Vector3 offset;
  Vector2 deltaPosition;
  bool draggingByHand = false;
};

/// A zone of the screen that hands its finger on to a stick.
class MoveJoystick : public Component {
 public:
  Ref<SceneObject> joystickObject;

  void OnPress(bool isDown);
  void OnDrag();
  bool isJoystickMoving() const;

 private:
  Ref<ParaboloidJoystickUI> jScript() const;
};

/// A camera that sways at rest, and flies to one of two places.
class FlyCamera : public Component {
 public:
  static thread_local Ref<FlyCamera> instance;

  Ref<SceneObject> pointFlyPlayer, pointStart;
  bool camIsFly = false;

  void FlyToStart() { FlyToPoint(*pointStart); }
  void FlyToPlayer() { FlyToPoint(*pointFlyPlayer); }
  void StartShaking();
  void StopShaking();

  void Wake() override { instance = this; }
  void Start() override { OnFlyComplete(); }

 private:
  void FlyToPoint(const SceneObject& point);
  void OnFlyComplete();

  Vector3 prevRotation;  // at rest
};
