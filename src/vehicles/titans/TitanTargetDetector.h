#pragma once

#include "engine/maths/Quaternion.h"
#include "weapons/aiming/TargetDetector.h"

class TitanBehavior;

/// Finds whom the pilot of a mech aims at, and where its weapons have to fire.
class TitanTargetDetector : public TargetDetector {
 public:
  Ref<TitanBehavior> myTitan;
  float coef = 1;  // beams tremble so much less

  /// On the pilot's device.
  void StartWatchEnemyTitans();
  void StopWatchEnemyTitans();
  /// Where that group fires.
  struct AimPoint {
    Vector3 place;
    bool isLocked = false;  // a homing group fires only then
  };
  AimPoint GetAutoPointForShoot(bool mainWeapon) const;
  /// The pitch of the arms.
  Quaternion GetQuaternionXToTarget() const;

 private:
  bool IsBehindOwnMech(const Mortal& enemy) const;

 protected:
  Eye GetEye() const override;
  Ref<TargetMarks> Marks() const override;
  void ShowTarget(float distance, bool isNew) override;
};
