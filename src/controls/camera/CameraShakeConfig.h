#pragma once

#include <optional>
#include <vector>

#include "catalogue/products/WeaponRecords.h"
#include "engine/core/content/Resources.h"
#include "engine/text/Enums.h"

NAMED_ENUM(StateCameraShake, None = 0, Shoot = 1, Damage = 2, Movement = 3, Fall = 4, FreeFall = 5, Explosion = 6);

/// How each kind of jolt moves the player's view.
class CameraShakeConfig : public Asset {
 public:
  using ShakeSettingsItem = ::ShakeSettingsItem;
  struct ShakeConfig {
    StateCameraShake stateCameraShake = StateCameraShake::None;
    ShakeSettingsItem shakeSettingsItem;
  };

  // By these, those who ask for a jolt scale the configured one.
  float coefShakeFall = 0.6f;       // for each metre
  float coefShakeMovement = 0.15f;  // for each metre a second
  float coefShakeDamage = 3;        // for 100 points
  float coefShakeExplosion = 3;     // for each metre that it is nearer than its reach
  float timeToKillDeformationPanel = 0;
  std::vector<ShakeConfig> _shakeConfigs;

  static Ref<CameraShakeConfig> GetCameraShakeConfig();
  /// A copy, to be scaled. None, and a line in the log, where the kind is not configured.
  std::optional<ShakeSettingsItem> GetSettingsShake(StateCameraShake stateCameraShake) const;
};
