#pragma once

#include "engine/core/content/Resources.h"

/// How the view behaves after the local player's death.
// STAND-IN: only the two numbers that TPSCamera reads
class KillCameraSettings : public Asset {
 public:
  /// The game's own, or none.
  static Ref<KillCameraSettings> instance() { return Resources::Load<KillCameraSettings>("KillCameraSettings"); }

  float angleCameraOnMyDeath = 45;
  float forwardOffsetCameraOnMyDeath = 6;
};
