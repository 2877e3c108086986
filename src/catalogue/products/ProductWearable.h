#pragma once

#include "catalogue/products/Product.h"

class Texture;
enum class DamageType : int;
enum class WearableGraphicType : int;

/// What a character can show on his body.
class WearableGraphicInterface {
 public:
  virtual const std::string& GetID() const = 0;
  virtual WearableGraphicType GetPlaceType() const = 0;

 protected:
  ~WearableGraphicInterface() = default;
};

/// Armour, boots, clothes and hats.
class ProductWearable : public Product, public WearableGraphicInterface {
 public:
  ItemType itemType = ItemType::none;
  float reducePercent = 0;  // of the damage, as a fraction
  int armorStrength = 0;
  int bonusHP = 0;
  float effectiveHealth = 0;

  const std::string& GetID() const override { return id; }
  WearableGraphicType GetPlaceType() const override;
};

class ProductArmor : public ProductWearable {
 public:
  DamageType protection{};      // nothing reads this yet
  float protectionPercent = 0;  // nothing reads this yet

  std::string GetEquipedKey() const override;
};

class ProductHat : public ProductWearable {
 public:
  std::string GetEquipedKey() const override;
};

class ProductBoot : public ProductWearable {
 public:
  std::string GetEquipedKey() const override;
};

class ProductClothes : public ProductWearable {
 public:
  std::string GetEquipedKey() const override;
};

NAMED_ENUM(BackBagType, Small = 0, Medium = 1, Big = 2);

/// Found in matches, never owned.
class ProductBackBag : public Product, public WearableGraphicInterface {
 public:
  BackBagType backBagType = BackBagType::Small;
  int maxCellCount = 0;

  bool Purchased() const override { return false; }
  bool CanBeGranted() const override { return false; }
  const std::string& GetID() const override { return id; }
  WearableGraphicType GetPlaceType() const override;
};

/// The character's own face and body.
class ProductSkin : public Product {
 public:
  bool femaleSkin = false;
  bool CanGiveRandom = false;  // to a new player

  Ref<Texture> GetSkinTexture() const;
  std::string GetEquipedKey() const override;
};
