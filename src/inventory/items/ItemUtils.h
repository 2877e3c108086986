#pragma once

class ItemWeapon;
class PlayerInventory;

class ItemUtils {
 public:
  /// Whatever was carried of its kind of ammunition: now it is this weapon's full reserve.
  static void SetFullAmmoByWeapon(PlayerInventory& inventory, const ItemWeapon& weapon);
};
