/*
 * Keeps the two switches, the stored choice and the camera in step. OnEnable reads the stored
 * choice and runs the same operation that a switch would; both operations go through Choose first
 * and then tell CameraModeControl, if there is one.
 */
#include "controls/sticks/SwipeCamera.h"

#include "controls/camera/CameraModeControl.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/InterfaceComponents.h"

DESCRIBE(SwipeCamera, Component) {
  FIELD(FPSSettings).Required();
  FIELD(TPSSettings).Required();
  OPERATION(EnableTPSCamera);
  OPERATION(EnableFPSCamera);
}

void SwipeCamera::OnEnable() {
  // A stored number that is neither of the two views leaves switches and camera as they are.
  const auto stored = static_cast<MainCameraType>(Load::LoadInt(settings::keyCamActive));
  if (stored == MainCameraType::TPSCamera) EnableTPSCamera();
  if (stored == MainCameraType::FPSCamera) EnableFPSCamera();
}

void SwipeCamera::EnableTPSCamera() {
  Choose(MainCameraType::TPSCamera);
  if (CameraModeControl::instance) CameraModeControl::instance->EnableTpsCamera(false, true);
}

void SwipeCamera::EnableFPSCamera() {
  Choose(MainCameraType::FPSCamera);
  if (CameraModeControl::instance) CameraModeControl::instance->EnableFPSCamera();
}

void SwipeCamera::Choose(MainCameraType view) {
  // The switch of the chosen view goes off, which leaves the other one to press.
  FPSSettings->SetIsActive(view != MainCameraType::FPSCamera);
  TPSSettings->SetIsActive(view != MainCameraType::TPSCamera);
  Save::SaveInt(settings::keyCamActive, static_cast<int>(view));
  Preferences::Flush();
}
