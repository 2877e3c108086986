/*
 * Keeps one of two camera zones active according to the left-hand setting and answers static
 * callers with the zone that setting names. The answer is worked out anew on each call, but the
 * scene objects change only in FollowHand, so that has to run whenever the setting changes.
 */
#include "controls/sticks/CameraZoneEnabler.h"

#include "controls/sticks/CameraZone.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "foundation/storage/settings.h"

DESCRIBE(CameraZoneEnabler, Component) {
  FIELD(zoneLeft).Required();
  FIELD(zoneRight).Required();
  FIELD(leftCameraZone).Required();
  FIELD(rightCameraZone).Required();
}

thread_local Ref<CameraZoneEnabler> CameraZoneEnabler::instance;

Ref<CameraZone> CameraZoneEnabler::GetCameraZone() {
  // Before an enabler has woken there is no zone to give, so callers have to check for null.
  if (!instance) return nullptr;
  return settings::LeftHandControlEnable() ? instance->rightCameraZone : instance->leftCameraZone;
}

bool CameraZoneEnabler::IsPointerDown() {
  const Ref<CameraZone> zone = GetCameraZone();
  return zone && zone->pointerDown;
}

void CameraZoneEnabler::FollowHand() {
  zoneLeft->SetActive(!settings::LeftHandControlEnable());
  zoneRight->SetActive(settings::LeftHandControlEnable());
  if (const Ref<KeyFingers> keys = object.FindAbove<KeyFingers>())  // the mouse looks through the same one
    keys->view = settings::LeftHandControlEnable() ? zoneRight : zoneLeft;
}
