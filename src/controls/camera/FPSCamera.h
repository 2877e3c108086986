#pragma once

#include "controls/camera/BaseCamera.h"

/// The view from the character's eyes, through a scope.
// STAND-IN: it neither moves nor shows anything
class FPSCamera : public BaseCamera {
 public:
  static thread_local Ref<FPSCamera> instance;

  Vector3 cameraHitPoint;  // where it aims

  void Wake() override { instance = this; }
  void LateUpdate() override {}

  void Enable() {}
  void Disable() {}
  using BaseCamera::SetCamera;
  void SetCamera(CameraType) {}
  void SetMaxCameraAngles([[maybe_unused]] float maxBottomAngle, [[maybe_unused]] float maxTopAngle) {}
  void UpdateSensitivity() {}
  void OnEnterSniperMode() {}
  void OnExitSniperMode() {}
  void ResetMouseDelta() {}
  void ResetMouseDeltaLerped() {}
};
