#pragma once

#include "controls/camera/BaseCamera.h"

/// The view from the character's eyes, through a scope.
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
  void SetMaxCameraAngles(float /*maxBottomAngle*/, float /*maxTopAngle*/) {}
  void UpdateSensitivity() {}
  void OnEnterSniperMode() {}
  void OnExitSniperMode() {}
  void ResetMouseDelta() {}
  void ResetMouseDeltaLerped() {}
};
