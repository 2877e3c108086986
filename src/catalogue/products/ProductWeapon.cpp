#include "catalogue/products/ProductWeapon.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ProductEquippableWeapon, Product) { field("damage", &ProductEquippableWeapon::damage); }

DESCRIBE(ProductWeapon, ProductEquippableWeapon) {
  field("shotType", &ProductWeapon::shotType);
  field("fireRate", &ProductWeapon::fireRate);
  field("spread", &ProductWeapon::spread);
  field("efficiency", &ProductWeapon::efficiency);
  field("effectiveDistance", &ProductWeapon::effectiveDistance);
  field("mobility", &ProductWeapon::mobility);
  field("ammo", &ProductWeapon::ammo);
  field("maxAmmo", &ProductWeapon::maxAmmo);
  field("bulletInOneShoot", &ProductWeapon::bulletInOneShoot);
  field("maxDistance", &ProductWeapon::maxDistance);
  field("reloadTime", &ProductWeapon::reloadTime);
  field("timeBetweenShotsSource", &ProductWeapon::timeBetweenShotsSource);
  field("minSpreadWeapon", &ProductWeapon::minSpreadWeapon);
  field("maxSpreadWeapon", &ProductWeapon::maxSpreadWeapon);
  field("spreadGrowth", &ProductWeapon::spreadGrowth);
  field("spreadReduction", &ProductWeapon::spreadReduction);
  field("timeBetweeenShotsSingleAssistedFire", &ProductWeapon::timeBetweeenShotsSingleAssistedFire);
  field("spreadReductionSingleAssistedFire", &ProductWeapon::spreadReductionSingleAssistedFire);
}

DESCRIBE(ProductComsumable, ProductEquippableWeapon) { field("efficiency", &ProductComsumable::efficiency); }
