#pragma once

#include "engine/core/content/Resources.h"

/// How the view behaves after the local player's death.
class KillCameraSettings : public Asset {
 public:
  /// The game's own, or none.
  static Ref<KillCameraSettings> instance() { return Resources::Load<KillCameraSettings>("KillCameraSettings"); }

  // --- First it looks down on the body ---
  float timeObservationMyDeath = 2;
  float speedLerpOnMyDeath = 4;
  float angleCameraOnMyDeath = 45;
  float forwardOffsetCameraOnMyDeath = 6;

  // --- Then it turns to the killer, and zooms the more the farther he is ---
  float speedLerpOnKiller = 5;
  float minFov = 35, maxFov = 60;
  float maxDistanceForFov = 15;
  float timeInFov = 0.4f;

  // --- Changes of the camera ---
  bool isNeedVisibleEffect = true;
  bool isNeedVisibleEffectForStaticCameras = true;
  float timeKillBlackScreen = 0.3f;
  float minTimeViewStaticCamera = 2;  // for less, a fixed camera is not worth it
};
