#pragma once

#include "catalogue/products/Product.h"
#include "catalogue/products/WeaponTypes.h"

NAMED_ENUM(ShotType, Single = 0, Automatic = 1, Area = 2, Sniper = 3, Spread = 4);

/// A product that the player holds in his hands.
// STAND-IN: only kind and damage; the product classes between it and Product are lacking
class ProductEquippableWeapon : public Product {
 public:
  WeaponTypeSpecific weaponTypeSpecific = WeaponTypeSpecific::Non;
  float damage = 0;
};

// STAND-IN: only the figures of the tables
class ProductWeapon : public ProductEquippableWeapon {
 public:
  // --- What the shop tells of it ---
  ShotType shotType = ShotType::Single;
  float fireRate = 0;
  float spread = 0;
  float efficiency = 0;
  float effectiveDistance = 0;
  int mobility = 0;
  std::string ammoNew;  // such as "30 / 120"

  // --- How it shoots ---
  int ammo = 0;  // in the magazine
  int maxAmmo = 0;
  int bulletInOneShoot = 1;
  float maxDistance = 0;
  float reloadTime = 0;
  float timeBetweenShotsSource = 0;
  float minSpreadWeapon = 0;
  float maxSpreadWeapon = 0;
  float spreadGrowth = 0;
  float spreadReduction = 0;
  float timeBetweeenShotsSingleAssistedFire = 0;
  float spreadReductionSingleAssistedFire = 0;
};

/// Grenades, medicine and whatever else is used up.
// STAND-IN: only the figures of the tables
class ProductComsumable : public ProductEquippableWeapon {
 public:
  float efficiency = 0;
};
