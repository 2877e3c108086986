/*
 * Finds the muzzle flash for a kind of weapon in a list that is itself an asset of the particle
 * bundle.
 */
#include "weapons/effects/WeaponParticlesKeeper.h"

#include <algorithm>

#include "backend/bundles/AssetBundleCommander.h"
#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(ParticlesWithSpecification) {
  FIELD(flashParticlesGO).Required();
  FIELD(weaponType);
}

DESCRIBE(WeaponParticlesKeeper, Component) { FIELD(listParticlesWithSpecification); }

Ref<WeaponParticlesKeeper> WeaponParticlesKeeper::instance() {
  return AssetBundleCommander::GetAsset<WeaponParticlesKeeper>(AssetBundleCommander::AB_PARTICLES,
                                                               ASSET_NAME_FOR_BUNDLES);
}

const ParticlesWithSpecification* WeaponParticlesKeeper::GetShootParticles(WeaponTypeSpecific kind) const {
  // The first entry of a kind wins. The pointer returned leads into the vector, so it holds only
  // as long as the list is not changed.
  const auto found = std::ranges::find(listParticlesWithSpecification, kind, &ParticlesWithSpecification::weaponType);
  return found != listParticlesWithSpecification.end() ? &*found : nullptr;
}
