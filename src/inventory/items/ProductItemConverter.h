#pragma once

#include <optional>

#include "inventory/items/ItemConsumable.h"

/// The one road from a product of the catalogue to an item.
class ProductItemConverter {
 public:
  using Products = std::vector<Ref<Product>>;

  /// None for what nobody carries: cars, skins, chests. Ammunition comes as a stack of 0, other stacks as one of 1.
  static ItemPtr ProductToItem(const Ref<Product>& product);
  /// The same by the product's id, and a stack with so many units.
  static ItemPtr Make(const std::string& productId, int count = 1);
  /// None for a kind that has no rounds of its own.
  static std::shared_ptr<ItemAmmo> GetItemAmmo(WeaponAmmoType type, int count = 0);
  static std::shared_ptr<ItemOne> GetItemOne(const Ref<Product>& product);
  static std::shared_ptr<ItemConsumable> GetItemConsumable(const Ref<Product>& product);
  static void GetBuffs(ItemBase& item, const Product& product);

  /// The products of the shop that give such items, in the order of the catalogue.
  static Products ItemTypeToListProducts(ItemType type);
  /// Those of the battle royale. Loot is drawn from them, so all players must get the same list.
  static Products ItemTypeToListProductsRAVLO(ItemType type);
};
