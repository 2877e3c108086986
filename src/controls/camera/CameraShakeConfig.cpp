#include "controls/camera/CameraShakeConfig.h"

#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"

using Config = CameraShakeConfig;

DESCRIBE_RECORD(Config::ShakeSettingsItem) {
  field("counterZoom", &Config::ShakeSettingsItem::counterZoom);
  field("deltaZoom", &Config::ShakeSettingsItem::deltaZoom);
  field("deltaZoomIn", &Config::ShakeSettingsItem::deltaZoomIn);
  field("deltaZoomOut", &Config::ShakeSettingsItem::deltaZoomOut);
  field("counterShake", &Config::ShakeSettingsItem::counterShake);
  field("deltaShakeX", &Config::ShakeSettingsItem::deltaShakeX);
  field("deltaShakeY", &Config::ShakeSettingsItem::deltaShakeY);
  field("deltaShakeIn", &Config::ShakeSettingsItem::deltaShakeIn);
  field("deltaShakeOut", &Config::ShakeSettingsItem::deltaShakeOut);
  field("isActiveDeformation", &Config::ShakeSettingsItem::isActiveDeformation);
}
DESCRIBE_RECORD(Config::ShakeConfig) {
  field("stateCameraShake", &Config::ShakeConfig::stateCameraShake);
  field("shakeSettingsItem", &Config::ShakeConfig::shakeSettingsItem);
}
DESCRIBE(CameraShakeConfig, Asset) {
  field("coefShakeFall", &Config::coefShakeFall);
  field("coefShakeMovement", &Config::coefShakeMovement);
  field("coefShakeDamage", &Config::coefShakeDamage);
  field("coefShakeExplosion", &Config::coefShakeExplosion);
  field("timeToKillDeformationPanel", &Config::timeToKillDeformationPanel);
  field("_shakeConfigs", &Config::_shakeConfigs);
}

Ref<Config> Config::GetCameraShakeConfig() { return Resources::Load<CameraShakeConfig>("CameraShakeConfig"); }

std::optional<Config::ShakeSettingsItem> Config::GetSettingsShake(StateCameraShake stateCameraShake) const {
  const auto found = std::ranges::find(_shakeConfigs, stateCameraShake, &ShakeConfig::stateCameraShake);
  if (found != _shakeConfigs.end()) return found->shakeSettingsItem;
  Log::Error("\"CameraShakeConfig\" says nothing about ", ToText(stateCameraShake), ".");
  return std::nullopt;
}
