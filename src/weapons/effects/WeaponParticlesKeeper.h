#pragma once

#include <string_view>
#include <vector>

#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"

struct ParticlesWithSpecification {
  Ref<SceneObject> flashParticlesGO;  // a template
  WeaponTypeSpecific weaponType = WeaponTypeSpecific::Non;
};

/// The muzzle flash of each kind of weapon. It stays a template in its bundle.
class WeaponParticlesKeeper : public Component {
 public:
  static constexpr std::string_view ASSET_NAME_FOR_BUNDLES = "WeaponParticlesKeeper";

  /// None until the bundle is there.
  static Ref<WeaponParticlesKeeper> instance();

  std::vector<ParticlesWithSpecification> listParticlesWithSpecification;

  /// None for a kind without a flash.
  const ParticlesWithSpecification* GetShootParticles(WeaponTypeSpecific kind) const;
};
