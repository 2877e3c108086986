#include <numeric>

#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "engine/core/Destroy.h"
#include "support/GameTest.h"
#include "support/Gunner.h"

namespace {

/// Those of the shops: all others are their twins, or better ones.
std::vector<const ProductWeapon*> WeaponsOfTheShops() {
  std::vector<const ProductWeapon*> weapons;
  for (const Ref<Product>& product : ProductConfig::instance->products)
    if (const auto* weapon = dynamic_cast<const ProductWeapon*>(product.Get());
        weapon && weapon->id.starts_with("Weapon_") && weapon->id.find("_UP") == std::string::npos)
      weapons.push_back(weapon);
  return weapons;
}

/// Where a shot that is aimed straight at somebody meets him. Closer than the first, a bullet starts at the camera.
std::vector<float> DistancesFor(const BaseWeapon& weapon) {
  if (weapon.charge.type == ChargeType::Mele) return {0.7f, 1.2f, 2};
  if (weapon.charge.type != ChargeType::Bullet) return {0.7f, 1.2f, 2.5f, 6, 15};
  return {2.5f, 6, weapon.maxDistance / 2, weapon.maxDistance - 1};
}

/// Half of it is left where a bullet ends.
float PromisedAt(float distance, const ProductWeapon& product) {
  const float whole = product.damage * static_cast<float>(product.bulletInOneShoot);
  const bool weakens = !product.effectiveDistanceSettings.empty() && distance > product.maxDistance / 2 + 1;
  return weakens ? whole * (1 - distance / product.maxDistance / 2) : whole;
}

}  // namespace

GAME_TEST(EveryWeapon, DoesWhatItPromisesAtEachDistanceAndFrameRateWhateverTheCrosshairIsOn) {
  constexpr float sky = 1000;  // as when one leads somebody, or lobs over cover
  Gunner gunner;
  for (const ProductWeapon* product : WeaponsOfTheShops()) {
    BaseWeapon& weapon = gunner.Take(product->id);
    for (const float distance : DistancesFor(weapon))
      for (const float crosshair : {distance, sky})
        for (const int framesPerSecond : {15, 30, 60}) {
          Dummy& dummy = Dummy::At({0, 0, distance});
          GameController::instance->aimHit = gunner.aim = {0, 1.2f, distance};
          gunner.player.SetIsImmortal(true);
          weapon.SetChargerAmmoNew(1);
          weapon.rayLength = crosshair;
          gunner.Hold(1, 1.0f / framesPerSecond);
          gunner.manager.Shoot(false, gunner.aim);
          Steps(2 * framesPerSecond, 1.0f / framesPerSecond);
          const float done = std::accumulate(dummy.hits.begin(), dummy.hits.end(), 0.0f);
          const float promised = PromisedAt(distance, *product);
          EXPECT_NEAR(done, promised, promised / 20)
              << product->id << " at " << distance << " m, the crosshair on what is " << crosshair << " m away, with "
              << framesPerSecond << " frames a second";
          DestroyNow(Ref<Object>(dummy.object));
        }
  }
}
