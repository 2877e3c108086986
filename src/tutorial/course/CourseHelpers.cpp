/*
 * Holds the small parts that a course is built from: places to reach, bounds, a supplier of
 * ammunition, a mob that reports its death and a choice of how to fire. The supplier works through
 * a chain of events: OnRespawn listens to the player's weapon manager, OnChangeWeapon to the
 * weapon in hand, and OnWeaponReload and OnUseGrenade then add to the inventory. The other parts
 * stand alone and react to triggers, frames or buttons.
 */
#include "tutorial/course/CourseHelpers.h"

#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/explosives/GrenadeWeapon.h"

DESCRIBE(TutorialCheckpoint, Component) {
  FIELD(needEventExit);
  FIELD(triggerCar);
}

DESCRIBE(TutorialCollider, Component) {
  FIELD(colStart).Required();
  FIELD(colCar).Required();
}

DESCRIBE(TutorialAmmoManager, Component) { FIELD(loadout); }

DESCRIBE(TutorialMob, Mortal) {}

DESCRIBE(TutorialSelectShoot, Component) {
  OPERATION(SelectSimpleShoot);
  OPERATION(SelectAutoFire);
}

bool HoldsRifleOfTheCourse() {
  // Call it only while there is a local player; empty hands give false.
  const Ref<BaseWeapon> weapon = PlayerBehavior::MyPlayer()->Weapon();
  return weapon && weapon->name == TutorialManagerOld::weaponKey;
}

// --- Places ---

void TutorialCheckpoint::ShowMarkers(bool areShown) {
  for (const Ref<SceneObject>& marker : object.Children()) marker->SetActive(areShown);
}

bool TutorialCheckpoint::Concerns(const Collider& visitor) const {
  return visitor.object.tag == "Player" || (triggerCar && visitor.object.FindAbove<EntityBehavior>());
}

void TutorialCheckpoint::OnTriggerEnter(Collider& visitor) {
  // Once reached, further colliders of the same visitor change nothing.
  if (isActive || !Concerns(visitor)) return;
  isActive = true;
  OtklCheckPoint();
}

void TutorialCheckpoint::OnTriggerExit(Collider& visitor) {
  if (!needEventExit || !isActive || !Concerns(visitor)) return;
  isActive = false;
  VklCheckPoint();
}

thread_local Ref<TutorialCollider> TutorialCollider::instance;

void TutorialCollider::Update() {
  const bool drives = curCollider == TypeCollider::Car;
  // Compared first, so that the objects are switched only on a change. Whoever sets curCollider
  // needs to do nothing else.
  if (colStart->IsActiveSelf() == drives) colStart->SetActive(!drives);
  if (colCar->IsActiveSelf() != drives) colCar->SetActive(drives);
}

// --- Weapons ---

void TutorialAmmoManager::OnEnable() {
  GrenadeWeapon::OnUseGenade.Add(this, &TutorialAmmoManager::OnUseGrenade);
  PlayerBehavior::OnRespawnMyPlayer.Add(this, &TutorialAmmoManager::OnRespawn);
  // He may have spawned before this was enabled, and that event would have been missed.
  if (PlayerBehavior::MyPlayer()) OnRespawn();
}

void TutorialAmmoManager::OnDisable() {
  GrenadeWeapon::OnUseGenade.RemoveAll(this);
  PlayerBehavior::OnRespawnMyPlayer.RemoveAll(this);
  // Stops listening to the weapon in hand; otherwise its reloads would still reach a disabled
  // component.
  OnChangeWeapon(nullptr);
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer())
    player->weaponManager->onChangeWeapon.RemoveAll(this);
}

void TutorialAmmoManager::OnRespawn() {
  WeaponManager& weapons = *PlayerBehavior::MyPlayer()->weaponManager;
  // Removed before it is added, so that a respawn with the same weapon manager does not leave two
  // listeners.
  weapons.onChangeWeapon.RemoveAll(this);
  weapons.onChangeWeapon.Add(this, &TutorialAmmoManager::OnChangeWeapon);
  OnChangeWeapon(weapons.currentWeaponScript());
  // The exchange returns the old value, so only the first call hands out the loadout. OnDisable
  // leaves the flag set: enabling this again does not arm him twice.
  if (!std::exchange(_isArmed, true)) HandOutLoadout();
}

void TutorialAmmoManager::HandOutLoadout() {
  PlayerInventory& inventory = *InventoryController::Inventory();
  for (const ItemNameAndCount& entry : loadout) {
    const ItemPtr item = ProductItemConverter::Make(entry.productID, std::max(entry.count, 1));
    const std::vector<StorageType> places = inventory.GetAvailableStorageTypes(item);
    if (const auto weapon = ItemAs<ItemWeapon>(item)) weapon->SetCurrAmmo(weapon->MaxChargerAmmo);
    // The first available place is taken; with none, the item goes to the stored ones.
    inventory.AddItem(places.empty() ? StorageType::stored : places.front(), item);
  }
  inventory.SetSelectedWeapon(nullptr);
}

void TutorialAmmoManager::OnChangeWeapon(const Ref<BaseWeapon>& weapon) {
  if (currentWeapon) currentWeapon->onReload.RemoveAll(this);
  currentWeapon = weapon;
  if (currentWeapon) currentWeapon->onReload.Add(this, &TutorialAmmoManager::OnWeaponReload);
}

void TutorialAmmoManager::OnWeaponReload(float) {
  const std::shared_ptr<ItemWeapon> item = currentWeapon->ItemWeapon();
  const Ref<ProductWeapon> product = item ? ProductConfig::GetProduct<ProductWeapon>(item->Id) : nullptr;
  // A maxAmmo of 120 and an ammoNew of 90 give 30 rounds. Without an item or a product the result
  // is 0 and the method ends, so item can be used below.
  const int missing = product ? product->maxAmmo - currentWeapon->ammoNew() : 0;
  if (missing <= 0) return;
  if (const ItemPtr rounds = ProductItemConverter::GetItemAmmo(item->WeaponAmmoType, missing))
    InventoryController::Inventory()->AddItem(StorageType::stored, rounds);
}

void TutorialAmmoManager::OnUseGrenade(GrenadeWeapon& grenade) {
  // Each grenade used is replaced by one with the same id.
  if (const std::shared_ptr<ItemGrenade> item = grenade.ItemGrenade())
    InventoryController::Inventory()->AddItem(StorageType::stored, ProductItemConverter::Make(item->Id));
}

// --- Others ---

void TutorialMob::Kill(int iKillerId, const std::string&, Vector3, bool, const std::string&, const CallInfo&) {
  // Only the killer's id is passed on; the details of the hit are replaced by neutral values.
  // OnDead comes last, so its listeners run after Mortal has dealt with the death.
  Mortal::Kill(iKillerId, "", Vector3::Zero, false, NoWeapon, {});
  OnDead();
}

void TutorialSelectShoot::Select(bool firesByItself) {
  CustomiseSettings::AutoFire = firesByItself;
  object.SetActive(false);
  AnalyticsWrapperStatistic::ShootingType(firesByItself);
}
