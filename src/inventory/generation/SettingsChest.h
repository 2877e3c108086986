#pragma once

#include "engine/core/content/Resources.h"
#include "inventory/generation/ChestPoint.h"
#include "inventory/items/ItemBase.h"

class SharedRandom;

/// One product; or without an id any of the battle royale that is of the type, and of one of the rarities if any are
/// named.
struct ChestItem {
  std::string id{};
  int chanceDrop = 0;  // its weight among the alternatives
  ItemType typeItem = ItemType::none;
  std::vector<RareType> listRare{};
};

/// Gives one of its alternatives, or nothing.
struct ListItem {
  std::string group;
  std::vector<ChestItem> listItems;
  int chanceDrop = 0;  // per cent
};

/// What a group of chests shares among itself.
struct TemplateChest {
  std::string tamplate;  // its name; nothing reads this yet
  std::vector<ListItem> listItem;
};

struct ListGroupChest {
  std::vector<ChestPoint> listChest;
  int templateNumber = 0;
};

struct GeneratedChest {
  ChestPoint point;
  ItemList items;
};

/// The loot of a map. Every draw counts: all games must come to the same chests without a word.
class SettingsChest : public Asset {
 public:
  std::vector<TemplateChest> listSettingGroupChest;
  std::vector<ListGroupChest> listGroupChest;

  std::vector<GeneratedChest> Generate(SharedRandom& random) const;
  static ItemList GenerateListItems(SharedRandom& random, const TemplateChest& settings);
  /// Deals the items out, no product twice to a chest. Points that get none get no chest.
  static std::vector<GeneratedChest> GenerateChests(SharedRandom& random, const std::vector<ChestPoint>& listChest,
                                                    const ItemList& listItems);

  /// A gun brings rounds with it, and rounds come by the box.
  static void AddWithAmmo(SharedRandom& random, ItemList& chest, const ItemPtr& item);
  /// From one to `countCollar` boxes.
  static int RandomAmmo(SharedRandom& random, int countAmmo, int countCollar);
  /// The same for what only one game draws.
  static int RandomAmmo(int countAmmo, int countCollar);
};
