#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class BaseWeapon;
class Mortal;
class PlayerBehavior;

/// Finds what a homing weapon flies to: the nearest enemy within an upright band in the middle of the screen.
class WeaponTargetDetector : public Component {
 public:
  Ref<BaseWeapon> myWeapon;
  // Half the band's width in widget units, for targets that near and that far. 0: the whole screen.
  float minAimZoneWidth = 100, maxAimZoneWidth = 300;
  float minDistanceAimZone = 10, maxDistanceAimZone = 300;
  bool fixedMaxZoneWidth = false;         // else it widens to keep the target that it has
  float _factorTimeofGoalCapture = 0.5f;  // longer for one behind a wall

  Ref<Mortal> nearestEnemy;
  bool enemyCatchedForHomingMissle = false;

  static void InsertToTargetList(Mortal& target);
  static void RemoveFromTargetList(Mortal& target);
  /// Not who sits in a vehicle, but the vehicle, if an enemy drives it.
  static bool IsFairGame(Mortal& mortal);

  void StartWatchEnemyPlayers();
  void StopWatchEnemyPlayerss();
  float GetAimZoneWidthForTarget(float distanceToTarget) const;
  Ref<Mortal> GetNearestEnemy(const Ref<Mortal>& lastEnemy, float& distance) const;
  void SetDelayAimValues(const Mortal& nearestTarget) const;

  void Start() override;
  void OnEnable() override { StartWatchEnemyPlayers(); }
  void OnDisable() override { StopWatchEnemyPlayerss(); }

 private:
  Routine Watch();

  static thread_local std::vector<Ref<Mortal>> otherPlayers;
  Ref<PlayerBehavior> myPlayer;  // none in the hands of anybody else
  RoutineHandle _watch;
};
