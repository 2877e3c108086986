/*
 * Passes the player's trigger, reloads and rounds to whichever weapon is in his hand, and repeats
 * that weapon's events as his own, so that listeners need not follow each change. The
 * onChangeWeapon of equipedManager leads to ChangeWeapon, which moves the subscriptions, fills the
 * weapon from its item and, on a copy, applies the rounds and the trigger state known so far. Many
 * methods run on both sides: the owner acts and sends, while a copy acts out what it is told.
 * _equipWeapon, _forwardedItem and _thisLife tie the methods together.
 */
#include "weapons/equipping/WeaponManager.h"

#include "buffs/PlayerBuffManager.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraSettings.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ItemConsumable.h"
#include "inventory/items/ItemWeapon.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/effects/WeaponParts.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/explosives/GrenadeWeapon.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

DESCRIBE(WeaponManager, Component) {
  FIELD(equipedManager).Required();
  FIELD(_grenadePointForTrajectoryStand).Required();
  FIELD(_grenadePointForTrajectoryCrouch).Required();
  FIELD(_grenadePointForTrajectoryLiedown).Required();
  FIELD(_grenadePointForTrajectory).Required();
  FIELD(multiForLerpGrenadeTrajectory);
  REMOTE(Reload, From::Owner);
  REMOTE(SetAmmo, From::Owner);
  OPERATION(EndShootAfterDash);
}

void WeaponManager::Wake() {
  _player = object.Find<PlayerBehavior>();
  equipedManager->onChangeWeapon.Add(this, &WeaponManager::ChangeWeapon);
}

void WeaponManager::Start() {
  // The camera actions and the buff event are shared, so the copies of other players must not bind
  // to them.
  if (!_player || !_player->isMine() || _player != PlayerBehavior::MyPlayer()) return;
  CameraSettings::actionsArray[0].Set(this, &WeaponManager::AutoFireLogic);
  ListenForDash();
  _player->tController->OnChangeState.Add(this, &WeaponManager::SmoothlyChangePointForGrenadeTrajectory);
  PlayerBuffManager::OnRefreshBuffs.Add(this, &WeaponManager::RefreshExplosionRadiusBuffOnCurrentGrenade);
}

void WeaponManager::Update() {
  if (!_player->isMine()) return;
  UpdateMeleeCharge();
  UpdateSupplementAim();
}

void WeaponManager::BeginLife() {
  // Must come before the reset of _thisLife: Shoot stops the weapon only if lastShootState says
  // that it was firing.
  Shoot(false, Vector3::Zero);
  // A call still waiting from the life before would otherwise end the shooting in the new one.
  CancelCalls("EndShootAfterDash");
  _thisLife = {};
}

// --- Another weapon ---

void WeaponManager::SetCurrentWeaponScript(const Ref<BaseWeapon>& weapon) {
  // The old hooks go while the members still point to their owners. This matters for the same
  // weapon too, as UpdateWeapon sets it again and each event would then be passed on twice.
  if (const Ref<WeaponUpgradeContainer> mounts = _equipWeapon ? _equipWeapon->WeaponUpgradesContainer() : nullptr) {
    mounts->onAddUpgrade.RemoveAll(this);
    mounts->onRemoveUpgrade.RemoveAll(this);
  }
  if (_forwardedItem) _forwardedItem->onEmptyAmmo.RemoveAll(this);

  _equipWeapon = weapon;
  // Remembered apart from the weapon, because Equip gives a kept copy its new item before this
  // runs; asking the weapon would no longer lead to the item that bears the old hook.
  _forwardedItem = weapon ? weapon->ItemWeapon().get() : nullptr;
  if (const Ref<WeaponUpgradeContainer> mounts = weapon ? weapon->WeaponUpgradesContainer() : nullptr) {
    mounts->onAddUpgrade.Add(this, [this](const auto& upgrade) { onAddUpgradeCurrentWeapon(upgrade); });
    mounts->onRemoveUpgrade.Add(this, [this](const auto& upgrade) { onRemoveUpgradeCurrentWeapon(upgrade); });
  }
  if (_forwardedItem && _forwardedItem->WeaponAmmoType != WeaponAmmoType::none)
    _forwardedItem->onEmptyAmmo.Add(this, [this](ItemWeapon& item) { onEmptyAmmoCurrentWeapon(item); });
}

void WeaponManager::ChangeWeapon(BaseWeapon& weapon, const ItemPtr& item) {
  if (_equipWeapon) _equipWeapon->onReload.Remove(this, &WeaponManager::Reload);
  SetCurrentWeaponScript(weapon);
  weapon.SubscribeForEvent(*_player, true);
  weapon.onReload.Add(this, &WeaponManager::Reload);
  InitWeapon(weapon, item);
  onChangeWeapon(weapon);
  if (!_player->isMine()) SetAmmo(_toldRounds);
  if (!_player->isMine() && _thisLife.lastShootState)
    weapon.StartOnlineShoot(Vector3::Zero);  // his trigger is still held
  if (!_player->isMine() || !AimsController::instance) return;
  AimsController::instance->SetAimType(weapon.aimType);
  weapon.ShowSpread();
}

// Runs the whole change on the weapon already held, so that its product and item are read anew. A
// weapon without an item is left alone.
void WeaponManager::UpdateWeapon() {
  if (const ItemPtr item = _equipWeapon ? _equipWeapon->ItemWeaponOrGrenade() : nullptr)
    ChangeWeapon(*_equipWeapon, item);
}

void WeaponManager::InitWeapon(BaseWeapon& weapon, const ItemPtr& item) {
  if (_player->inCar) SetVisibleWeapon(false);
  // InitFromItem reads the inventory of this client, whose ammunition says nothing about another
  // player's weapon.
  if (_player->isMine()) InitFromItem(weapon, item);
  if (const auto gun = ItemAs<ItemWeapon>(item); gun && weapon.WeaponUpgradesContainer())
    weapon.WeaponUpgradesContainer()->Init(*gun);
  weapon.Init(_player->weaponLayers, object.FindAllBelow<Collider>(Among::All), false);
}

void WeaponManager::InitFromItem(BaseWeapon& weapon, const ItemPtr& item) {
  constexpr int grenadesWithoutStack = 5;
  const Ref<PlayerInventory> inventory = weapon.PlayerInventory = InventoryController::Inventory();
  // Without an item the product is found by the weapon's name, which Equip has set to the
  // product's id.
  const Ref<Product> product = item ? item->Prototype : ProductConfig::GetProduct(weapon.name);
  if (const auto* gun = dynamic_cast<const ProductWeapon*>(product.Get()))
    weapon.ConvectorProductSettingsToWeapon(*gun);
  else if (const auto* thrown = dynamic_cast<const ProductComsumable*>(product.Get()))
    weapon.ConvectorProductSettingsToGrenade(*thrown);

  if (const auto gun = ItemAs<ItemWeapon>(item)) {
    weapon.SetItemWeapon(gun);
    weapon.SetAmmoNew(inventory ? inventory->GetCountAmmo(gun->WeaponAmmoType) : 0);
  } else if (const auto grenade = ItemAs<ItemGrenade>(item)) {
    weapon.SetItemGrenade(grenade);
    // For a gun the reserve is the ammunition of its type, for a grenade the size of its own
    // stack. With no inventory, or no such stack stored, it counts as 5.
    const ItemPtr stack = inventory ? inventory->GetItem(StorageType::stored, grenade) : nullptr;
    weapon.SetAmmoNew(stack ? stack->Count() : grenadesWithoutStack);
  }
}

void WeaponManager::SetVisibleWeapon(bool isShown) {
  if (_equipWeapon && _equipWeapon->object.IsActive() != isShown) _equipWeapon->object.SetActive(isShown);
}

// --- Trigger and magazine ---

void WeaponManager::Shoot(bool shootState, Vector3 point) {
  const Ref<BaseWeapon> weapon = _equipWeapon;
  if (!weapon) return;
  const bool isMine = _player->isMine();
  // On a copy the point is not used; it gets zero in its place.
  if (shootState) isMine ? weapon->StartShoot(point) : weapon->StartOnlineShoot(Vector3::Zero);
  else if (_thisLife.lastShootState) isMine ? weapon->StopShoot() : weapon->StopOnlineShoot();
  // The exchange returns the former state, so the events mark changes only. From rest, true, true,
  // false starts the weapon twice but raises onStartShoot once and onStopShoot once.
  if (std::exchange(_thisLife.lastShootState, shootState) != shootState) shootState ? onStartShoot() : onStopShoot();
}

// Serves twice: as the listener to onReload it sends the time from the owner, and as the remote
// call it plays the animation on the copies. There a time outside 0.05 to 60 seconds is ignored,
// and so is one that is not a number.
void WeaponManager::Reload(float time) {
  constexpr float shortest = 0.05f, longest = 60;
  if (_player->isMine()) _player->RPC("Reload", To::Others, time);
  else if (time >= shortest && time <= longest) _player->animatorWrapper->Reload(time);
}

// With no weapon the magazine counts as empty, and below as not full.
bool WeaponManager::BulletIsEmpty() const { return !_equipWeapon || _equipWeapon->ammoNew() < 1; }
bool WeaponManager::isFullAmmo() const { return _equipWeapon && _equipWeapon->isFullAmmo(); }

/// The count may come before the weapon.
void WeaponManager::SetAmmo(int count) {
  _toldRounds = count;
  if (const auto rounds = _equipWeapon ? _equipWeapon->object.Find<DisableObjectOnShoot>() : nullptr)
    rounds->SetAmmo(count);
}

// --- Grenades ---

void WeaponManager::RefreshExplosionRadiusBuffOnCurrentGrenade() {
  if (auto* grenade = dynamic_cast<GrenadeWeapon*>(_equipWeapon.Get())) grenade->UseExplosionRadiusBuff();
}

void WeaponManager::SmoothlyChangePointForGrenadeTrajectory(PlayerState playerState) {
  Ref<SceneObject> anchor = _grenadePointForTrajectoryStand;
  if (playerState == PlayerState::Crouch) anchor = _grenadePointForTrajectoryCrouch;
  if (playerState == PlayerState::Liedown) anchor = _grenadePointForTrajectoryLiedown;
  // Two of these routines at once would pull the point towards different anchors.
  _movingGrenadePoint.Stop();
  _movingGrenadePoint = StartRoutine(MoveGrenadePoint(anchor));
}

Routine WeaponManager::MoveGrenadePoint(Ref<SceneObject> anchor) {
  constexpr float near = 0.001f;
  const Ref<SceneObject> point = _grenadePointForTrajectory;
  // Both anchor and point are read anew each frame, so the chase goes on while the body moves. It
  // ends only when the distance and the angle are both small enough.
  while (Distance(point->Position(), anchor->Position()) > near ||
         Angle(point->Rotation(), anchor->Rotation()) > 0.2f) {
    // With a frame of 0.02 seconds and a factor of 10 the share is 0.2: a gap of 1 becomes 0.8,
    // then 0.64. Such steps shrink without quite closing the gap, hence the thresholds above.
    const float share = Clock::FrameTime() * multiForLerpGrenadeTrajectory;
    point->SetPose(Lerp(point->Position(), anchor->Position(), share),
                   Lerp(point->Rotation(), anchor->Rotation(), share));
    co_await NextFrame();
  }
  // Closes the small rest that the loop leaves.
  point->SetPose(anchor->Position(), anchor->Rotation());
}
