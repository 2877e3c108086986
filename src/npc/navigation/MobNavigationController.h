#pragma once

#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/navigation/Pathfinder.h"
#include "engine/physics/Physics.h"
#include "npc/logic/LogicController.h"
#include "npc/navigation/MobWayPoint.h"

class Humanoid;
class NavigationObstacle;

/// The legs of an enemy: carries him from corner to corner, keeps him on the ground, and tells his mind when he has
/// arrived, is stuck or has something in his way. A character that is no EnemyBehavior is moved alike, and tells
/// nobody.
class MobNavigationController : public Component, public ILogicAssigner {
 public:
  float rotSpeed = 1;
  float walkSpeed = 1.5f, runSpeed = 3.5f;
  LayerMask navigationMask = Pathfinder::Walkable;  // the areas of ways, and the layers of ground and obstacles
  Ref<SceneObject> rotationTarget;                  // is faced while he stands

  std::vector<Vector3> sectorPoints;  // to warp to
  bool walking = false;
  float cSpeed = 0;
  std::string lastLogicMessage;
  Ref<MobWayPoint> nearestMobWalkPoint;  // where the leg ends that he is on

  void Wake() override;
  void OnEnable() override { _onTheirFeet.push_back(this); }
  void OnDisable() override { std::erase(_onTheirFeet, Ref(this)); }
  void Update() override;
  void OnLogicEvent(mobLogicEvent name, const ValueList& args) override;
  void SendToLogic(mobAssignerEvent name);

  // --- Going and stopping (MobNavigationController.cpp) ---
  /// Ends a chase, so it comes before GoToTarget.
  void StartMoving(float speed);
  void DisableNavigation();
  void PlaceMob(Vector3 position, const Quaternion& rotation);
  void InvokeImStuck();

  const std::vector<Vector3>& corners() const { return _corners; }
  bool CalculatePath(Vector3 target);
  /// The way that he is on already only moves him on to its next corner.
  void SetNewPath(const std::vector<Vector3>& newCorners);
  void SetNewPoint(Vector3 point);
  /// False behind the last one.
  bool SetNextCorner();
  void ClearPath();

  // --- Where to (MobNavigationGoals.cpp) ---
  /// He runs at it for as long as he moves, aiming so far beyond it.
  void GoToTarget(const Ref<SceneObject>& target, float dist);
  void GoToTarget(Vector3 target);
  Ref<MobWayPoint> GetNearestPoint() const;
  void GoToNearestWalkPoint();
  void GoToNextPoint();
  void GoToRandomPoint();
  void GoToAnyAwailablePoint();
  /// Reports if no sector point but that one can be reached.
  void FindAvaiblePoint(int skipped);
  void Warp();
  bool SetNextCashedWayPoint();
  void SetCashedWayPoints(std::vector<MobWayPointCahedWays> legs);

  // --- What is in the way (MobNavigationObstacles.cpp) ---
  /// For a moment what he has met cuts its hole, and he finds a way around it.
  void SendEnableObstacle();
  void EnableObstacle();
  void ResetObstacle();
  void TryGetNewPathForThisPoint();

 private:
  void Walk();
  std::optional<float> GroundBelow(Vector3 place) const;
  void KeepElbowRoom();
  /// On his way to the same corner.
  void StepTo(Vector3 place);
  std::optional<Vector3> AwayFromOthers() const;
  void TurnToward(Vector3 point);
  bool TakePathTo(Vector3 target);
  Routine UpdatePathToTarget(Ref<SceneObject> target, float dist);
  void TakePathAround(Vector3 place);
  Routine checkObstacles();
  std::optional<mobAssignerEvent> LookAhead();

  static thread_local std::vector<Ref<MobNavigationController>> _onTheirFeet;

  Ref<Humanoid> humanoid;
  FoundPath _path;
  std::vector<Vector3> _corners;
  std::vector<MobWayPointCahedWays> cahedWay;  // legs that are still to come
  int cornerIndex = 0;
  Vector3 pointToWalk;
  float path = 1;  // metres to it
  bool _isStalling = false;
  RayHit obstacleHit;
  Ref<NavigationObstacle> obstacle;  // that he has switched on
};
