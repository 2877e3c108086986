/*
 * Tells others which of two cameras is in use, and keeps the sniper mode flag. The choice is not
 * stored: GetCurrentCamera asks the cameras whether they are enabled, so switching one on or off
 * is enough to change the answer. Other code gets here through the instance that Wake sets.
 */
#include "controls/CameraModeControl.h"

#include "controls/FPSCamera.h"
#include "controls/TPSCamera.h"
#include "engine/core/Describe.h"

DESCRIBE(CameraModeControl, Component) {
  field("TPS", &CameraModeControl::TPS);
  field("FPS", &CameraModeControl::FPS);
  field("lookAt", &CameraModeControl::lookAt);
}

thread_local Ref<CameraModeControl> CameraModeControl::instance;

void CameraModeControl::Wake() { instance = this; }
void CameraModeControl::Start() {}
void CameraModeControl::Update() {}

Ref<BaseCamera> CameraModeControl::GetCurrentCamera() const {
  // First person wins if both are enabled. With neither on the result is null, which callers have
  // to expect.
  if (FPS && FPS->IsEnabled()) return FPS;
  if (TPS && TPS->IsEnabled()) return TPS;
  return nullptr;
}

void CameraModeControl::EnablePlayerSelectedCamera(bool, bool) {}
void CameraModeControl::EnableTpsCamera(bool, bool) {}
void CameraModeControl::DisableSelectedCamera() {}
// The camera type passed in plays no part; sniper mode alone decides.
bool CameraModeControl::NeedActivateTPS(BaseCamera::CameraType) { return !sniperMode; }
void CameraModeControl::ResetSensitivityForAllCameras() {}
void CameraModeControl::OnEnterSniperMode() { sniperMode = true; }
void CameraModeControl::OnExitSniperMode() { sniperMode = false; }
void CameraModeControl::OnRespawn() {}
void CameraModeControl::OutFromCar() {}
void CameraModeControl::ShakeCameraExplosion(const SceneObject&, float) {}
void CameraModeControl::ActivateTPSCamera(BaseCamera::CameraType, bool) {}
void CameraModeControl::ActivateFPSCamera() {}
