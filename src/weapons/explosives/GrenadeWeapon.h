#pragma once

#include <vector>

#include "weapons/firing/BaseWeapon.h"

class TrajectoryUI;
struct RayHit;

/// A grenade in the hand. Its owner sees the arc that it would fly; the trigger begins a swing, at whose height it
/// leaves along that arc, and he takes up again what he held before.
class GrenadeWeapon : public BaseWeapon {
 public:
  /// One has left the local player's hand.
  static thread_local Event<GrenadeWeapon&> OnUseGenade;

  // The arc leads to a point so far ahead and 10 lower, and rises so high above the straight way there.
  float _strengthOfThrow = 10, _highOfThrow = 10;
  int _pointsCount = 10;
  float _angleToEnableVisualise = 45;  // from steeper ground it bounces off
  float _multiLerpRotation = 20;

  float currentExplosionRadius = 0;

  bool IsThrowingGrenade() const { return _throw.IsRunning(); }
  void UseExplosionRadiusBuff();
  /// One that he still holds may fall to his feet.
  void StopWaitForThrowGrenadeAnimation(bool dropGrenade);
  void DropGrenadeUnderMyself();
  static void SelectLastWeaponWithDelay(float seconds);

  Vector3 Shoot(Vector3 point) override;
  void SimpleShoot(Vector3 muzzle, Vector3 direction, float distance) override;

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;
  void LateUpdate() override;

 private:
  bool IsInMyHand() const { return myPlayer && isMine(); }

  SceneObject& _pointForStartDrawTrajectory() const;
  void DrawThrowTrajectory();
  void HideTrajectory() const;
  /// Answers where it ends, if anywhere.
  RayHit CalculateTrajectory();
  void ShowLanding(const RayHit& landing);

  Routine WaitForThrowGrenadeAnimation();
  void Release();
  Vector3 AimedDirection();
  void Launch(Vector3 muzzle, Vector3 direction, float distance, const std::vector<Vector3>& path, bool withRebound);
  void StartCooldown() const;

  Ref<TrajectoryUI> _grenadeTrajectory;  // of the owner, from its first frame on
  std::vector<Vector3> _listTrajectoryPoints;
  bool _needReboundAfterCollision = false;
  bool _grenadeWasThrown = false;
  float _explosionRadiusDefault = 0, _grenadeColliderRadius = 0;
  RoutineHandle _throw;
};
