#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

class Animator;
class BaseWeapon;
class MobNavigationController;
class PlayerAnimatorWrapper;
class RigidBody;
class WeaponAnimatorWrapper;

NAMED_ENUM(ScriptHumanState, Dead = 0, StandUp = 1, Shooting = 2, DropDown = 3, MoveTarget = 4, none = 5);

/// The guide of the course. He stands and looks at the player, or walks to a target. His shots are only seen.
class ScriptHuman : public Component {
 public:
  Ref<PlayerAnimatorWrapper> animatorWrapper;  // found when he wakes
  Ref<Animator> tonyAnimator;                  // waves at the trigger "Demo"
  Ref<SceneObject> weaponHolder;               // without it he is never armed
  std::string weaponKey;                       // below "Weapons/"; empty: a heavy pistol
  float timeBetweenShots = 1, reloadTime = 1;
  bool dispersionShot = true;
  float dispersionValue = 0.2f;
  int skinNumber = -1;  // below 0 he keeps what he wears

  ScriptHumanState currentState = ScriptHumanState::Dead;
  Ref<SceneObject> target;
  Ref<SceneObject> weaponObject;
  bool lockAtPlayer = true;  // he stands, turned towards him

  void Wake() override;
  void Update() override;

  void SetState(ScriptHumanState state);
  void SetTarget(SceneObject& newTarget);
  /// He waves at the player, again and again.
  void ToggleCallPlayerAnimation(bool value);
  void SetSkin(int number);

  void ShowWeapon();
  void HideWeapon();
  void MobDead();
  void Shot();
  Vector3 GetPointShoot() const;
  void Stop();

 private:
  void WalkToTarget();
  void FacePlayer();
  Routine CallPlayer();
  Routine LoadSkin(int number);
  Routine LoadWeapon();

  Ref<RigidBody> rig;
  Ref<MobNavigationController> mobNavigationController;
  Ref<WeaponAnimatorWrapper> weaponAnimatorWrapper;
  Ref<BaseWeapon> weaponScript;
  float timeAfterShot = 0;
  RoutineHandle CallPlayerAnimation;
  RoutineHandle _arming;
};
