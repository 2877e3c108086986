#include "weapons/firing/WeaponCommandSettings.h"

DESCRIBE(WeaponCommandSettings, Asset) {
  FIELD(layerMaskForShooting);
  FIELD(playerSpeedInAimingMultiplyer);
  FIELD(playerSpeedInShootingMultiplyer);
}

WeaponCommandSettings& WeaponCommandSettings::instance() {
  static thread_local Ref<WeaponCommandSettings> loaded;
  if (!loaded) loaded = Resources::Load<WeaponCommandSettings>("WeaponCommandSettings");
  if (!loaded) loaded = Resources::Create<WeaponCommandSettings>("WeaponCommandSettings");
  return *loaded;
}
