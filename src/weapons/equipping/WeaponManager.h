#pragma once

#include <memory>

#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class BaseWeapon;
class EquipmentWeaponManager;
class ItemBase;
class ItemWeapon;
class ItemWeaponUpgrade;
class Mortal;
class PlayerBehavior;

/// The weapon in the hands of a player's character, and the one way by which a trigger reaches it. For the local player
/// it also tells what the crosshair is on, and fires by itself where he has asked for that.
class WeaponManager : public Component {
 public:
  Ref<EquipmentWeaponManager> equipedManager;
  /// Where a grenade leaves in each stance, and the point that glides between them.
  Ref<SceneObject> _grenadePointForTrajectoryStand, _grenadePointForTrajectoryCrouch, _grenadePointForTrajectoryLiedown;
  Ref<SceneObject> _grenadePointForTrajectory;
  float multiForLerpGrenadeTrajectory = 5;

  Event<const Ref<BaseWeapon>&> onChangeWeapon;
  Event<> onStartShoot, onStopShoot;
  // Of whichever weapon is in the hands.
  Event<const std::shared_ptr<ItemWeaponUpgrade>&> onAddUpgradeCurrentWeapon, onRemoveUpgradeCurrentWeapon;
  Event<ItemWeapon&> onEmptyAmmoCurrentWeapon;

  void Wake() override;
  void Start() override;
  void Update() override;

  const Ref<PlayerBehavior>& Player() const { return _player; }
  /// None with empty hands.
  const Ref<BaseWeapon>& currentWeaponScript() const { return _equipWeapon; }
  /// Prepares nothing and tells nobody.
  void SetCurrentWeaponScript(const Ref<BaseWeapon>& weapon);
  void ChangeWeapon(BaseWeapon& weapon, const std::shared_ptr<ItemBase>& item);
  /// The same weapon anew, from its item.
  void UpdateWeapon();
  void SetVisibleWeapon(bool isShown);

  /// Whether the trigger is held, and at what he aims: in every frame on his own device, on the others at each change.
  void Shoot(bool shootState, Vector3 point);
  /// From the weapon to the other players, who show it.
  void Reload(float time);
  bool BulletIsEmpty() const;
  bool isFullAmmo() const;

  const Ref<SceneObject>& GrenadePointForTrajectory() const { return _grenadePointForTrajectory; }
  void SmoothlyChangePointForGrenadeTrajectory(PlayerState playerState);
  void RefreshExplosionRadiusBuffOnCurrentGrenade();

  // STAND-IN: of the melee dash there is only its target; no events, timers, update or resets
  Ref<PlayerBehavior> targetForCharge;
  void EndStrikeFromDash();

  // --- What the crosshair is on (WeaponManagerAutoFire.cpp) ---
  /// Once the cameras stand, and before the trigger is read.
  void AutoFireLogic();

 private:
  void InitWeapon(BaseWeapon& weapon, const std::shared_ptr<ItemBase>& item);
  void InitFromItem(BaseWeapon& weapon, const std::shared_ptr<ItemBase>& item);
  Routine MoveGrenadePoint(Ref<SceneObject> anchor);

  bool CanAutofire() const;
  Vector3 AimPoint() const;
  Ref<Mortal> MortalUnderCrosshair();
  Ref<Mortal> MortalBeforeMuzzle() const;
  bool FiresByItself() const;
  void FireAndCantReachTargetControll(const Mortal& enemy);
  void StopShooting();
  void SetShootingFlag(bool isShooting);
  void UpdateSupplementAim();

  Ref<PlayerBehavior> _player;
  Ref<BaseWeapon> _equipWeapon;
  Ref<ItemWeapon> _forwardedItem;  // the weapon may have another one by now
  bool _lastShootState = false;
  RoutineHandle _movingGrenadePoint;
};
