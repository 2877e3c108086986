/*
 * Ties the player's inventory to the rest of the match: changes in its storages reach weapons,
 * looks, armour values, buffs and chests through the handlers joined in Subscription. Wake makes
 * the inventory, Start adds the pick-up rules, the handlers and the starting items, and LateUpdate
 * settles what has to wait for the end of the frame. The character is attached separately in
 * MyPlayerCreated, which can run again for a new one while the inventory stays. Where the game
 * type has no inventory, Start and LateUpdate return at once.
 */
#include "inventory/carrying/InventoryController.h"

#include <algorithm>
#include <ranges>

#include "buffs/sources/BuffController.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGraphicSynchronize.h"
#include "combatants/looks/WearableGrapichInitialisation.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/markers/UITagManager.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/chests/ChestController.h"
#include "inventory/pickup/ItemAutoPickUpManager.h"
#include "inventory/pickup/LootController.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"
#include "weapons/aiming/OpticalAimHUD.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(InventoryController, Component) {}

thread_local Ref<InventoryController> InventoryController::instance;

namespace {

/// The others see it too. The dead keep their looks.
void Dress(const ItemPtr& item, bool isWorn) {
  const auto* wearable = dynamic_cast<const WearableGraphicInterface*>(item->Prototype.Get());
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Only taking off is refused for the dead. Items whose prototype has no graphic to wear are
  // passed over.
  if (!wearable || !player || (!isWorn && player->isDead())) return;
  WearableGraphicManager& wardrobe = *player->wearableGraphicManager;
  if (isWorn) wardrobe.ShowGraphic(*wearable);
  else wardrobe.HideGraphic(wearable->GetPlaceType());
  // Read after the change, so that the props carry the new state of that place.
  if (const auto* slot = wardrobe.GetConfigInstance(wearable->GetPlaceType()))
    player->wearableGraphicSynchronize->SetToProps(*slot);
}

}  // namespace

Ref<PlayerInventory> InventoryController::Inventory() { return instance ? instance->PlayerInventory : nullptr; }

void InventoryController::Wake() {
  instance = this;
  _playerInventory = InstanceConfigFactory::GetInstance(GameController::instance->curTypeGame);
  // The private pointer owns the inventory; this one only refers to it, and is empty in game types
  // for which the factory makes none.
  PlayerInventory = _playerInventory.get();
}

void InventoryController::Start() {
  if (!PlayerInventory) return;
  const TypeGame typeGame = GameController::instance->curTypeGame;
  PickUpManager = InstanceConfigFactory::GetPickUpInstance(typeGame, *PlayerInventory);
  // Before the starting items and clothes are added below, so that those additions already reach
  // the handlers.
  Subscription();
  // The character may have been created before the subscription, in which case its event has
  // already passed and is made up for here.
  if (PlayerBehavior::MyPlayer()) MyPlayerCreated();
  InstanceConfigFactory::StartInitialisation(typeGame, *PlayerInventory);
  ClothesEquiper::Equip(*PlayerInventory);
}

void InventoryController::LateUpdate() {
  if (!PlayerInventory) return;
  DropWhatHasNoCell();
  // A pending choice of weapon is tried again each frame until he can hold one.
  if (_isChoicePending && CanHoldWeapon()) EquipCurrentWeapon();
}

void InventoryController::OnDestroy() {
  if (PlayerInventory) PlayerInventory->ActionOnDestoy();
  // Outside the check, so the cooldown is also cleared in games without an inventory.
  grenadeCooldown.Reset();
}

void InventoryController::Subscription() {
  using enum StorageType;
  using Self = InventoryController;
  auto& inventory = *PlayerInventory;
  NetworkSession::OnCreateMyPlayer.Add(this, &Self::MyPlayerCreated);
  // Opening the screen has two listeners: one for the interface and the sight, the other for the
  // stick.
  InventoryUI::openInventory.Add(this, &Self::SwitchInterface);
  InventoryUI::openInventory.Add(this, &Self::StopPlayerMoving);

  inventory.onSelectWeapon.Add(this, &Self::OnSelectWeapon);
  inventory.onAddItemToInventory.Add(this, &Self::EquipUpgradeOnWeapon);
  inventory.onAddWeaponUpgrade.Add(this, &Self::AddWeaponUpgrade);
  inventory.onRemoveWeaponUpgrade.Add(this, &Self::RemoveWeaponUpgrade);
  // Ammo lies among the stored items, so both additions and removals there update the current
  // weapon. A removal calls StopWeaponReloading as well.
  inventory.EventsOf(stored).onAddItemToStorage.Add(this, &Self::UpdateCurrentWeaponAmmo);
  inventory.EventsOf(stored).onRemoveItemFromStorage.Add(this, &Self::UpdateCurrentWeaponAmmo);
  inventory.EventsOf(stored).onRemoveItemFromStorage.Add(this, &Self::StopWeaponReloading);
  // The types come from the factory's layout: four weapon slots in Royale games, five in the
  // loadout games.
  for (const StorageType type : inventory.StorageTypeWeapons())
    inventory.EventsOf(type).onThrowItem.Add(this, &Self::LeaveWeaponAmmo);
  inventory.EventsOf(meleeWeapon).onClickItem.Add(this, &Self::ClickMeleeItem);

  inventory.onEquipItemConsumableCooldown.Add(this, &Self::CancelBuffByEqupConsumable);
  inventory.EventsOf(stored).onRemoveItemFromInventory.Add(this, &Self::CancelBuffByEqupConsumable);
  for (const StorageType type : {stored, consumable})
    inventory.EventsOf(type).onClickItem.Add(this, &Self::ClickBonuseItem);

  inventory.EventsOf(environment).onRemoveItemFromStorage.Add(this, &Self::FindChestWithItem);
  inventory.EventsOf(environment).onClickItem.Add(this, &Self::PickUpItem);

  inventory.EventsOf(backBag).onAddItemToStorage.Add(this, &Self::EquipBackBag);
  inventory.EventsOf(backBag).onRemoveItemFromStorage.Add(this, &Self::TakeOffBackBag);
  // These slots change his looks. Armour and helmet also get the handler in the next loop, which
  // refreshes their reduction values.
  for (const StorageType type :
       {armor, helmet, pants, boots, clothesHead, clothesBody, clothesLeg, clothesFoot, backBag}) {
    inventory.EventsOf(type).onAddItemToStorage.Add(this, &Self::WearableGraphicShow);
    inventory.EventsOf(type).onRemoveItemFromStorage.Add(this, &Self::WearableGraphicHide);
  }
  for (const StorageType type : {armor, helmet}) {
    inventory.EventsOf(type).onAddItemToStorage.Add(this, &Self::UpdateWaerableReduceProcent);
    inventory.EventsOf(type).onRemoveItemFromStorage.Add(this, &Self::UpdateWaerableReduceProcent);
  }
}

// --- His character, which comes anew after a lost connection ---

void InventoryController::MyPlayerCreated() {
  // Runs later, when this controller may be gone, so the captured reference is tested first.
  CoroutineRunner::Invoke(1, [self = Ref(this)] {
    if (self) self->EquipCurrentWeapon();
  });
  // The inventory has to be on the new character before his looks are built from it and sent to
  // the props.
  SetPlayerInventoryToPalyer();
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  WearableGrapichInitialisation::InitByPlayerInventory(*player.wearableGraphicManager, *PlayerInventory);
  player.wearableGraphicSynchronize->SetAllToProps();
  // Added only if he has none, so that a repeated call does not leave two at work.
  if (!player.object.Find<ItemAutoPickUpManager>()) player.object.Add<ItemAutoPickUpManager>();
}

void InventoryController::SetPlayerInventoryToPalyer() {
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  // Attached before the two refreshes, so that they can go by what he already wears.
  player.playerInventory = PlayerInventory;
  player.SetArmorReduceProcent();
  player.SetHelmetReduceProcent();
}

// --- What he wears ---

void InventoryController::EquipBackBag(const ItemPtr& item) {
  // Only the limit changes here. A smaller backpack may leave too many items behind, which
  // DropWhatHasNoCell sorts out in LateUpdate.
  if (const auto* backpack = dynamic_cast<const ProductBackBag*>(item->Prototype.Get()))
    PlayerInventory->GetStorage(StorageType::stored)->MaxCountCell = backpack->maxCellCount;
}

void InventoryController::TakeOffBackBag(const ItemPtr&) {
  // Back to 8 cells, even if another backpack follows in the same frame and raises the limit
  // again.
  PlayerInventory->GetStorage(StorageType::stored)->MaxCountCell = InstanceConfigFactory::DEFAULT_STORAGE_COUNT;
}

/// Not before the frame ends: he may be changing one backpack for another.
void InventoryController::DropWhatHasNoCell() {
  const Storage* stored = PlayerInventory->GetStorage(StorageType::stored);
  // Storage without a limit is left alone, as are items that just fit: 8 in 8 cells stay.
  if (!stored || stored->IsInterminable || stored->CountCell() <= stored->MaxCountCell) return;
  const ItemList items = PlayerInventory->GetAllItems(StorageType::stored);
  // With 11 items of a cell each and 8 cells, the first 8 stay and the last 3 go to the
  // environment. The limit is clamped at 0 because drop must not get a negative count. An item is
  // added outside only if its removal succeeded, so it is not doubled.
  for (const ItemPtr& item : items | std::views::drop(std::max(stored->MaxCountCell, 0)))
    if (PlayerInventory->RemoveItem(StorageType::stored, item))
      PlayerInventory->AddItem(StorageType::environment, item);
}

void InventoryController::WearableGraphicShow(const ItemPtr& item) { Dress(item, true); }

void InventoryController::WearableGraphicHide(const ItemPtr& item) { Dress(item, false); }

void InventoryController::UpdateWaerableReduceProcent(const ItemPtr& item) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // The kind of the item picks the value to refresh; one that is neither armour nor helmet changes
  // nothing.
  if (player && ItemAs<ItemArmor>(item)) player->SetArmorReduceProcent();
  if (player && ItemAs<ItemHelmet>(item)) player->SetHelmetReduceProcent();
}

// --- What lies around him ---

void InventoryController::PickUpItem(const ItemPtr& item, const ClickParams&) { PickUpManager->PickUp(item); }

void InventoryController::FindChestWithItem(const ItemPtr& item) {
  // Whatever leaves the environment is reported to the chests, so that one holding the item can be
  // found; without a chest controller nothing happens.
  if (ChestController::instance) ChestController::instance->FindAndGetItemInChest(item);
}

// --- Medkits and boosts ---

void InventoryController::ClickBonuseItem(const ItemPtr& item, const ClickParams&) {
  const auto consumable = ItemAs<ItemConsumableCooldown>(item);
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Refused clicks end here, before the reload is stopped or a cooldown is shown.
  if (!player || !player->buffController || !player->buffController->CanUseBuff(consumable)) return;
  // Using a consumable breaks off a reload in progress, provided the weapon has an item behind it.
  if (const Ref<BaseWeapon> weapon = player->Weapon(); weapon && weapon->ItemWeapon()) weapon->StopReload();
  const float seconds = player->buffController->UseBuff(item, consumable->Buff());
  // UseBuff returns the duration, and the screen shows it under the id of the item.
  if (InventoryUI::instance) InventoryUI::instance->ShowCooldown(item->Id, seconds, true);
}

void InventoryController::CancelBuffByEqupConsumable(const ItemPtr& item) {
  const Ref<BuffController>& buffs = BuffController::instance;
  // Cancels only if this very item is cooling down; removing another leaves the running buff
  // alone.
  if (item && buffs && buffs->isCooldown(item->Id)) buffs->CancelBuff();
}

// --- While the screen is open ---

void InventoryController::SwitchInterface(bool isOpen) {
  // The flag is inverted: opening the screen hides these objects, closing it brings them back.
  UITagManager::instance().ToggleUIobjects(UITag::DisableOn_Inventory, !isOpen);
  if (ContainerControllerUI::instance) ContainerControllerUI::instance->SetActive(!isOpen);
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Closing ends here, so a sight that was left on opening is not raised again.
  if (!isOpen || !player) return;
  const bool looksThroughSight = OpticalAimHUD::instance && OpticalAimHUD::instance->modeAimActive;
  // Either way of aiming is enough to end both.
  if (!looksThroughSight && !player->inAdditionalAim) return;
  player->HideOpticalAimer();
  player->StopAdditionalAiming();
}

void InventoryController::StopPlayerMoving(bool needToStop) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!WalkWindow::instance) return;
  ParaboloidJoystickUI& stick = *WalkWindow::instance->joystickWalk;
  // A sprinting player runs on with the screen open: the stick is neither locked nor reset.
  if (needToStop && player && player->tController->isPlayerInSprint()) return;
  // Closing comes through here too and frees the stick, even when there is no character.
  stick.canMove = !needToStop;
  if (needToStop) stick.ResetParameters();
}
