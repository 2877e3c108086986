#include "controls/spectating/KillCameraSettings.h"

#include "engine/core/content/Describe.h"

DESCRIBE(KillCameraSettings, Asset) {
  field("angleCameraOnMyDeath", &KillCameraSettings::angleCameraOnMyDeath);
  field("forwardOffsetCameraOnMyDeath", &KillCameraSettings::forwardOffsetCameraOnMyDeath);
}
