/*
 * Turns a held button into fire, sent to the player on foot, to a titan's two groups of weapons or
 * to a car's mounted weapon, and shows an icon to match the selected item. SetPressed sends the
 * order and keeps _isHeld. Update reads that each frame, to stop the player's fire where he may
 * not shoot and to start it again on foot once he may. The icon follows the selection event, to
 * which FollowInventory subscribes once the inventory exists.
 */
#include "controls/aiming/ButtonShoot.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/buttons/ButtonPositionLoader.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ItemWeapon.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchGrenadeCooldown.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/WeaponCar.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(ButtonShoot, TouchButtonDelayed) {
  FIELD(uiSpriteIconKnukles);
  FIELD(uiSpriteIconMelee);
  FIELD(uiSpriteIconGrenade);
  FIELD(uiSpriteIconRifle);
  FIELD(btnPositionLoader);
}

namespace {

// isShootingFromButton marks the fire as coming from here; Update reads it to see whether a held
// button still has to start it.
void SetShooting(bool isShooting) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  player->SetIsShooting(isShooting);
  player->isShootingFromButton = isShooting;
}

}  // namespace

void ButtonShoot::Start() {
  if (uiSpriteIconGrenade && GameController::IsPlaying(GameTypes::Deathmatches)) {
    _colorDefaultIconGrenade = uiSpriteIconGrenade->color;
    DeathMatchGrenadeCooldown::OnUseCooldownGrenade.Add(this, &ButtonShoot::OnUseGranade);
  }
  // It may come while the button is hidden.
  CoroutineRunner::WaitUntil(
      [self = Ref(this)] {
        // A button that is gone ends the wait too, and the second function then does nothing.
        return !self || (InventoryController::instance && InventoryController::instance->PlayerInventory);
      },
      [self = Ref(this)] {
        if (self) self->FollowInventory();
      });
}

void ButtonShoot::FollowInventory() {
  playerInventory = InventoryController::instance->PlayerInventory;
  playerInventory->onSelectWeapon.Add(this, &ButtonShoot::UpdateTexture);
  // The event tells only of later changes, so the item already selected is shown by hand.
  UpdateTexture(playerInventory->SelectedWeapon());
}

void ButtonShoot::OnEnable() {
  const bool isNeeded = ButtonPositionLoader::NeedsFireButton();
  if (btnPositionLoader) btnPositionLoader->TurnOnButton(isNeeded);
  // Where a loader is set and no fire button is needed, the base class is not enabled. Without a
  // loader the button is used regardless.
  if (btnPositionLoader && !isNeeded) return;
  TouchButtonDelayed::OnEnable();
  if (playerInventory) UpdateTexture(playerInventory->SelectedWeapon());
}

void ButtonShoot::OnDisable() {
  // Being disabled counts as letting go, or the player's own fire would go on with no release to
  // end it.
  _isHeld = false;
  SetShooting(false);
  TouchButtonDelayed::OnDisable();
}

void ButtonShoot::Update() {
  TouchButtonDelayed::Update();
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  // Death drops the hold: a finger that stays down does not fire for the player once he lives
  // again.
  _isHeld &= !player->isDead();
  if (!player->MayShoot()) SetShooting(false);
  else if (_isHeld && !player->isShootingFromButton && !player->CurrentCar()) SetShooting(true);  // as after a lunge
}

void ButtonShoot::SetPressed(bool isDown) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  if (player->isDead()) {
    player->isShootingFromButton = false;
    return;
  }
  TouchButtonDelayed::SetPressed(isDown);
  _isHeld = isDown;
  if (!player->CurrentCar()) {
    // A release goes through at all times. A press while shooting is barred only leaves _isHeld
    // set, and Update fires later.
    if (!isDown || player->MayShoot()) SetShooting(isDown);
    return;
  }
  EntityBehavior* vehicle = player->CurrentCar().Get();
  if (auto* titan = dynamic_cast<TitanBehavior*>(vehicle)) {
    player->SetIsShooting(false);
    titan->mainWeaponsShooting = titan->additionalWeaponsShooting = isDown;
  } else if (auto* car = dynamic_cast<CarBehavior*>(vehicle)) {
    player->SetIsShooting(false);
    if (car->weaponCar) car->weaponCar->SetIsShooting(isDown);
  }
}

void ButtonShoot::UpdateTexture(const std::shared_ptr<ItemBase>& item) {
  const auto show = [&](const Ref<Sprite>& shown) {
    for (const Ref<Sprite>& icon : {uiSpriteIconKnukles, uiSpriteIconMelee, uiSpriteIconGrenade, uiSpriteIconRifle})
      if (icon) icon->object.SetActive(icon == shown);
  };
  const auto* weapon = dynamic_cast<const ItemWeapon*>(item.get());
  const bool isGrenade = dynamic_cast<const ItemGrenade*>(item.get());
  const bool isBareHand = !item || (item->Prototype && item->Prototype->id.find("knuckles") != std::string::npos);
  // An item that is neither weapon nor grenade leaves the icon and the button as they were.
  if (!isBareHand && !isGrenade && !weapon) return;

  // A selected grenade hides the whole button. OnDisable keeps the subscription to the inventory,
  // so the next weapon can bring it back.
  object.SetActive(!isGrenade);
  if (isBareHand) show(uiSpriteIconKnukles);
  else if (isGrenade) show(uiSpriteIconGrenade);
  else show(weapon->WeaponAmmoType == WeaponAmmoType::none ? uiSpriteIconMelee : uiSpriteIconRifle);
}

void ButtonShoot::OnUseGranade(bool isUse) {
  uiSpriteIconGrenade->color = _colorDefaultIconGrenade;
  // Halved from the stored colour, not the current one, so a repeated call does not fade it
  // further: an alpha of 1 gives 0.5 each time.
  if (isUse) uiSpriteIconGrenade->color.a /= 2;
}
