/*
 * Watches the local player's fire and aim, and swaps the selected item of his inventory. An empty
 * magazine is reported to both EquipPistol and EquipLastWeapon: the first answers for a gun in a
 * close fight, the second for the pistol that the first has drawn. While _equipPistol is set the
 * swap is in force; _ownWeapon is what to go back to, and the death of _target also ends it. The
 * player's own death clears everything.
 */
#include "weapons/equipping/ForceChangeWeaponManager.h"

#include "backend/ZAVServer.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "hud/Showing.h"
#include "inventory/carrying/InventoryController.h"
#include "net/connection/NetworkSession.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(ForceChangeWeaponManager, Component) {}

void ForceChangeWeaponManager::Start() {
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;
  inventory->onSelectWeapon.Add(this, &ForceChangeWeaponManager::SelectWeapon);
  PlayerBehavior::OnDead.Add(this, &ForceChangeWeaponManager::OnDead);
  NetworkSession::OnCreateMyPlayer.Add(this, &ForceChangeWeaponManager::FollowPlayer);
  // If the player was there before this Start, the event has already passed.
  if (PlayerBehavior::MyPlayer()) FollowPlayer();
}

/// He comes anew after a lost connection.
void ForceChangeWeaponManager::FollowPlayer() {
  WeaponManager& hands = *PlayerBehavior::MyPlayer()->weaponManager;
  hands.onEmptyAmmoCurrentWeapon.Add(this, &ForceChangeWeaponManager::EquipPistol);
  // For the gun that ran dry this does nothing, even right after EquipPistol, because the item
  // reported is not the pistol.
  hands.onEmptyAmmoCurrentWeapon.Add(this, &ForceChangeWeaponManager::EquipLastWeapon);
  hands.onStartShoot.Add(this, &ForceChangeWeaponManager::SetTimeStartShooting);
  hands.onStopShoot.Add(this, &ForceChangeWeaponManager::StopShooting);
}

// --- How long he has fired; short pauses do not count ---

void ForceChangeWeaponManager::SetTimeStartShooting() {
  // Firing again within half a second cancels the reset and keeps the first time: shots at 100, a
  // pause of 0.3 seconds and more shots still count from 100.
  _stoppingFire.Stop();
  if (_timeStartShooting == 0) _timeStartShooting = ZAVServer::GetLocalUnixTime();
  if (_target && _target == PlayerTargetDetector::targetInfo.target) _forgettingTarget.Stop();
}

void ForceChangeWeaponManager::StopShooting() {
  // A delay that already runs is not begun anew, so repeated stops do not stretch it. The target
  // is remembered longer, for 3 seconds.
  if (!_stoppingFire.IsRunning()) _stoppingFire = Later(this, 0.5f, [this] { _timeStartShooting = 0; });
  if (_target && !_forgettingTarget.IsRunning()) _forgettingTarget = Later(this, 3, [this] { _target = nullptr; });
}

bool ForceChangeWeaponManager::IsInCloseFight() const {
  constexpr int TIME_FOR_FORCE_EQUIP = 1;
  constexpr float DISTANCE_FOR_FORCE_EQUIP = 15;
  const auto& aimedAt = PlayerTargetDetector::targetInfo;
  // Times are whole seconds, so a difference of 1 may stand for anything from just above 0 to just
  // under 2 seconds of fire.
  return aimedAt.target && !aimedAt.target->isDead() && aimedAt.targetDistance <= DISTANCE_FOR_FORCE_EQUIP &&
         _timeStartShooting != 0 &&
         std::abs(ZAVServer::GetLocalUnixTime() - _timeStartShooting) >= TIME_FOR_FORCE_EQUIP;
}

// --- To the pistol ---

void ForceChangeWeaponManager::EquipPistol(ItemWeapon& weapon) {
  if (!IsInCloseFight() || weapon.Type == ItemType::pistol || weapon.Type == ItemType::melee) return;
  PlayerInventory& inventory = *InventoryController::Inventory();
  const auto pistol = ItemAs<ItemWeapon>(inventory.GetItemByType(ItemType::pistol));
  if (!pistol || pistol->CurrAmmo() < 1) return;
  // Must be set before the selection: SelectWeapon tells this pistol from a choice of the player's
  // by comparing with it.
  _equipPistol = pistol.get();
  _ownWeapon = inventory.SelectedWeapon();
  _target = PlayerTargetDetector::targetInfo.target;
  inventory.SetSelectedWeapon(pistol);
  EndWaitForPistol();
  if (_timeWait > 0) _waitingForPistol = StartRoutine(WaitForPistol());
}

Routine ForceChangeWeaponManager::WaitForPistol() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  player->isForceChangeWeapon = true;
  // The selection takes some frames to reach the hand, so this waits until the weapon there
  // carries this very item.
  while (player && (!player->Weapon() || player->Weapon()->ItemWeapon().get() != _equipPistol.Get()))
    co_await NextFrame();
  if (!player) co_return;
  const Ref<BaseWeapon> pistol = player->Weapon();
  // From here EndWaitForPistol finds the flag cleared and no longer stops this routine, which must
  // live on to enable the pistol again.
  player->isForceChangeWeapon = false;
  pistol->SetEnabled(false);
  co_await Seconds(_timeWait);
  if (pistol) pistol->SetEnabled(true);
}

/// Something else is to come into his hands, or nothing.
void ForceChangeWeaponManager::EndWaitForPistol() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player && std::exchange(player->isForceChangeWeapon, false)) _waitingForPistol.Stop();
}

/// After a grenade, or out of the water, he has the pistol again, and has not chosen it either.
void ForceChangeWeaponManager::SelectWeapon(const ItemPtr& item) {
  if (item.get() == _equipPistol.Get()) return;
  EndWaitForPistol();
  if (ItemAs<ItemWeapon>(item)) _equipPistol = nullptr;
}

// --- And back ---

void ForceChangeWeaponManager::EquipLastWeapon(ItemWeapon& weapon) {
  PlayerInventory& inventory = *InventoryController::Inventory();
  // A pistol he chose himself, or one no longer selected, is not exchanged.
  if (&weapon != _equipPistol.Get() || inventory.SelectedWeapon().get() != &weapon) return;
  // Steers SelectLastWeapon to the gun he had. If that is gone from the inventory, its own last
  // choice stands.
  if (inventory.GetCountItem(_ownWeapon) > 0) inventory.lastSelectedWeapon = _ownWeapon;
  inventory.SelectLastWeapon();
}

void ForceChangeWeaponManager::OnDead(PlayerBehavior& player) {
  const bool isMe = &player == PlayerBehavior::MyPlayer().Get();
  if (_equipPistol && (isMe || &player == _target.Get())) EquipLastWeapon(*_equipPistol);
  // Comes last, since EquipLastWeapon still needs _equipPistol and _ownWeapon.
  if (isMe) Reset();
}

void ForceChangeWeaponManager::Reset() {
  EndWaitForPistol();
  _equipPistol = nullptr;
  _ownWeapon = nullptr;
  _target = nullptr;
  _timeStartShooting = 0;
  _stoppingFire.Stop();
  _forgettingTarget.Stop();
}
