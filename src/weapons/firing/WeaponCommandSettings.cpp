#include "weapons/firing/WeaponCommandSettings.h"

DESCRIBE(WeaponCommandSettings, Asset) {
  field("layerMaskForShooting", &WeaponCommandSettings::layerMaskForShooting);
  field("playerSpeedInAimingMultiplyer", &WeaponCommandSettings::playerSpeedInAimingMultiplyer);
  field("playerSpeedInShootingMultiplyer", &WeaponCommandSettings::playerSpeedInShootingMultiplyer);
}

WeaponCommandSettings& WeaponCommandSettings::instance() {
  static thread_local Ref<WeaponCommandSettings> loaded;
  if (!loaded) loaded = Resources::Load<WeaponCommandSettings>("WeaponCommandSettings");
  if (!loaded) loaded = Resources::Create<WeaponCommandSettings>("WeaponCommandSettings");
  return *loaded;
}
