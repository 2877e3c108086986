#pragma once

#include "inventory/chests/TypeChest.h"
#include "inventory/items/ItemBase.h"

class SharedRandom;

NAMED_ENUM(ItemCategory, None = 0, Robe = 1, Weapon = 2, Upgraid = 3, Consumable = 4, Clothes = 5);

struct SettingsChanceDropRare {
  RareType rareType = RareType::Common;
  int chance = 0;
};

/// How many items a kind of chest holds, and how rare they are.
struct SettingsChanceDropLoot {
  TypeChest type = TypeChest::NONE;
  int minItem = 0, maxItem = 0;
  std::vector<SettingsChanceDropRare> listRareType;
};

struct SettingsChanceDropSubcategory {
  ItemType typeSubcategory = ItemType::none;
  int chanceDropSubcategory = 0;
};

struct SettingsChanceDrop {
  ItemCategory typeCategory = ItemCategory::None;  // nothing reads this yet
  int chanceDropCategory = 0;
  std::vector<SettingsChanceDropSubcategory> listSubcategory;
};

/// Another way to fill chests than SettingsChest: each item draws its rarity, its type and then its product. Chances
/// are weights.
struct ChanceTables {
  std::vector<SettingsChanceDropLoot> _listChanceDrop;
  std::vector<SettingsChanceDrop> _listChanceDropCategory;

  ItemList GenerateChest(SharedRandom& random, TypeChest type) const;

 private:
  ItemPtr GenerateItem(SharedRandom& random, const SettingsChanceDropLoot& loot) const;
  std::vector<Ref<Product>> GenerateListProduct(SharedRandom& random) const;
};
