#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

class Mortal;
class TitanBehavior;

/// Finds whom the pilot of a mech aims at, and where its weapons have to fire.
// STAND-IN: only the list of targets; none is chosen
class TitanTargetDetector : public Component {
 public:
  // Half the band's width in widget units, for targets that near and that far. 0: the whole screen.
  float minAimZoneWidth = 100, maxAimZoneWidth = 300;
  float minDistanceAimZone = 10, maxDistanceAimZone = 300;
  bool fixedMaxZoneWidth = false;  // else it widens to keep the target that it has

  Ref<TitanBehavior> myTitan;
  Ref<Mortal> nearestEnemy;
  bool enemyCatchedForHomingMissle = false;  // it was held long enough
  float coef = 1;                            // beams tremble so much less

  static void InsertToTargetList(Mortal& target);
  static void RemoveFromTargetList(Mortal& target);

  void StartWatchEnemyTitans();
  void StopWatchEnemyTitans();
  float GetAimZoneWidthForTarget(float distanceToTarget) const;
  /// Where that group fires.
  struct AimPoint {
    Vector3 place;
    bool isLocked = false;  // a homing group fires only then
  };
  AimPoint GetAutoPointForShoot(bool mainWeapon) const;
  /// The pitch of the arms.
  Quaternion GetQuaternionXToTarget() const;

 private:
  static thread_local std::vector<Ref<Mortal>> _targetList;
};
