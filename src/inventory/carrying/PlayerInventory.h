#pragma once

#include "engine/core/Event.h"
#include "inventory/items/ItemBase.h"

/// What the local player carries.
// STAND-IN: only the selected weapon; no slots, no items
class PlayerInventory : public Object {
 public:
  Event<const Ref<ItemBase>&> onSelectWeapon;

  const Ref<ItemBase>& SelectedWeapon() const { return _selectedWeapon; }
  void SetSelectedWeapon(const Ref<ItemBase>& item);

 private:
  Ref<ItemBase> _selectedWeapon;
};
