#include "controls/sticks/CameraZoneEnabler.h"

#include "controls/sticks/CameraZone.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"

DESCRIBE(CameraZoneEnabler, Component) {
  field("zoneLeft", &CameraZoneEnabler::zoneLeft).Required();
  field("zoneRight", &CameraZoneEnabler::zoneRight).Required();
  field("leftCameraZone", &CameraZoneEnabler::leftCameraZone).Required();
  field("rightCameraZone", &CameraZoneEnabler::rightCameraZone).Required();
}

thread_local Ref<CameraZoneEnabler> CameraZoneEnabler::instance;

Ref<CameraZone> CameraZoneEnabler::GetCameraZone() {
  if (!instance) return nullptr;
  return settings::LeftHandControlEnable() ? instance->rightCameraZone : instance->leftCameraZone;
}

void CameraZoneEnabler::OnEnable() {
  zoneLeft->SetActive(!settings::LeftHandControlEnable());
  zoneRight->SetActive(settings::LeftHandControlEnable());
}
