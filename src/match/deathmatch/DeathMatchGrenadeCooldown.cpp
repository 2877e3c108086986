/*
 * Runs the wait between two grenades. A throw that leaves more of the grenade in the inventory
 * starts a timer and raises the event with true; the timer's end or a reset raises it with false.
 * The grenade is kept meanwhile, since its id tells which cells show the wait.
 */
#include "match/deathmatch/DeathMatchGrenadeCooldown.h"

#include "foundation/runtime/CoroutineRunner.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/screens/InventoryUI.h"

thread_local Event<bool> DeathMatchGrenadeCooldown::OnUseCooldownGrenade;
thread_local int DeathMatchGrenadeCooldown::_cooldownTime = 10;

void DeathMatchGrenadeCooldown::UseGrenade(const std::shared_ptr<ItemBase>& itemGrenade) {
  _itemGrenade = itemGrenade;
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  const ItemPtr left = inventory ? inventory->GetItem(StorageType::stored, itemGrenade) : nullptr;
  if (!left || left->Count() <= 0) return;
  _cooldown.Stop();
  _cooldown = CoroutineRunner::Invoke(COOLDOWN_TIME(), [this] { End(); });
  OnUseCooldownGrenade(true);
  ShowInCells(true);
}

void DeathMatchGrenadeCooldown::Reset() {
  _cooldown.Stop();
  // Has to come before End, which forgets the grenade: without it ShowInCells returns at once and
  // hides nothing.
  ShowInCells(false);
  End();
}

void DeathMatchGrenadeCooldown::End() {
  _cooldown = {};
  _itemGrenade = nullptr;
  OnUseCooldownGrenade(false);
}

void DeathMatchGrenadeCooldown::ShowInCells(bool isWaiting) const {
  if (!InventoryUI::instance || !_itemGrenade) return;
  if (isWaiting) InventoryUI::instance->ShowCooldown(_itemGrenade->Id, COOLDOWN_TIME(), false);
  else InventoryUI::instance->HideCooldown(_itemGrenade->Id);
}
