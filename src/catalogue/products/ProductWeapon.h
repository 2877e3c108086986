#pragma once

#include "catalogue/products/Product.h"
#include "catalogue/products/WeaponRecords.h"

enum class DamageType : int;

/// A product that the player holds in his hands.
class ProductEquippableWeapon : public Product {
 public:
  WeaponTypeSpecific weaponTypeSpecific = WeaponTypeSpecific::Non;
  DamageType damageType{};
  float damage = 0;
  float fakeDamage = 0;  // what the shop tells instead, where it is above 0

  virtual float Damage() const { return fakeDamage > 0 ? fakeDamage : damage; }
  std::string GetEquipedKey() const override;
};

class ProductWeapon : public ProductEquippableWeapon {
 public:
  // --- What the shop tells of it ---
  ShotType shotType = ShotType::Single;
  float fireRate = 0;
  float spread = 0;
  float efficiency = 0;
  float effectiveDistance = 0;
  int mobility = 0;
  int bulletsPerShot = 0;  // nothing reads this yet
  std::string ammoNew;     // such as "30 / 120"

  // --- Its kind ---
  WeaponType weaponType = WeaponType::LongRange;
  MechanickType mechanicType = MechanickType::Auto;
  AimTypes aimType = AimTypes::Pistol;
  std::vector<ShootingType> supportedShootingTypes;
  std::vector<UpgradeSlotConfig> upgradeSlots;
  WeaponUpgradeType slot1{}, slot2{}, slot3{}, slot4{};  // more places, empty ones

  // --- Ammunition ---
  WeaponAmmoType ammoType = WeaponAmmoType::none;
  int ammo = 0;         // the magazine holds
  int chargerAmmo = 0;  // in it at first
  int maxAmmo = 0;
  float reloadTime = 0;
  bool showIfNoAmmo = true;
  bool SaveBullet = false;

  // --- A shot ---
  int bulletInOneShoot = 1;
  float minDistance = 0, maxDistance = 0;
  float rayLength = 0;
  float impulseForce = 0;
  std::vector<EffectiveDistanceSettings> effectiveDistanceSettings;
  float timeForSlow = 1, percentForSlow = 1;  // nothing reads percentForSlow yet
  bool pool = false;

  // --- One shot after the other ---
  float timeBetweenShotsSource = 0;
  float timeBetweeenShotsSingleAssistedFire = 0;
  float maxSpeedShootFactor = 0, speedShootFactorGrowth = 0;
  float timeForStartShootFactorGrowth = 0, timeForStartShootFactorReduction = 0;
  float strength = 0, minStrenght = 0, strenghtGrowth = 0, strenghtReduction = 0;  // nothing reads minStrenght yet

  // --- Spread and recoil ---
  float minSpreadWeapon = 0, maxSpreadWeapon = 0;
  float spreadGrowth = 0, spreadReduction = 0;
  float spreadReductionSingleAssistedFire = 0;
  bool considerScatter = false;
  float timeScatterByAmmo = 0.5;
  std::vector<ParametRecoilScatter> listParametrsRecoilAndScatter;
  std::vector<ParamsPlayerState> playerStateParams;
  float aimSensivity = 0;  // nothing reads this yet

  // --- What is seen of it ---
  float timeDisabledShootParticle = 0;  // nothing reads this yet
  int emitParticleCount = 0;            // nothing reads this yet
  ShakeSettingsItem shakeSettingsItem;

  float Damage() const override { return damage; }
};

/// An attachment.
class ProductWeaponUpgrade : public Product {
 public:
  WeaponUpgradeType weaponUpgradeType = WeaponUpgradeType::none;
  float scope = 0;
};

class ProductAmmo : public Product {
 public:
  int countInCell = 1;
  WeaponAmmoType weaponAmmoType = WeaponAmmoType::none;
};
