/*
 * Keeps the third-person camera's target, type and observing flag, and switches the component on
 * and off. CameraModeControl reads that enabled state to name the current camera, so Enable and
 * Disable also decide where drags go. Wake has to run before other code uses the instance or its
 * cameras.
 */
#include "controls/TPSCamera.h"

#include "engine/core/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Tween.h"

DESCRIBE(TPSCamera, BaseCamera) {
  field("normalLayerCast", &TPSCamera::normalLayerCast);
  field("defaultLayerCast", &TPSCamera::defaultLayerCast);
  field("audioListener", &TPSCamera::audioListener);
  field("vehicleDragCameraOffTimer", &TPSCamera::vehicleDragCameraOffTimer);
}

thread_local Ref<TPSCamera> TPSCamera::instance;
thread_local Event<> TPSCamera::cameraDragAndResetPos;

void TPSCamera::Wake() {
  instance = this;
  // Both start as the same camera. AIMCamera puts its own into cameraForShoot while it is on, and
  // restores this one afterwards.
  mainCamera = cameraForShoot = object.Find<Camera>();
}

void TPSCamera::LateUpdate() { BaseCamera::LateUpdate(); }
void TPSCamera::Enable() { SetEnabled(true); }
void TPSCamera::Disable() { SetEnabled(false); }

void TPSCamera::SetCamera(CameraType cameraType, const Ref<SceneObject>& target, bool, bool, bool) {
  _currentCameraType = cameraType;
  cameraTarget = target;
}
// Changes the target alone: the type passed in is not stored, unlike in SetCamera.
void TPSCamera::SetCameraTarget(const Ref<SceneObject>& target, CameraType, bool) { cameraTarget = target; }
void TPSCamera::CameraToAdditionalAim(bool) {}
void TPSCamera::OnEnterSniperMode(float) {}
void TPSCamera::OnExitSniperMode() {}
void TPSCamera::UpdateSensitivity() {}
void TPSCamera::SetPivotRotation(Vector3 eulerAngles) { pivot()->SetEulerAngles(eulerAngles); }
Tween& TPSCamera::MoveCameraTo(const SceneObject& target) {
  return Tweens::Position(mainCamera->object, target.Position(), 1);
}
void TPSCamera::SetStreifCamera() {}
void TPSCamera::SetNormalCamera() {}
void TPSCamera::OnStartRotation() {}
void TPSCamera::OnEndRotation() {}
void TPSCamera::ResetMouseDelta() {}
void TPSCamera::SetIsObserving(bool isObserving) { _isObserving = isObserving; }
void TPSCamera::ResetObserve(bool) { _isObserving = false; }
SceneObject& TPSCamera::titanPivot() { return *pivot(); }

float TPSCamera::SignedAngle(Vector3 a, Vector3 b, Vector3 normal) {
  // With the normal up and a ahead, their cross product points right. So b to the right gives plus
  // a quarter turn, and b to the left minus a quarter turn. A dot product of 0 counts as positive,
  // which makes exactly opposite vectors a positive half turn.
  return Dot(Cross(normal, a), b) < 0 ? -Angle(a, b) : Angle(a, b);
}
