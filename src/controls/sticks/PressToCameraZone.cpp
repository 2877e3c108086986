/*
 * Passes the presses of a button on to the zone that turns the view, or to the one for jumps. The
 * zone is looked up at each press, and where there is none the press has no effect.
 */
#include "controls/sticks/PressToCameraZone.h"

#include "controls/buttons/TouchButtonDelayed.h"
#include "controls/sticks/CameraZone.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "controls/sticks/Jump3DTouchZone.h"
#include "engine/core/content/Describe.h"

DESCRIBE(PressToCameraZone, Component) {
  FIELD(_allow3DToch);
  FIELD(delayedButton);
  OPERATION(OnPress);
}

DESCRIBE(PressToJump3DTouchZone, Component) { OPERATION(OnPress); }

void PressToCameraZone::OnPress(bool isDown) {
  const Ref<CameraZone> zone = CameraZoneEnabler::GetCameraZone();
  // Decided when the finger comes down and kept for its release, so that a release goes on only if
  // its press did.
  if (isDown) _isRelayed = zone && !zone->pointerDown;
  if (zone && _isRelayed)
    zone->OnPressFromButton(isDown, _allow3DToch, delayedButton ? delayedButton->zoneRect() : Rect());
}

void PressToJump3DTouchZone::OnPress(bool isDown) {
  if (Jump3DTouchZoneEnabler::instance) Jump3DTouchZoneEnabler::instance->GetJumpZone().OnPress(isDown);
}
