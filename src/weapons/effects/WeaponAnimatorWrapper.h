#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"
#include "engine/maths/Quaternion.h"
#include "engine/text/Enums.h"

class AnimationSet;
class Animator;
class BaseWeapon;
class PlayerAnimatorWrapper;

/// How a shot is shown.
NAMED_ENUM(AnimationType, OnlyShoot = 0, OnlyAltShoot = 1, ShootAndAltShoot = 2, RandomShoot = 3, AltShootHold = 4,
           MeeleShoot = 5, KnucklePunch = 6, GrenadeThrow = 7);

/// Turns what a weapon does into movements: its own, and those of the one who holds it.
class WeaponAnimatorWrapper : public Component {
 public:
  AnimationType animationType = AnimationType::OnlyShoot;
  Ref<Animator> _animator;      // none where nothing moves on it
  Ref<Animator> _animatorLeft;  // of the second one of a pair
  Ref<AnimationSet> weaponOverrideControllerFPS;
  // Of the holder, and of his copies.
  Ref<AnimationSet> overrideController, onlineOverrideController;

  bool pullable = false;  // it is drawn before it fires

  void Wake() override;
  void Start() override;
  void OnEnable() override { CalculateAnimationSpeed(_reloadTime, _timeBetweenShots); }
  void OnDisable() override;

  /// Each time somebody takes it up.
  void Init(PlayerAnimatorWrapper& carrier, float reloadTime, float timeBetweenShots, bool isPlayer);
  void Unsubscribe();

  void Shoot();
  void Reload();
  void CancelReload();
  void Empty();
  void ShootHold(bool isHeld);
  void SetChargeMultipler(float pull);
  void SwitchAim(bool isAiming);
  void PlayDemoAnim();
  bool isReloading() const { return IsIn("Reload"); }
  bool isEmpty() const { return IsIn("Empty"); }

  /// Fits its clips to these times.
  void CalculateAnimationSpeed(float reloadTime, float timeBetweenShots);
  void SetReloadSpeed(float speed);
  void SetShootSpeed(float speed);
  void SwitchFPSCameraMode(bool enableFPS);
  void SetAnimatorController(const Ref<AnimationSet>& controller);
  /// The same, once it is shown.
  Routine SetRuntimeAnimatorController(Ref<AnimationSet> controller);

 private:
  struct BonesPosition {
    Ref<SceneObject> bone;
    Vector3 position;
    Quaternion rotation;
  };

  void OnNoAmmo(const Ref<Object>&, const ValueList&) { Empty(); }
  void OnReload(const Ref<Object>&, const ValueList&) { Reload(); }
  void OnShoot(const Ref<Object>&, const ValueList&) { Shoot(); }
  void OnChangeStrength(const Ref<Object>&, const ValueList& args) { SetChargeMultipler(args.at(0).Or(0.0f)); }
  void OnStartShoot(const Ref<Object>&, const ValueList&) { ShootHold(true); }
  void OnStopShoot(const Ref<Object>&, const ValueList&) { ShootHold(false); }

  bool IsIn(std::string_view state) const;
  /// The weapon's trigger; empty where only the holder moves.
  std::string_view BeginShot();
  void KnucklePunch();
  void ShootLeft(std::string_view trigger);
  void ShootRight(std::string_view trigger);
  void TriggerBoth(std::string_view right, std::string_view left);
  void RememberBones(const Ref<Animator>& animator);

  Ref<BaseWeapon> _weaponScript;
  Ref<PlayerAnimatorWrapper> _animatorWrapper;
  Ref<AnimationSet> baseOverrideController;
  float _reloadTime = 0, _timeBetweenShots = 0;
  bool needSeccondAttack = false;          // the left hand is next
  bool needSeccondAnimation = false;       // the other movement is
  std::vector<BonesPosition> bonesWeapon;  // at rest
};
