#pragma once

#include <memory>

#include "engine/core/Component.h"

class ItemBase;
class ItemWeapon;
class PlayerBehavior;

/// When the magazine runs dry in a close fight, the local player draws his pistol instead of reloading; and takes his
/// weapon again when the pistol is empty or the enemy dead.
class ForceChangeWeaponManager : public Component {
 public:
  float _timeWait = 0.5f;  // seconds until the drawn pistol fires

  void Start() override;
  void OnDestroy() override { EndWaitForPistol(); }

 private:
  void FollowPlayer();
  void SetTimeStartShooting();
  void StopShooting();
  bool IsInCloseFight() const;
  void EquipPistol(ItemWeapon& weapon);
  Routine WaitForPistol();
  void EndWaitForPistol();
  void SelectWeapon(const std::shared_ptr<ItemBase>& item);
  void EquipLastWeapon(ItemWeapon& weapon);
  void OnDead(PlayerBehavior& player);
  void Reset();

  int64_t _timeStartShooting = 0;  // in whole seconds of the device; 0 while he does not fire
  Ref<ItemWeapon> _equipPistol;
  std::shared_ptr<ItemBase> _ownWeapon;  // for which it stands in
  Ref<PlayerBehavior> _target;
  RoutineHandle _waitingForPistol, _stoppingFire, _forgettingTarget;
};
