#pragma once

#include "engine/core/content/Resources.h"
#include "foundation/GameLayers.h"

/// The numbers that all weapons share.
// STAND-IN: only the numbers that the motor and the camera read
class WeaponCommandSettings : public Asset {
 public:
  static WeaponCommandSettings& instance();

  LayerMask layerMaskForShooting = GameLayers::ShotMask;
  float playerSpeedInAimingMultiplyer = 0.6f;
  float playerSpeedInShootingMultiplyer = 0.6f;  // the share that each shot takes away
};
