#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/text/Enums.h"
#include "modes/zone/SphereInfo.h"

class MapItem;

/// What the zone does: it counts down to its first rest, moves, rests, or has come to its end.
NAMED_ENUM(LogicSphere, PreStart = 0, Start = 1, Pause = 2, Finish = 3);

/// The zone that closes in on a battle royale and hurts who is outside. While it is in a stage, the circle of that
/// stage is the unsafe one, and the next smaller one, one stage lower, the safe one.
// STAND-IN: there is no zone: no stages, no wall and no damage
class KillSphere : public Component {
 public:
  std::vector<SphereInfo> sphereInfoList;         // the largest first, each with its radius for a diameter
  std::vector<Vector3> listPoints;                // where the last circle may lie
  Ref<MapItem> safeSphereIcon, unsafeSphereIcon;  // in the middle of both circles

  // --- Where the local player is, in metres on the map ---
  float currentDistancePlayerToSafezone = 0;    // to the safe circle; negative inside
  float currentDistancePlayerToUnsafeZone = 0;  // to the wall
  float currentDistancePlayerToUnsafeZoneForLastRay = 0;
  float distanceUnsafeToSafeThroughtPlayer = 0;  // between both circles, on his side
  float currentDistanceUnsafeToSafezone = 0;     // what is left of that
  bool playerOutsideSphere = false;

  // --- Its course ---
  float currentTimer = 0;  // seconds left of the present state

  /// The master makes the stages, and tells all.
  void GetSphereSettings();
  void PreStartGame();
  void EndGame();
  int CurrentStage() const;
  LogicSphere ReturnCurrentLogicStage() const;
  /// The safe circle; none before the first and after the last.
  std::optional<SphereInfo> GetCurrentSphere() const;

  // --- Its stages, for those who plan ahead ---
  Vector3 GetSafeSphereCenter(int stage) const;
  float GetSafeSphereRadius(int stage) const;
  float GetSafeSphereRadius() const;
  /// Seconds from the start of the match until the zone rests in that stage.
  float GetTimeUntillWaitTimeStage(int stage) const;
  float GetWaitTimeBeforeStage(int stage) const;

  // --- For those who try the game out ---
  void StateFinish();
  void DisableDamageKillSphere();
};
