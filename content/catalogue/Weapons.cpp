#include "catalogue/products/ProductWeapon.h"
#include "content/Builder.h"

namespace {

struct Gun {
  const char* id;
  const char* folder;
  const char* name;
  ShotType shotType;
  float damage;
  int magazine, reserve;
  float interval, reload;  // seconds
  int pellets;
  float range;
  float minSpread, maxSpread;
  int mobility;
};

const Gun guns[] = {
    {"Weapon_Rifle01", "Rifles", "Rifle", ShotType::Automatic, 12, 30, 120, 0.1f, 2, 1, 100, 1, 5, 50},
    {"Weapon_Shotgun01", "Shotguns", "Shotgun", ShotType::Spread, 8, 8, 32, 0.8f, 2.5f, 8, 25, 6, 8, 55},
    {"Weapon_Sniper01", "SniperRifles", "Sniper rifle", ShotType::Sniper, 80, 5, 20, 1.2f, 3, 1, 200, 0.2f, 2, 35},
    {"Weapon_Pistol01", "Pistols", "Pistol", ShotType::Single, 15, 12, 60, 0.2f, 1.5f, 1, 50, 1, 5, 70},
    {"Weapon_knuckles", "Melee", "Fists", ShotType::Single, 25, 1, 0, 0.6f, 1, 1, 2, 0, 0, 80},
};

void Build(ProductWeapon& weapon, const Gun& gun) {
  weapon.id = gun.id;
  weapon.nameForAnalytics = gun.name;
  weapon.level = 1;
  weapon.sortWeight = static_cast<float>(&gun - guns);

  weapon.shotType = gun.shotType;
  weapon.fireRate = 6 / gun.interval;  // the bar of the shop ends at 120
  weapon.spread = 20 * gun.maxSpread;
  weapon.efficiency = gun.damage * static_cast<float>(gun.pellets) / gun.interval;
  weapon.effectiveDistance = gun.range / 2;
  weapon.mobility = gun.mobility;

  weapon.damage = gun.damage;
  weapon.ammo = gun.magazine;
  weapon.maxAmmo = gun.reserve;
  weapon.bulletInOneShoot = gun.pellets;
  weapon.maxDistance = gun.range;
  weapon.reloadTime = gun.reload;
  weapon.timeBetweenShotsSource = weapon.timeBetweeenShotsSingleAssistedFire = gun.interval;
  weapon.minSpreadWeapon = gun.minSpread;
  weapon.maxSpreadWeapon = gun.maxSpread;
  weapon.spreadGrowth = 1;
  weapon.spreadReduction = weapon.spreadReductionSingleAssistedFire = 10;
}

}  // namespace

CONTENT_GROUP() {
  for (const Gun& gun : guns)
    content.AddAsset<ProductWeapon>(Join("Product/Weapons/", gun.folder, "/", gun.id),
                                    [&gun](ProductWeapon& weapon) { Build(weapon, gun); });
}
