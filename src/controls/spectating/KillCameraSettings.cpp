#include "controls/spectating/KillCameraSettings.h"

#include "engine/core/content/Describe.h"

DESCRIBE(KillCameraSettings, Asset) {
  FIELD(angleCameraOnMyDeath);
  FIELD(forwardOffsetCameraOnMyDeath);
}
