/*
 * Runs a grenade from a single touch: the press selects the equipped grenade and the release
 * throws it. SetPressed selects, then leaves the rest to the WaitForGrenade routine, which on
 * release waits until the hands are ready. _isRaised links the two ends, so a release or a PutBack
 * without an earlier press does nothing. Whether the button is there is worked out separately by
 * NeedShowButton, on enabling and after each equip or cooldown event.
 */
#include "controls/aiming/ButtonGrenade.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ItemConsumable.h"
#include "inventory/screens/InventoryUI.h"
#include "inventory/screens/ItemSlotsController.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/WeaponCar.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/explosives/GrenadeWeapon.h"

DESCRIBE(ButtonGrenade, TouchButtonDelayed) {
  FIELD(sprites).Required();
  FIELD(pressSprite).Required();
}

namespace {

/// The quick slots know best: where they have one ready, the match's own wait is over too.
bool MakeGrenadeReady() {
  // Without the quick slots, or while they refuse, the match's cooldown is left as it is.
  if (!ItemSlotsController::instance || !ItemSlotsController::instance->CanUseGrenade()) return false;
  if (InventoryController::instance) InventoryController::instance->grenadeCooldown.Reset();
  return true;
}

// On foot the player himself shoots; in a car the order goes to its mounted weapon. In another
// vehicle, or a car without such a weapon, nothing happens.
void SetThrowing(PlayerBehavior& player, bool isThrowing) {
  const auto* car = dynamic_cast<const CarBehavior*>(player.CurrentCar().Get());
  if (!player.CurrentCar()) player.SetIsShooting(isThrowing);
  else if (car && car->weaponCar) car->weaponCar->SetIsShooting(isThrowing);
}

// Swaps only while a grenade is still selected, so a weapon chosen in the meantime is kept.
void TakeUpWeapon() {
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (inventory && ItemAs<ItemGrenade>(inventory->SelectedWeapon())) inventory->SelectLastWeapon();
}

}  // namespace

// --- Whether it is there ---

void ButtonGrenade::Start() {
  const auto isReady = [] { return bool(InventoryController::Inventory()); };
  When(this, isReady, [this] {
    // The quick slots are told of the same things, and perhaps later.
    const auto refresh = [this] { Later(this, 0, [this] { NeedShowButton(); }); };
    InventoryController::Inventory()->onEquipGrenade.Add(this, [=](const ItemPtr&) { refresh(); });
    ItemSlotsController::onGrenadeCoolDown.Add(this, [=](const ItemPtr&, bool) { refresh(); });
    // The events tell only of later changes, so the present state is looked at once as well.
    refresh();
  });
}

void ButtonGrenade::OnEnable() {
  TouchButtonDelayed::OnEnable();
  InventoryUI::onOpenClose.Add(this, &ButtonGrenade::PutBack);
  NeedShowButton();
}

void ButtonGrenade::OnDisable() {
  TouchButtonDelayed::OnDisable();
  InventoryUI::onOpenClose.Remove(this, &ButtonGrenade::PutBack);
  // A hold cut off by hiding would otherwise leave the grenade selected and _isRaised set.
  PutBack();
}

bool ButtonGrenade::NeedShowButton() {
  const bool isReady = MakeGrenadeReady();
  Enable(isReady);
  return isReady;
}

void ButtonGrenade::Enable(bool isShown) {
  if (isShown) pressSprite->color.a = 0;
  buttonCollider->SetEnabled(isShown);
  sprites->SetActive(isShown);
}

// --- A touch ---

void ButtonGrenade::SetPressed(bool press) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  if (player->isShock() || player->isDead()) {
    player->SetIsShooting(false);
    return PutBack();
  }
  // The exchange yields the former state: a release after PutBack finds false and stops here,
  // while a press goes on either way.
  if (!std::exchange(_isRaised, press) && !press) return;
  TouchButtonDelayed::SetPressed(press);
  pressSprite->color.a = press ? 1 : 0;

  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (press && inventory && !ItemAs<ItemGrenade>(inventory->SelectedWeapon()) && inventory->EquippedGrenade())
    inventory->SetSelectedWeapon(inventory->EquippedGrenade());
  MakeGrenadeReady();
  // A quick release has to end the routine of its press first, so that only one of them steers the
  // shooting.
  _waiting.Stop();
  _waiting = StartRoutine(WaitForGrenade(press));
}

void ButtonGrenade::PutBack() {
  if (!std::exchange(_isRaised, false)) return;
  _waiting.Stop();
  pressSprite->color.a = 0;
  TakeUpWeapon();
}

Routine ButtonGrenade::WaitForGrenade(bool press) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Only a release waits. A fast tap lets go before the change of weapon is over, and the throw
  // needs the grenade in hand and enabled.
  while (!press && player &&
         (player->weaponManager->equipedManager->IsChangingWeapon() ||
          (player->Weapon() && !player->Weapon()->IsEnabled())))
    co_await NextFrame();
  if (!player || player->IsDriver()) co_return;
  if (press) SetThrowing(*player, false);
  else if (!player->MayShoot()) TakeUpWeapon();
  else if (dynamic_cast<GrenadeWeapon*>(player->Weapon().Get())) SetThrowing(*player, true);
}
