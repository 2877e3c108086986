#pragma once

#include <memory>
#include <optional>
#include <string>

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
  /// With the trigger let go.
  void BeginLife();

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
  bool HoldsTrigger() const { return _thisLife.lastShootState; }
  /// From the weapon to the other players, who show it.
  void Reload(float time);
  bool BulletIsEmpty() const;
  bool isFullAmmo() const;

  const Ref<SceneObject>& GrenadePointForTrajectory() const { return _grenadePointForTrajectory; }
  void SmoothlyChangePointForGrenadeTrajectory(PlayerState playerState);
  void RefreshExplosionRadiusBuffOnCurrentGrenade();

  /// From his own device: so many rounds are seen on the weapon.
  void SetAmmo(int count);

  // --- The lunge with a melee weapon (WeaponManagerDash.cpp) ---
  static thread_local Event<> onEndCooldownDash;  // with a target at hand
  Ref<PlayerBehavior> targetForCharge;            // of the next blow

  bool CanAutoRotateByDash() const;
  void EndStrikeFromDash();
  /// He can move again.
  void EndShootAfterDash();
  void ResetApplicationDash();
  void ResetCooldownDash();

  // --- What the crosshair is on (WeaponManagerAutoFire.cpp) ---
  /// Once the cameras stand, and before the trigger is read.
  void AutoFireLogic();

 private:
  void InitWeapon(BaseWeapon& weapon, const std::shared_ptr<ItemBase>& item);
  void InitFromItem(BaseWeapon& weapon, const std::shared_ptr<ItemBase>& item);
  Routine MoveGrenadePoint(Ref<SceneObject> anchor);

  void ListenForDash();
  bool HoldsMelee() const;
  void UpdateMeleeCharge();
  void BeginDash();
  void BeginStrike();
  void StopDash();
  void ReturnControl(float time);
  void TargetMiss();
  void CooldownComplete(const std::string& uId);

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
  RoutineHandle _movingGrenadePoint;
  int _toldRounds = INT32_MAX;  // of a copy

  /// What he measures of his way to one target.
  struct Approach {
    std::optional<Vector3> lastPosition;  // a frame ago
    float speedMovement = 0;
  };
  struct Life {
    bool lastShootState = false;
    bool canUseDash = true;
    bool isOneSoot = false;               // the blow of this dash has begun,
    float currentTimeIsShootingDash = 0;  // so long ago
    Approach approach;
  };
  Life _thisLife;
};
