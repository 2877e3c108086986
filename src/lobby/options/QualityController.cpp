#include "lobby/options/QualityController.h"

#include "engine/device/Screen.h"
#include "foundation/start/Device.h"

void QualityController::SetCurrentQuality() {
  constexpr int finest = 2;
  Screen::SetQualityLevel(finest - Device::indexWeakDevice());
}
