#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class Mortal;
class TargetMarks;

/// Base of what finds the target of a player's aim: the nearest enemy within an upright band in the middle of the
/// screen.
class TargetDetector : public Component {
 public:
  // Half the band's width in widget units, for targets that near and that far. 0: the whole screen.
  float minAimZoneWidth = 100, maxAimZoneWidth = 300;
  float minDistanceAimZone = 10, maxDistanceAimZone = 300;
  bool fixedMaxZoneWidth = false;         // else it widens to keep the target that it has
  float _factorTimeofGoalCapture = 0.5f;  // longer for one behind a wall

  Ref<Mortal> nearestEnemy;
  bool enemyCatchedForHomingMissle = false;  // it was held long enough

  static void InsertToTargetList(Mortal& target);
  static void RemoveFromTargetList(Mortal& target);
  /// Not who sits in a vehicle, but the vehicle, if an enemy drives it.
  static bool IsFairGame(Mortal& mortal);

  float GetAimZoneWidthForTarget(float distanceToTarget) const;
  Ref<Mortal> GetNearestEnemy(const Ref<Mortal>& lastEnemy, float& distance) const;
  void SetDelayAimValues(const Mortal& nearestTarget) const;

 protected:
  struct Eye {
    Vector3 place;  // the nearest to this is chosen,
    Vector3 view;   // and seen from here
    LayerMask obstacles;
  };
  virtual Eye GetEye() const = 0;
  /// None outside of match scenes.
  virtual Ref<TargetMarks> Marks() const = 0;
  /// In each frame, also without a target.
  virtual void ShowTarget(float distance, bool isNew) = 0;

  /// Unless it watches already.
  void StartWatching();
  void StopWatching() { _watch.Stop(); }

 private:
  Routine Watch();

  static thread_local std::vector<Ref<Mortal>> otherPlayers;
  RoutineHandle _watch;
};
