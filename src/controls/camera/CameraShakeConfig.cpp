/*
 * Loads the configured jolts as an asset and looks up the settings of one kind, which callers may
 * scale before they have them played.
 */
#include "controls/camera/CameraShakeConfig.h"

#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(CameraShakeConfig::ShakeConfig) {
  FIELD(stateCameraShake);
  FIELD(shakeSettingsItem);
}
DESCRIBE(CameraShakeConfig, Asset) {
  FIELD(coefShakeFall);
  FIELD(coefShakeMovement);
  FIELD(coefShakeDamage);
  FIELD(coefShakeExplosion);
  FIELD(timeToKillDeformationPanel);
  FIELD(_shakeConfigs);
}

Ref<CameraShakeConfig> CameraShakeConfig::GetCameraShakeConfig() {
  return Resources::Load<CameraShakeConfig>("CameraShakeConfig");
}

std::optional<CameraShakeConfig::ShakeSettingsItem> CameraShakeConfig::GetSettingsShake(
    StateCameraShake stateCameraShake) const {
  // If a kind is listed twice, the first entry wins. Callers must check the result, as a missing
  // kind gives an empty optional and not a default jolt.
  const auto found = std::ranges::find(_shakeConfigs, stateCameraShake, &ShakeConfig::stateCameraShake);
  if (found != _shakeConfigs.end()) return found->shakeSettingsItem;
  Log::Error("\"CameraShakeConfig\" says nothing about ", ToText(stateCameraShake), ".");
  return std::nullopt;
}
