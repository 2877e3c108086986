#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/text/Enums.h"
#include "modes/zone/SphereInfo.h"

class PlayerBehavior;
class Random;
class MapItem;

/// What the zone does: it counts down to its first rest, moves, rests, or has come to its end.
NAMED_ENUM(LogicSphere, PreStart = 0, Start = 1, Pause = 2, Finish = 3);

/// The zone that closes in on a battle royale and hurts who is outside. While it is in a stage, the circle of that
/// stage is the unsafe one, and the next smaller one, one stage lower, the safe one. The room holds the stages and the
/// moment of the start; where the zone stands, each game reads from the shared clock in every frame.
class KillSphere : public Component {
 public:
  std::vector<SphereInfo> sphereInfoList;  // the largest first, each with its radius for a diameter
  std::vector<Vector3> listPoints;         // where the last circle may lie
  float _radiusBorderSphere = 0;           // of the land that is played on, around the origin
  float _prestartTimer = 10;               // seconds from the start of the match to the first rest
  Ref<SceneObject> _sphereObject;          // the wall, of diameter 1 and switched off

  // --- Where the local player is, in metres on the map ---
  float currentDistancePlayerToSafezone = 0;    // to the safe circle; negative inside
  float currentDistancePlayerToUnsafeZone = 0;  // to the wall
  float currentDistancePlayerToUnsafeZoneForLastRay = 0;
  float distanceUnsafeToSafeThroughtPlayer = 0;  // between both circles, on his side
  float currentDistanceUnsafeToSafezone = 0;     // what is left of that
  bool playerOutsideSphere = false;

  // --- Its course (KillSphere.cpp) ---
  float currentTimer = 0;  // seconds left of the present state

  /// Each game, once all begin.
  void PreStartGame();
  void EndGame();
  int CurrentStage() const { return _stage; }
  LogicSphere ReturnCurrentLogicStage() const { return _state; }
  /// Where it is so long after the start of the match.
  void ConvertSecondsToState(double seconds);
  /// The nearest place to run to; none for who has no need.
  std::optional<Vector3> WhereToRun() const;
  /// From the first rest on.
  bool IsShown() const { return _start && _state != LogicSphere::PreStart; }
  /// As the wall stands now.
  Vector3 Middle() const;
  float Radius() const;

  // --- Its stages, for those who plan ahead (KillSphereStages.cpp) ---
  /// The master lays them out and tells all, unless the room has them.
  void GetSphereSettings();
  /// False while the room has none.
  bool TakeStages();
  /// The safe circle; none before the first and after the last.
  std::optional<SphereInfo> GetCurrentSphere() const;
  Vector3 GetSafeSphereCenter(int stage) const;
  Vector3 GetSafeSphereCenter() const { return GetSafeSphereCenter(_stage); }
  float GetSafeSphereRadius(int stage) const;
  float GetSafeSphereRadius() const;
  Vector3 GetUnSafeSphereCenter(int stage) const;
  float GetUnSafeSphereRadius(int stage) const;
  /// Seconds from the start of the match until the zone rests in that stage.
  float GetTimeUntillWaitTimeStage(int stage) const;
  float GetWaitTimeBeforeStage(int stage) const;

  // --- For those who try the game out ---
  void StateFinish();
  void DisableDamageKillSphere() { _isHarmless = true; }

  void Wake() override;
  void Update() override;

 private:
  std::vector<SphereInfo> GenerateSpheres() const;
  Vector3 GetRandomPointInCirclesIntersection(Random& random, Vector3 lastCenter, float lastRadius, float radius) const;
  bool AreOnTheLand(const std::vector<SphereInfo>& stages) const;

  Routine Begin();
  void ShowWall();
  void MeasurePlayer(const PlayerBehavior& player);
  Routine WatchPlayer();
  void Warn() const;
  void ShowWayOnMaps();
  void ZoomMinimap() const;

  std::vector<SphereInfo> _listPointsSphere;  // the smallest first
  int _stage = 0;
  LogicSphere _state = LogicSphere::Finish;
  std::optional<double> _start;  // of the match, once the stages are there
  bool _isHarmless = false;
  Vector3 _nearestSafe, _nearestUnsafe;  // places on both circles
  Ref<MapItem> _nearestEdge;             // the way out, on the maps
  RoutineHandle _begin, _coroutineWatchPlayer;
};
