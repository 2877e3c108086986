/*
 * Swaps the crosshair for the scope's picture and back, and shows or hides the aim button.
 */
#include "weapons/aiming/OpticalAimHUD.h"

#include "engine/core/content/Describe.h"
#include "hud/Showing.h"
#include "weapons/aiming/AimsController.h"

DESCRIBE(OpticalAimHUD, Component) {
  FIELD(butOpticalAim).Required();
  FIELD(sprFullscreen);
  FIELD(sprPointAim);
}

thread_local Ref<OpticalAimHUD> OpticalAimHUD::instance;

void OpticalAimHUD::SetActiveModeAim(bool val) {
  // Inverted, because the crosshair is hidden exactly while the scope is shown.
  if (AimsController::instance) AimsController::instance->ShowOpticalAim(!val);
  modeAimActive = val;
  SetShown(sprFullscreen, val);
  SetShown(sprPointAim, val);
}

void OpticalAimHUD::SetActiveButAim(bool val) {
  canAim = val;
  SetShown(butOpticalAim, val);
}
