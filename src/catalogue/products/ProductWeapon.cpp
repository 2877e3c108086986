/*
 * Lists the fields that content can set on weapons, attachments and ammunition, each type building
 * on the description of its base. It also gives what is held in the hands its equipped key.
 */
#include "catalogue/products/ProductWeapon.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ProductEquippableWeapon, Product) {
  FIELD(weaponTypeSpecific);
  FIELD(damageType);
  FIELD(damage);
  // ProductWeapon overrides Damage to return damage alone, so this value changes the result only
  // for other kinds.
  FIELD(fakeDamage);
}

// Each name must match its member in the header letter for letter, unusual spellings included; a
// new member needs its own line here to be part of the description.
DESCRIBE(ProductWeapon, ProductEquippableWeapon) {
  FIELD(shotType);
  FIELD(fireRate);
  FIELD(spread);
  FIELD(efficiency);
  FIELD(effectiveDistance);
  FIELD(mobility);
  FIELD(bulletsPerShot);
  FIELD(ammoNew);
  FIELD(weaponType);
  FIELD(mechanicType);
  FIELD(aimType);
  FIELD(supportedShootingTypes);
  FIELD(upgradeSlots);
  FIELD(slot1);
  FIELD(slot2);
  FIELD(slot3);
  FIELD(slot4);
  FIELD(ammoType);
  FIELD(ammo);
  FIELD(chargerAmmo);
  FIELD(maxAmmo);
  FIELD(reloadTime);
  FIELD(showIfNoAmmo);
  FIELD(SaveBullet);
  FIELD(bulletInOneShoot);
  FIELD(minDistance);
  FIELD(maxDistance);
  FIELD(rayLength);
  FIELD(impulseForce);
  FIELD(effectiveDistanceSettings);
  FIELD(timeForSlow);
  FIELD(percentForSlow);
  FIELD(pool);
  FIELD(timeBetweenShotsSource);
  FIELD(timeBetweeenShotsSingleAssistedFire);
  FIELD(maxSpeedShootFactor);
  FIELD(speedShootFactorGrowth);
  FIELD(timeForStartShootFactorGrowth);
  FIELD(timeForStartShootFactorReduction);
  FIELD(strength);
  FIELD(minStrenght);
  FIELD(strenghtGrowth);
  FIELD(strenghtReduction);
  FIELD(minSpreadWeapon);
  FIELD(maxSpreadWeapon);
  FIELD(spreadGrowth);
  FIELD(spreadReduction);
  FIELD(spreadReductionSingleAssistedFire);
  FIELD(considerScatter);
  FIELD(timeScatterByAmmo);
  FIELD(listParametrsRecoilAndScatter);
  FIELD(playerStateParams);
  FIELD(aimSensivity);
  FIELD(timeDisabledShootParticle);
  FIELD(emitParticleCount);
  FIELD(shakeSettingsItem);
}

DESCRIBE(ProductWeaponUpgrade, Product) {
  FIELD(weaponUpgradeType);
  FIELD(scope);
}

DESCRIBE(ProductAmmo, Product) {
  FIELD(countInCell);
  FIELD(weaponAmmoType);
}

// Derived from the subcategory, so weapons of one subcategory share a key and those of different
// ones don't displace each other there.
std::string ProductEquippableWeapon::GetEquipedKey() const { return LowerCase(subCategoryName); }
