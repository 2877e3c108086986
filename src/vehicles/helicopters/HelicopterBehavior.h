#pragma once

#include "vehicles/EntityBehavior.h"

class HeliController;
class TriggerOnGround;
class Tween;

/// A helicopter. The HeliController on the same object moves it; left in the air by its pilot, it hovers there. It has
/// one seat, since only a full one is flown.
class HelicopterBehavior : public EntityBehavior {
 public:
  Ref<SceneObject> AimObject;  // lies where the gun of an armed one points

  Ref<HeliController> heliContollerScript;  // found when it wakes
  Ref<TriggerOnGround> triggerOnGroundSript;

  void Wake() override;
  void Start() override;
  void OnEnable() override;
  void Enable() override;
  void Disable() override;
  Ref<SceneObject> GetIn(Humanoid& player, int n) override;
  Ref<SceneObject> GetOut(Humanoid& player, bool withAnim) override;
  void reset() override;
  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  void TakeAsWreck() override;
  void LateUpdate() override;

  void StartAnimationPropeler();
  /// The rotors stop, and so does the hovering.
  void StopAnimationPropeler();

  bool setIconMiniMap(bool val) override;
  void UpdateAmo() override;
  /// Always the same, as far as others are concerned: it hurts whom it touches.
  float GetCurrentSpeed() const override;

 private:
  void Abandon();
  void AnimateInAir();
  void AnimatePosition();
  void AnimateRotation();
  void StopAnimation();
  void FallAsWreck();
  void CountDistance();
  void ShowAim();

  Ref<Tween> animationPosition, animationRotation;
  Vector3 lastPosition, lastRotation;  // where it hovers
  Vector3 lastPositionForDistance;     // a frame ago
};
