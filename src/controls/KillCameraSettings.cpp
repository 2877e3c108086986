/*
 * Lets content set this asset's camera angle and forward offset by name.
 */
#include "controls/KillCameraSettings.h"

#include "engine/core/Describe.h"

DESCRIBE(KillCameraSettings, Asset) {
  field("angleCameraOnMyDeath", &KillCameraSettings::angleCameraOnMyDeath);
  field("forwardOffsetCameraOnMyDeath", &KillCameraSettings::forwardOffsetCameraOnMyDeath);
}
