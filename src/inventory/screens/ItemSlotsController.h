#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "inventory/items/ItemBase.h"

class ItemConsumableCooldown;
class ItemSlotSelector;

/// Joins the two quick slots of the HUD, for grenades and for medicine, to the inventory.
class ItemSlotsController : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<ItemSlotsController> instance;
  /// An item's cooldown begins, or ends.
  static thread_local Event<const ItemPtr&, bool> onGrenadeCoolDown, onConsumableCoolDown;

  Ref<ItemSlotSelector> grenadeSlotSelector, consumableSlotSelector;

  void UpdateAllSlots();
  /// One is chosen, and not cooling down.
  bool CanUseGrenade() const;
  /// One of them was thrown, or applied.
  void UseGrenade(const ItemPtr& grenade);
  void UseConsumable(const ItemConsumableCooldown& consumable);

  void Wake() override { instance = this; }
  void Start() override;

 private:
  void OnInventoryChange(const ItemPtr& item);
  void PressGrenade(const ItemPtr& grenade);
  void ChooseGrenade(const ItemPtr& grenade, bool);
  void PressConsumable(const ItemPtr& consumable);
  void ChooseConsumable(const ItemPtr& consumable, bool);
  void OnRestartRound();
};
