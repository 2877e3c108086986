#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Collider.h"
#include "npc/navigation/MobNavigationController.h"
#include "npc/street/EnemyBehavior.h"
#include "vehicles/EntityBehavior.h"

Routine MobNavigationController::checkObstacles() {
  while (true) {
    co_await Seconds(0.1);
    const std::optional<mobAssignerEvent> met = LookAhead();
    if (!met) continue;
    SendToLogic(*met);
    if (met == mobAssignerEvent::ObstacleMob || met == mobAssignerEvent::ObstacleWall) co_await Seconds(1);
  }
}

std::optional<mobAssignerEvent> MobNavigationController::LookAhead() {
  constexpr float sight = 3, nearWall = 1;
  obstacleHit =
      Physics::CastRay(object.Position() + Vector3::Up, pointToWalk - object.Position(), sight, navigationMask);
  if (!obstacleHit || obstacleHit.collider->IsTrigger()) return std::nullopt;
  const SceneObject& met = obstacleHit.collider->object;
  if (met.FindAbove<PlayerBehavior>()) return mobAssignerEvent::ObstaclePlayer;
  if (met.FindAbove<EntityBehavior>()) return mobAssignerEvent::ObstacleCar;
  if (met.FindAbove<EnemyBehavior>()) return mobAssignerEvent::ObstacleMob;
  if (obstacleHit.distance < nearWall) return mobAssignerEvent::ObstacleWall;
  return std::nullopt;
}

void MobNavigationController::SendEnableObstacle() {
  if (!walking || !obstacleHit) return;
  // Of two who meet only the first steps aside, or both might choose the same side.
  if (const Ref<NavigationObstacle> own = object.Find<NavigationObstacle>(); own && own->IsEnabled()) return;
  const SceneObject& met = obstacleHit.collider->object;
  if (const Ref<MobNavigationController> other = met.FindAbove<MobNavigationController>()) other->EnableObstacle();
  // The hole of a parked car, or of the player, is not his to close.
  if (const Ref<NavigationObstacle> found = met.FindAbove<NavigationObstacle>(); found && !found->IsEnabled()) {
    obstacle = found;
    obstacle->SetEnabled(true);
  }
  CallLater("ResetObstacle", 0.1f);
}

void MobNavigationController::EnableObstacle() { CallLater("ResetObstacle", 0.5f); }

void MobNavigationController::ResetObstacle() {
  TryGetNewPathForThisPoint();
  if (obstacle) std::exchange(obstacle, nullptr)->SetEnabled(false);
}

void MobNavigationController::TryGetNewPathForThisPoint() {
  // The corners behind it stay: without them he would take this one for his way point, and go straight on from there.
  if (!CalculatePath(pointToWalk)) return;
  std::vector<Vector3> way = _path.corners;
  if (cornerIndex < std::ssize(_corners)) way.insert(way.end(), _corners.begin() + cornerIndex + 1, _corners.end());
  if (!cahedWay.empty() && cahedWay.front().corners == _corners) nearestMobWalkPoint = cahedWay.front().endMobWayPoint;
  ClearPath();
  SetNewPath(way);
}
