#include "inventory/carrying/PlayerInventory.h"

void PlayerInventory::SetSelectedWeapon(const Ref<ItemBase>& item) {
  if (item == _selectedWeapon) return;
  _selectedWeapon = item;
  onSelectWeapon(item);
}
