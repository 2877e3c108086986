#pragma once

#include "weapons/aiming/TargetDetector.h"

class BaseWeapon;
class PlayerBehavior;

/// Finds what a homing weapon flies to.
class WeaponTargetDetector : public TargetDetector {
 public:
  Ref<BaseWeapon> myWeapon;

  void StartWatchEnemyPlayers();
  void StopWatchEnemyPlayerss();

  void Start() override;
  void OnEnable() override { StartWatchEnemyPlayers(); }
  void OnDisable() override { StopWatchEnemyPlayerss(); }

 protected:
  Eye GetEye() const override;
  Ref<TargetMarks> Marks() const override;
  void ShowTarget(float distance, bool isNew) override;

 private:
  Ref<PlayerBehavior> myPlayer;  // none in the hands of anybody else
};
