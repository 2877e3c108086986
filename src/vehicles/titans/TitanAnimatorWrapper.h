#pragma once

#include <string_view>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class AnimationSet;
class Animator;
class SkinnedRenderer;
class TitanBehavior;
class TitanTransformNet;
enum class PlayerDeadAnimation : int;

/// The way from game code to how one half of a mech looks while it moves. It measures what the half really did, and
/// speaks to its animator in the names that characters use.
class TitanAnimatorWrapper : public Component {
 public:
  Ref<Animator> _animator;
  Ref<SkinnedRenderer> skinnedMesh;  // its movement counts while this is in view
  Ref<TitanTransformNet> lerpScript;
  bool inParent = false;  // it moves against its parent, not the world

  bool DeadAnimIsPlayed = false;  // until the respawn
  bool isShooting = false;        // the trigger is held
  Event<bool> eventHoldShoot, eventAimMode;

  void Start() override;
  void LateUpdate() override;
  /// Begins to measure anew.
  void StartCheck();

  // --- Parameters ---
  void SetBool(std::string_view name, bool value);
  bool GetBool(std::string_view name) const;
  void SetBoolAnim(std::string_view name, bool value) { SetBool(name, value); }
  void SetFloatAnim(std::string_view name, float value);
  void SetTrigger(std::string_view name);
  void ResetTrigger(std::string_view name);
  void SetTriggerAnim(std::string_view name) { SetTrigger(name); }
  void ResetTriggerAnim(std::string_view name) { ResetTrigger(name); }

  // --- Moving about ---
  void SetIsGrounded(bool value) { SetBool("IsGrounded", value); }
  bool isGrounded() const { return _isGrounded; }
  void SetInWater(bool value);
  bool inWater() const { return _inWater; }
  void Idle(bool value) { SetBool("IsIdle", value); }
  /// It did something: its rest is at least five seconds away.
  void RefreshTransitionState();
  void Move(float straight, float side, float vertical);
  void Jump() { Act("Jump"); }
  void SwitchLadder(bool value);
  void SwitchRoll(bool value) { SetBool("RollHeight", value); }
  void DropDown() { Fall("DropDown"); }
  void DropDownMajor() { Fall("DropDownMajor"); }
  void StandUp();
  /// The layer of the arms. Without `force` not in water.
  void SwitchUpperLayer(bool value, bool force = false);

  // --- Weapons ---
  void SetWeapon(const Ref<AnimationSet>& controller, float reloadTime, float timeBetweenShots, bool pullable);
  void SetAnimatorController(const Ref<AnimationSet>& controller);
  void CalculateAnimationSpeed(float reloadTime, float timeBetweenShots);
  void ShootRight();
  void ShootRightAlt() { Act("WeaponShootRAlt"); }
  void ShootLeft() { Act("WeaponShootL"); }
  void ShootLeftAlt() { Act("WeaponShootLAlt"); }
  void DeactivateShootTriggers();
  void HoldShoot(bool value);
  bool isShootHold() const { return GetBool("WeaponShootHold"); }
  void Reload();
  void CancelReload() { SetTrigger("CancelWeaponReload"); }
  void Empty() { Act("WeaponEmpty"); }
  void Holster() { SetTrigger("WeaponHolster"); }
  void PlayDemoAnim() { SetTrigger("WeaponDemo"); }
  void SetWeaponPullable(bool value) { SetBool("WeaponIsPullable", value); }
  void SetWeaponPull(float value) { SetFloatAnim("WeaponPull", value); }
  void SwitchAim(bool value);

  // --- Vehicles ---
  void GetInCar(bool left);
  void GetOutCar(bool left);
  void PrepareToSit() { SetTrigger("MotoLift"); }

  // --- Life and death ---
  void Dead();
  void Dead(PlayerDeadAnimation dead);
  void Respawn();

 private:
  Ref<TitanBehavior> Titan() const;
  Vector3 Place() const;
  void ResetTriggers(std::initializer_list<std::string_view> names);
  void Act(std::string_view trigger);
  void Fall(std::string_view trigger);
  void ShowDeath(float type);
  void SwitchUpperLayerOnLater();

  Routine CheckAnimation();
  Routine OnUpperBody();
  void ShowMovement(Vector3 way);
  void ShowWhetherItMoves();
  void ShowLanding();
  float WayLeftToTurn() const;
  void CountDownToIdle();

  bool _inWater = false;
  bool _isGrounded = true;
  bool isMoving = false, isIdle = false;  // as the animator was told
  float curTransitionTime = 0;            // until it rests
  // Smoothed, by the full speed.
  float currentVelocuty = 0, prevVel = 0;
  float forwardSpeed = 0, sideSpeed = 0, verticalSpeed = 0;
  float rotationSpeedLerp = 0;
  RoutineHandle _upperBody;
};
