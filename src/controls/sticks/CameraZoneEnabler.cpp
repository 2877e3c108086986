#include "controls/sticks/CameraZoneEnabler.h"

#include "controls/sticks/CameraZone.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "engine/widgets/touch/KeyFingers.h"

DESCRIBE(CameraZoneEnabler, Component) {
  FIELD(zoneLeft).Required();
  FIELD(zoneRight).Required();
  FIELD(leftCameraZone).Required();
  FIELD(rightCameraZone).Required();
}

thread_local Ref<CameraZoneEnabler> CameraZoneEnabler::instance;

Ref<CameraZone> CameraZoneEnabler::GetCameraZone() {
  if (!instance) return nullptr;
  return settings::LeftHandControlEnable() ? instance->rightCameraZone : instance->leftCameraZone;
}

bool CameraZoneEnabler::IsPointerDown() {
  const Ref<CameraZone> zone = GetCameraZone();
  return zone && zone->pointerDown;
}

void CameraZoneEnabler::OnEnable() {
  zoneLeft->SetActive(!settings::LeftHandControlEnable());
  zoneRight->SetActive(settings::LeftHandControlEnable());
  if (const auto keys = object.FindAbove<KeyFingers>()) keys->view = settings::LeftHandControlEnable() ? zoneRight : zoneLeft;
}
