#pragma once

#include "catalogue/products/Product.h"

NAMED_ENUM(CarProductType, Classic = 0, Crossover = 1, Sport = 2, Special = 3);
NAMED_ENUM(ProductVehicleType, Car = 0, Tank = 1, Moto = 2, Titan = 3);
NAMED_ENUM(UpgradeType, Body = 0, Engine = 1, Intake = 2, Wheels = 3);

/// A vehicle of the player's own. Its figures are what the shop tells.
class ProductCar : public Product {
 public:
  float acceleration = 0, control = 0, speed = 0, strength = 0;
  CarProductType carType = CarProductType::Classic;  // nothing reads this yet
  bool notForRace = false;
  bool onlyForTitans = false;

  bool IsVehicle() const override { return true; }
  bool Equip() override;
  std::string GetEquipedKey() const override;
};

class ProductTank : public ProductCar {
 public:
  float damage = 0, fireRate = 0, ammo = 0;

  /// In the tank battle, too.
  bool Equip() override;
};

class ProductTitan : public ProductCar {
 public:
  float mainWeaponDamage = 0, additionalWeaponDamage = 0;

  bool equippable() const override { return false; }
};

class ProductVehicleSkin : public Product {
 public:
  std::string targetId;  // of the vehicle
  std::string skinTextureName;
  bool defaultSkin = false;
  bool selected = false;  // on the screen; not stored

  bool Equipped() const override;
  std::string GetEquipedKey() const override;
};

class ProductVehicleUpgrade : public Product {
 public:
  std::string targetId;  // of the vehicle
  ProductVehicleType targetType = ProductVehicleType::Car;
  UpgradeType upgradeType = UpgradeType::Body;
  int upgradeNumber = 0;  // nothing reads this yet
  float coef = 0;

  bool equippable() const override { return false; }
  /// The place in its chain, from 0, of the level to buy next; of the last one when all are bought.
  int FirstNotBuyedOrLastUpgradeNumber();
};

class UpgradesDictionary {
 public:
  /// The id of a level in the chain that improves that part of that vehicle, such as "EngineUp1_" + carId.
  static std::string GetNameForUpgradeOfType(UpgradeType type, std::string_view carId, int level = 1);
  /// What the highest level that the player has bought of that part multiplies its figure by.
  static float FactorOf(UpgradeType part, const std::string& carId);
};
