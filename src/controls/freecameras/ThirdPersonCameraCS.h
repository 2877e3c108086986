#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class ThirdPersonController;

/// On a character: keeps a camera behind and above him. It swings round slowly, not when he walks towards it, and at
/// once while "Fire2" is held; and it does not rise with a jump.
class ThirdPersonCameraCS : public Component {
 public:
  static thread_local bool draggingByHand;  // it keeps the way it looks

  Ref<SceneObject> cameraTransform;  // else the main camera
  float distance = 7, height = 3;
  float angularSmoothLag = 0.3f, angularMaxSpeed = 15;
  float snapSmoothLag = 0.2f, snapMaxSpeed = 720;
  float heightSmoothLag = 0.3f;
  float clampHeadPositionScreenSpace = 0.75f;  // his middle stays below this part of the screen's height
  float lockCameraTimeout = 0.2f;              // seconds that it waits after he has set off or stopped

  /// Behind him at once.
  void Cut();
  void DragCamera(Vector2 delta);
  Vector3 GetCenterOffset() const { return centerOffset; }
  /// Not the shorter way round.
  static float AngleDistance(float a, float b);

  void Wake() override;
  void LateUpdate() override;

 private:
  float FollowYaw();
  float FollowHeight(float wanted);
  void LookAtCenter(Vector3 center);

  Ref<ThirdPersonController> controller;
  Vector3 centerOffset;
  float targetHeight = 100000;
  float heightVelocity = 0, angleVelocity = 0;
  bool snap = false;
};
