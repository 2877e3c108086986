#include "controls/sticks/PressToCameraZone.h"

#include "controls/buttons/TouchButtonDelayed.h"
#include "controls/sticks/CameraZone.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/core/content/Describe.h"

DESCRIBE(PressToCameraZone, Component) {
  FIELD(_allow3DToch);
  FIELD(delayedButton);
  OPERATION(OnPress);
}

DESCRIBE(PressToJump3DTouchZone, Component) { OPERATION(OnPress); }

void PressToCameraZone::OnPress(bool isDown) {
  const Ref<CameraZone> zone = CameraZoneEnabler::GetCameraZone();
  if (isDown) _isRelayed = zone && !zone->pointerDown;
  if (zone && _isRelayed)
    zone->OnPressFromButton(isDown, _allow3DToch, delayedButton ? delayedButton->zoneRect() : Rect());
}

void PressToJump3DTouchZone::OnPress([[maybe_unused]] bool isDown) {
  // STAND-IN: there is no Jump3DTouchZoneEnabler whose zone would get OnPress(isDown)
}
