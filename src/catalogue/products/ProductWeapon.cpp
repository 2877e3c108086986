#include "catalogue/products/ProductWeapon.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ProductEquippableWeapon, Product) { FIELD(damage); }

DESCRIBE(ProductWeapon, ProductEquippableWeapon) {
  FIELD(shotType);
  FIELD(fireRate);
  FIELD(spread);
  FIELD(efficiency);
  FIELD(effectiveDistance);
  FIELD(mobility);
  FIELD(ammo);
  FIELD(maxAmmo);
  FIELD(bulletInOneShoot);
  FIELD(maxDistance);
  FIELD(reloadTime);
  FIELD(timeBetweenShotsSource);
  FIELD(minSpreadWeapon);
  FIELD(maxSpreadWeapon);
  FIELD(spreadGrowth);
  FIELD(spreadReduction);
  FIELD(timeBetweeenShotsSingleAssistedFire);
  FIELD(spreadReductionSingleAssistedFire);
}

DESCRIBE(ProductComsumable, ProductEquippableWeapon) { FIELD(efficiency); }
