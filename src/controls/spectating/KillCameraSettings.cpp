/*
 * Makes each tuning value of the death view known to the engine by name; a new field of the class
 * needs its line here too.
 */
#include "controls/spectating/KillCameraSettings.h"

#include "engine/core/content/Describe.h"

DESCRIBE(KillCameraSettings, Asset) {
  FIELD(timeObservationMyDeath);
  FIELD(speedLerpOnMyDeath);
  FIELD(angleCameraOnMyDeath);
  FIELD(forwardOffsetCameraOnMyDeath);
  FIELD(speedLerpOnKiller);
  FIELD(minFov);
  FIELD(maxFov);
  FIELD(maxDistanceForFov);
  FIELD(timeInFov);
  FIELD(isNeedVisibleEffect);
  FIELD(isNeedVisibleEffectForStaticCameras);
  FIELD(timeKillBlackScreen);
  FIELD(minTimeViewStaticCamera);
}
