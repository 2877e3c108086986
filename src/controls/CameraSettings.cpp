/*
 * Connects a scene's cameras with the code that feeds them and waits for them. Drags enter at
 * SetMouseDelta and go to the camera that CameraModeControl names, then to the aim assistance.
 * When a camera raises AfterLateUpdate, the events in actionsArray follow, in the order of their
 * index.
 */
#include "controls/CameraSettings.h"

#include "controls/CameraModeControl.h"
#include "controls/FPSCamera.h"
#include "controls/TPSCamera.h"
#include "controls/ZoomCamera.h"
#include "engine/core/Describe.h"
#include "engine/picture/Camera.h"
#include "weapons/AutoAim.h"

DESCRIBE(CameraSettings, Component) {
  field("WorldCamera", &CameraSettings::WorldCamera);
  field("_layerForRayLookPoint", &CameraSettings::_layerForRayLookPoint);
}

thread_local Ref<CameraSettings> CameraSettings::instance;
thread_local std::array<Event<>, 2> CameraSettings::actionsArray;

void CameraSettings::Wake() {
  instance = this;
  // AIMCamera raises this once it has placed itself, so the actions see the view of the current
  // frame.
  BaseCamera::AfterLateUpdate.Add(this, &CameraSettings::AfterCameraLateUpdate);
  zoomCamera = object.Add<ZoomCamera>();
}

void CameraSettings::LateUpdate() { CalculateAimHit(); }
void CameraSettings::InstantiatePivots() {}
void CameraSettings::InstantiatePivots(const SceneObject&) {}

void CameraSettings::SetMouseDelta(Vector2 delta) {
  const Ref<CameraModeControl>& control = CameraModeControl::instance;
  const Ref<BaseCamera> camera = control ? control->GetCurrentCamera() : nullptr;
  // Without an enabled camera the drag is dropped for the aim assistance too.
  if (!camera) return;
  camera->SetMouseDelta(delta);
  if (autoAim) autoAim->SetMouseDelta(delta);
}

// Reaches the third-person camera whichever one is current, so both the control and its TPS must
// be set by then.
void CameraSettings::ActiveteCamera() { CameraModeControl::instance->TPS->activateCamera = true; }
void CameraSettings::DeactiveteCamera() { CameraModeControl::instance->TPS->activateCamera = false; }
Vector3 CameraSettings::GetCameraEulerAngles() const { return WorldCamera->object.EulerAngles(); }

void CameraSettings::AfterCameraLateUpdate() {
  for (Event<>& action : actionsArray) action();
}
void CameraSettings::CalculateAimHit() {}
