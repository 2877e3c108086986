#pragma once

#include "engine/core/Component.h"
#include "inventory/pickup/ItemPickUpManager.h"
#include "match/deathmatch/DeathMatchGrenadeCooldown.h"

class BaseWeapon;

/// Owns the local player's inventory for a match, and turns what happens in it into effects on his character: the
/// weapon in his hands, its attachments and rounds, what he wears and how it protects him.
class InventoryController : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<InventoryController> instance;
  /// None too in game types without one.
  static Ref<::PlayerInventory> Inventory();

  Ref<::PlayerInventory> PlayerInventory;
  std::unique_ptr<ItemPickUpManagerBase> PickUpManager;
  DeathMatchGrenadeCooldown grenadeCooldown;

  void Wake() override;
  void Start() override;
  void LateUpdate() override;
  void OnDestroy() override;

  // --- In his hands (InventoryControllerWeapon.cpp) ---
  /// None: his bare hands. False where nothing changes. Who swims or is down takes it once he can hold it.
  bool EquipWeapon(const ItemPtr& item);
  bool EquipCurrentWeapon();
  /// The one in his hands has run dry.
  void PickNextWeaponWithAmmo();
  bool ChangeCurrentWeaponShootingType(const ItemPtr& item);
  /// None without a character, and with empty hands.
  static Ref<BaseWeapon> WeaponInHands();
  /// Unless its magazine is full.
  static void ReloadWeaponInHands();

  void UpdateWaerableReduceProcent(const ItemPtr& item);

 private:
  void Subscription();
  void MyPlayerCreated();
  void SetPlayerInventoryToPalyer();

  static bool CanHoldWeapon();
  void OnSelectWeapon(const ItemPtr& item) { EquipWeapon(item); }
  void EquipUpgradeOnWeapon(const ItemPtr& item);
  void AddWeaponUpgrade(ItemWeapon& item, const ItemWeapon::UpgradePtr& upgrade);
  void RemoveWeaponUpgrade(ItemWeapon& item, const ItemWeapon::UpgradePtr& upgrade);
  void LeaveWeaponAmmo(const ItemPtr& item);
  void Unload(ItemWeapon& item, int rounds);
  void UpdateCurrentWeaponAmmo(const ItemPtr& item);
  void StopWeaponReloading(const ItemPtr& item);
  void ClickMeleeItem(const ItemPtr& item, const ClickParams&);

  void EquipBackBag(const ItemPtr& item);
  void TakeOffBackBag(const ItemPtr&);
  void DropWhatHasNoCell();
  void WearableGraphicShow(const ItemPtr& item);
  void WearableGraphicHide(const ItemPtr& item);
  void PickUpItem(const ItemPtr& item, const ClickParams&);
  void FindChestWithItem(const ItemPtr& item);
  void ClickBonuseItem(const ItemPtr& item, const ClickParams&);
  void CancelBuffByEqupConsumable(const ItemPtr& item);
  void SwitchInterface(bool isOpen);
  void StopPlayerMoving(bool needToStop);

  std::unique_ptr<::PlayerInventory> _playerInventory;
  bool _isChoicePending = false;
};
