#pragma once

#include <memory>
#include <string>
#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "catalogue/products/Product.h"
#include "engine/maths/Color.h"

class BuffApplyerBase;
class ItemBase;
class PlayerInventory;
class Texture;

/// Storages, chests and screens share items: one lives for as long as any of them holds it.
using ItemPtr = std::shared_ptr<ItemBase>;
using ItemList = std::vector<ItemPtr>;

/// None for an item of another class.
template <typename T>
std::shared_ptr<T> ItemAs(const ItemPtr& item) {
  return std::dynamic_pointer_cast<T>(item);
}

/// Something that a player can carry, made from a product by ProductItemConverter.
class ItemBase : public Object {
 public:
  std::string Id;  // of its product
  Ref<Product> Prototype;
  ItemType Type = ItemType::none;
  RareType RaryType = RareType::Common;
  Ref<::Texture> Texture;
  std::vector<std::shared_ptr<BuffApplyerBase>> listBuffs;
  bool IsShowColor = false;         // its cell is tinted by its rarity
  int chestPreviewPointIndex = -1;  // where it lies on the model of a chest

  /// One that has none gets one now.
  const std::string& UniqueId() const;
  void SetUniqueId(std::string uniqueId) { _uniqueId = std::move(uniqueId); }
  /// Always 1, but for stacks.
  virtual int Count() const { return 1; }
  virtual void SetCount(int) {}

  /// A single item equals only itself, a stack every stack of its product. `==` on pointers tells identity.
  virtual bool Equals(const ItemBase& other) const { return this == &other; }
  /// The same, where none equals none.
  static bool Equal(const ItemPtr& a, const ItemPtr& b) { return a && b ? a->Equals(*b) : a == b; }
  /// It can be taken into the hands.
  virtual bool IsEquipable() const { return false; }
  /// The first of it has come into an inventory.
  virtual void AddItemInInventory(PlayerInventory&) {}

  /// Of its rarity.
  ::Color Color() const;
  std::string GetLocalizationTitle() const;
  std::string GetLocalizationCategory() const;
  std::string GetLocalizationInfo() const;
  std::string ToString() const;

 private:
  mutable std::string _uniqueId;
};

/// Fills one cell. Boots, backpacks and clothes are just that.
class ItemOne : public ItemBase {};

class ItemWearable : public ItemOne {
 public:
  int CurrStrength = 0;
  float ReduceProcent = 0;  // of the damage, as a fraction
};
class ItemArmor : public ItemWearable {};
class ItemHelmet : public ItemWearable {};

constexpr bool IsBetterThen(RareType rarity, RareType other) { return rarity > other; }
constexpr bool IsWorseThen(RareType rarity, RareType other) { return rarity < other; }

/// Both counts run on from match to match.
class ItemUniqueIdGenerator {
 public:
  /// Unique among all players.
  static std::string GetNextPlayerUniqueId();
  /// Unique on this device.
  static std::string GetNextLootUniqueId();
};
