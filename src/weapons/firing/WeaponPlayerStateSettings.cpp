/*
 * Answers what a stance changes about a kind of weapon, from an asset that is fetched at the first
 * use on each thread. The search goes from the stance to the weapon type and then to the property,
 * and a miss at any of these steps ends as 0.
 */
#include "weapons/firing/WeaponPlayerStateSettings.h"

#include <algorithm>

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(WeaponPlayerStateSettings::ParamsWeaponTypeSpecific) {
  FIELD(weaponType);
  FIELD(properties);
}
DESCRIBE_RECORD(WeaponPlayerStateSettings::StatesParams) {
  FIELD(playerState);
  FIELD(paramsWeaponType);
}
DESCRIBE_RECORD(WeaponPlayerStateSettings::BoostIconsConfig) {
  FIELD(property);
  FIELD(iconName);
}
DESCRIBE(WeaponPlayerStateSettings, Asset) {
  FIELD(listParams);
  FIELD(boostIconsConfig);
}

WeaponPlayerStateSettings& WeaponPlayerStateSettings::instance() {
  static thread_local Ref<WeaponPlayerStateSettings> loaded;
  if (!loaded) loaded = Resources::Load<WeaponPlayerStateSettings>("WeaponPlayerStateSettings");
  if (!loaded) loaded = Resources::Create<WeaponPlayerStateSettings>("WeaponPlayerStateSettings");
  return *loaded;
}

const WeaponPlayerStateSettings::ParamsWeaponTypeSpecific* WeaponPlayerStateSettings::GetParamsWeaponTypeSpecific(
    PlayerState stance, WeaponTypeSpecific kind) const {
  // Only the first entry of a stance counts; a second one for the same stance is never reached.
  const auto inStance = std::ranges::find(listParams, stance, &StatesParams::playerState);
  if (inStance == listParams.end()) return nullptr;
  // The whole list is searched for the exact kind before `Non` gets its turn, so the order of the
  // entries doesn't matter. The pointer leads into `listParams` and lasts only until that list
  // changes.
  for (const WeaponTypeSpecific wanted : {kind, WeaponTypeSpecific::Non})
    for (const ParamsWeaponTypeSpecific& entry : inStance->paramsWeaponType)
      if (entry.weaponType == wanted) return &entry;
  return nullptr;
}

float WeaponPlayerStateSettings::GetProperties(PlayerState stance, WeaponTypeSpecific kind, PropertiesType type) const {
  const ParamsWeaponTypeSpecific* entry = GetParamsWeaponTypeSpecific(stance, kind);
  // An entry of the exact kind hides the `Non` entry entirely: a property that it lacks gives 0,
  // not the value under `Non`.
  return entry ? ValueOf(entry->properties, type) : 0;
}
