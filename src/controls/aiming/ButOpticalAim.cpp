/*
 * Makes a click start or stop aiming with the local player's weapon. One with a sight goes through
 * the optical aimer, one without through additional aiming. RefreshButton decides whether a weapon
 * without a sight gets the button at all. The second button here passes the selected weapon on to
 * have its shooting type changed.
 */
#include "controls/aiming/ButOpticalAim.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/InventoryController.h"
#include "weapons/aiming/OpticalAimHUD.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(ButOpticalAim, TouchButtonDelayed) {}
DESCRIBE(ButtonChangeShootingType, TouchButtonDelayed) {}

void ButOpticalAim::SetClicked() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || !player->Weapon() || player->isDead() || TPSCamera::instance->IsObserving()) return;
  // Comes before the question of a sight, so a second click undoes the first. Aiming begun by 3D
  // touch is not ended by a click, here or below.
  if (player->inAdditionalAim && !player->inAimFrom3DTouch) return player->StopAdditionalAiming();
  if (!player->Weapon()->HaveSight()) return player->StartAdditionalAiming(false);
  if (!OpticalAimHUD::instance->modeAimActive) {
    player->ShowOpticalAimer(false);
    player->animatorWrapper->currentVelocuty = 0;
  } else if (!player->inAimFrom3DTouch) {
    player->HideOpticalAimer();
  }
}

void ButOpticalAim::RefreshButton() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<BaseWeapon> weapon = player ? player->Weapon() : nullptr;
  // A weapon with a sight leaves the button as it was, shown or hidden.
  if (!weapon || weapon->HaveSight()) return;
  const bool isOffered = weapon->weaponTypeSpecific != WeaponTypeSpecific::Melee && !CustomiseSettings::AutoZoom;
  object.SetActive(isOffered);
  // Without the button he could not click his way out of aiming, so it ends here.
  if (!isOffered) player->StopAdditionalAiming();
}

void ButtonChangeShootingType::SetClicked() {
  // Without an inventory the click does nothing.
  if (const Ref<PlayerInventory> inventory = InventoryController::Inventory())
    InventoryController::instance->ChangeCurrentWeaponShootingType(inventory->SelectedWeapon());
}
