/*
 * Carries presses and choices from two slot selectors into the inventory, and carries uses,
 * storage changes and round restarts back to the selectors. Start wires all of this and then fills
 * the slots. Choosing an item equips it; pressing one also takes it in hand or applies it. The use
 * itself comes back as an event, and that is what gives the selector its cooldown time. Cooldown
 * changes then leave through the two static events.
 */
#include "inventory/screens/ItemSlotsController.h"

#include "buffs/sources/BuffController.h"
#include "catalogue/products/ProductComsumable.h"
#include "engine/core/content/Describe.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/screens/ItemSlotSelector.h"
#include "match/rounds/DefaultGameMode.h"
#include "weapons/explosives/GrenadeWeapon.h"

// The methods below dereference both selectors without a check, so neither may be left empty.
DESCRIBE(ItemSlotsController, Component) {
  FIELD(grenadeSlotSelector).Required();
  FIELD(consumableSlotSelector).Required();
}

thread_local Ref<ItemSlotsController> ItemSlotsController::instance;
thread_local Event<const ItemPtr&, bool> ItemSlotsController::onGrenadeCoolDown;
thread_local Event<const ItemPtr&, bool> ItemSlotsController::onConsumableCoolDown;

void ItemSlotsController::Start() {
  using Self = ItemSlotsController;
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  // The handlers wired below dereference the inventory unchecked, so without one nothing is
  // subscribed and the slots stay unfilled.
  if (!inventory) return;
  GrenadeWeapon::OnUseGenade.Add(this, [this](GrenadeWeapon& thrown) { UseGrenade(thrown.ItemGrenade()); });
  BuffController::OnUseBoost.Add(this, &Self::UseConsumable);
  grenadeSlotSelector->onSlotSelected.Add(this, &Self::PressGrenade);
  grenadeSlotSelector->onItemSelected.Add(this, &Self::ChooseGrenade);
  grenadeSlotSelector->onCoolDownChange.Add(this,
                                            [](const ItemPtr& item, bool isOn) { onGrenadeCoolDown(item, isOn); });
  consumableSlotSelector->onSlotSelected.Add(this, &Self::PressConsumable);
  consumableSlotSelector->onItemSelected.Add(this, &Self::ChooseConsumable);
  consumableSlotSelector->onCoolDownChange.Add(
      this, [](const ItemPtr& item, bool isOn) { onConsumableCoolDown(item, isOn); });
  // What he has just found, or chosen in his bag.
  inventory->onEquipGrenade.Add(this, [this](const ItemPtr& item) { grenadeSlotSelector->Follow(item); });
  inventory->onEquipItemConsumableCooldown.Add(this,
                                               [this](const ItemPtr& item) { consumableSlotSelector->Follow(item); });
  DefaultGameMode::OnRestartRound.Add(this, &Self::OnRestartRound);
  inventory->onAddItemToStorage.Add(this, &Self::OnInventoryChange);
  inventory->onRemoveItemFromStorage.Add(this, &Self::OnInventoryChange);
  // Comes after the subscriptions: the events report later changes, while this picks up what the
  // storage holds already.
  UpdateAllSlots();
}

void ItemSlotsController::UpdateAllSlots() {
  grenadeSlotSelector->Init(InventoryController::Inventory()->GetItemsByType(ItemType::grenade));
  consumableSlotSelector->Init(InventoryController::Inventory()->GetItemsByType(ItemType::consumable));
}

void ItemSlotsController::OnInventoryChange(const ItemPtr& item) {
  // Other types have no slot here. Without this line the choice below would treat every item that
  // is no grenade as a consumable.
  if (item->Type != ItemType::grenade && item->Type != ItemType::consumable) return;
  const auto& selector = item->Type == ItemType::grenade ? grenadeSlotSelector : consumableSlotSelector;
  // Reads the whole list of that type again, which lets one handler serve both adding and
  // removing.
  selector->Init(InventoryController::Inventory()->GetItemsByType(item->Type));
}

// Ends the cooldowns in both selectors, but does not read the item lists again.
void ItemSlotsController::OnRestartRound() {
  grenadeSlotSelector->ClearAllCooldowns();
  consumableSlotSelector->ClearAllCooldowns();
}

// --- Grenades ---

bool ItemSlotsController::CanUseGrenade() const {
  // With nothing selected the slot is null, and the answer is no.
  const Ref<ItemSlot> slot = grenadeSlotSelector->SelectedSlot();
  return slot && !slot->cooldown->onCoolDown();
}

void ItemSlotsController::UseGrenade(const ItemPtr& grenade) {
  grenadeSlotSelector->Use(grenade, DeathMatchGrenadeCooldown::COOLDOWN_TIME());
}

// The unnamed flag changes nothing; it is there to fit the selector's event.
void ItemSlotsController::ChooseGrenade(const ItemPtr& grenade, bool) {
  InventoryController::Inventory()->SetEquippedGrenade(ItemAs<ItemGrenade>(grenade));
}

/// Takes it into the hand, or puts it away.
void ItemSlotsController::PressGrenade(const ItemPtr& grenade) {
  PlayerInventory& inventory = *InventoryController::Inventory();
  // A second press on the grenade in hand brings back the last weapon, and returns before the
  // equipped grenade is touched.
  if (grenade && ItemBase::Equal(grenade, inventory.SelectedWeapon()))
    return inventory.SetSelectedWeapon(inventory.lastSelectedWeapon);
  ChooseGrenade(grenade, true);
  // A grenade pressed during the cooldown is still equipped by the line above, but does not come
  // into the hand.
  if (grenade && !grenadeSlotSelector->cooldown->onCoolDown()) inventory.SetSelectedWeapon(grenade);
  if (CanUseGrenade()) InventoryController::instance->grenadeCooldown.Reset();
}

// --- Medicine ---

void ItemSlotsController::UseConsumable(const ItemConsumableCooldown& consumable) {
  // The event gives a reference to the item and not an ItemPtr, so the selector gets a clone.
  consumableSlotSelector->Use(consumable.Clone(), consumable.Settings().cooldown);
}

void ItemSlotsController::ChooseConsumable(const ItemPtr& consumable, bool) {
  InventoryController::Inventory()->SetEquipableItemConsumableCooldown(ItemAs<ItemConsumableCooldown>(consumable));
}

void ItemSlotsController::PressConsumable(const ItemPtr& consumable) {
  ChooseConsumable(consumable, true);
  // While cooling down, the item is chosen but not applied. No cooldown starts here; that happens
  // in UseConsumable, once BuffController raises OnUseBoost.
  if (!consumable || consumableSlotSelector->cooldown->onCoolDown()) return;
  BuffController::instance->UseBuff(ItemAs<ItemConsumableCooldown>(consumable));
}
