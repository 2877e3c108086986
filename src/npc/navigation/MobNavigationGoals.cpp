/*
 * Chooses where a mob walks next and hands the way to the path code. A target is looked for anew
 * about once a second until walking stops; strolling goes by legs cached between way points.
 * GoToNextPoint is called at the end of each way and tries its sources in order: queued legs, a
 * new route, the nearest way point and, where there is no net, the player. cahedWay and
 * nearestMobWalkPoint carry the route from one call to the next.
 */
#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "foundation/GameLayers.h"
#include "foundation/ZAVDebug.h"
#include "npc/navigation/MobNavigationController.h"
#include "npc/street/EnemyAreaBehavior.h"

// --- After somebody ---

void MobNavigationController::GoToTarget(const Ref<SceneObject>& target, float dist) {
  // The old way goes first, even if the object is inactive and no new search is started.
  ClearPath();
  if (object.IsActive()) StartRoutine(UpdatePathToTarget(target, dist));
}

void MobNavigationController::GoToTarget(Vector3 target) {
  ClearPath();
  TakePathTo(target);
}

Routine MobNavigationController::UpdatePathToTarget(Ref<SceneObject> target, float dist) {
  // The wait stands in the loop header, so a `continue` below waits as well. Its random length
  // keeps mobs that started together from all searching in the same frame.
  for (; walking && target; co_await Seconds(Random::Shared().Range(0.8f, 1.2f))) {
    // He aims past the target by dist: from x = 0, with the target at x = 10 and a dist of 2, the
    // goal is x = 12. The place itself is the second choice.
    const Vector3 place = target->Position();
    // In a street, what lies beyond somebody is mostly a house.
    if (TakePathTo(place + (place - object.Position()).Normalized() * dist) || TakePathTo(place)) continue;
    // Only when no corner is left does he look around. Otherwise each failed search would swap the
    // way he is on for another random one.
    if (cornerIndex >= std::ssize(_corners)) TakePathAround(place);
  }
}

/// Whoever stands where no way leads, on a roof or a tower, is looked for from the ground around, best from where he is
/// seen.
void MobNavigationController::TakePathAround(Vector3 place) {
  constexpr int tries = 10;
  constexpr float nearest = 5, farthest = 12;
  Random& random = Random::Shared();
  std::vector<Vector3> spots;
  for (int i = 0; i < tries; ++i) {
    const Quaternion side = Quaternion::Euler(0, random.Range(0.0f, 360.0f), 0);
    // Forward is one long, so the spot lies 5 to 12 away on the level of the place, and the ray
    // then looks for ground beneath it.
    const Vector3 above = place + side * Vector3::Forward * random.Range(nearest, farthest);
    if (const RayHit ground = Physics::CastRay(above, -Vector3::Up, Infinity, navigationMask))
      spots.push_back(ground.point);
  }
  // Spots with a clear line to the place come first. Both ends are raised by one so that the
  // ground itself does not block the line. Order within the two groups is lost, which does no harm
  // since the spots are random.
  std::ranges::partition(spots, [&](Vector3 spot) {
    return !Physics::CastSegment(spot + Vector3::Up, place + Vector3::Up, GameLayers::CameraMask);
  });
  for (const Vector3 spot : spots)
    if (TakePathTo(spot)) return;
}

// --- From way point to way point ---

Ref<MobWayPoint> MobNavigationController::GetNearestPoint() const {
  if (!MobWayPointController::instance) return nullptr;
  const Vector3 here = object.Position();
  // Squared lengths sort just as lengths do: 25 against 36 gives the same answer as 5 against 6,
  // without a root.
  return *std::ranges::min_element(MobWayPointController::instance->points, {}, [&](const Ref<MobWayPoint>& point) {
    return (point->object.Position() - here).SquaredLength();
  });
}

void MobNavigationController::GoToNearestWalkPoint() {
  constexpr int tries = 5;
  ClearPath();
  nearestMobWalkPoint = GetNearestPoint();
  // Each try asks the point for a destination again, so a failed one may be followed by another
  // that can be reached.
  for (int i = 0; i < tries && nearestMobWalkPoint; ++i)
    if (TakePathTo(nearestMobWalkPoint->GetDestanationPoint())) return;
  OnLogicEvent(mobLogicEvent::StartWalk, {});  // the empty way ends at once, and he asks for the next
}

void MobNavigationController::GoToNextPoint() {
  constexpr int stepsOfARoute = 5;
  // Queued legs go before a new route, otherwise the rest of the route would be thrown away at
  // each way point.
  if (SetNextCashedWayPoint()) return;
  if (nearestMobWalkPoint) return SetCashedWayPoints(nearestMobWalkPoint->GetRandomPathFromThisPoint(stepsOfARoute));
  if (MobWayPointController::instance) return GoToNearestWalkPoint();

  const Ref<EnemyAreaBehavior> area = object.Find<EnemyAreaBehavior>();
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!area || !player) return;
  StartMoving(cSpeed);  // each end of a way leads here: one chase at a time
  // With a shooting distance of 10 he heads for a spot 8 beyond the player, which still leaves the
  // player within range when he gets there.
  GoToTarget(player->object, 0.8f * area->aggressiveDistance);
}

bool MobNavigationController::SetNextCashedWayPoint() {
  if (cahedWay.empty()) return false;
  const MobWayPointCahedWays leg = std::move(cahedWay.front());
  cahedWay.erase(cahedWay.begin());
  // Set when the leg begins, not when it ends: once the queue is empty, the next route starts from
  // here.
  nearestMobWalkPoint = leg.endMobWayPoint;
  SetNewPath(leg.corners);
  return true;
}

void MobNavigationController::SetCashedWayPoints(std::vector<MobWayPointCahedWays> legs) {
  cahedWay = std::move(legs);
  // An empty list sets no path.
  if (!cahedWay.empty()) SetNewPath(cahedWay.front().corners);
}

void MobNavigationController::GoToRandomPoint() {
  nearestMobWalkPoint = Random::Shared().Pick(MobWayPointController::instance->points);
  const Vector3 destination = nearestMobWalkPoint->GetDestanationPoint();
  if (TakePathTo(destination)) return;
  ZAVDebug::LogWarning(Join("can't go random point ", nearestMobWalkPoint->object.name, " ", destination.x, " ",
                            destination.y, " ", destination.z));
  GoToAnyAwailablePoint();
}

void MobNavigationController::GoToAnyAwailablePoint() {
  if (!MobWayPointController::instance) return;
  // The first point with a way wins, in list order, with one destination drawn from each.
  for (const Ref<MobWayPoint>& point : MobWayPointController::instance->points) {
    nearestMobWalkPoint = point;
    if (TakePathTo(point->GetDestanationPoint())) return;
  }
  ZAVDebug::LogWarning("can't go to any point");
  OnLogicEvent(mobLogicEvent::StopWalk, {});
}

// --- Within his sector ---

void MobNavigationController::FindAvaiblePoint(int skipped) {
  // The index in skipped is left out; a negative one leaves out none. The first point with a path
  // ends the search, and an empty list goes straight to the event.
  for (int i = 0; i < std::ssize(sectorPoints); ++i)
    if (i != skipped && CalculatePath(sectorPoints[i])) return;
  SendToLogic(mobAssignerEvent::CanNotFindPathToAnyPoint);
}

void MobNavigationController::Warp() {
  if (sectorPoints.empty()) return;
  ZAVDebug::Log("WARP");
  const RayHit ground = Physics::CastRay(Random::Shared().Pick(sectorPoints), -Vector3::Up, 1000);
  if (!ground) return;
  object.SetPosition(ground.point);
  // The old way does not start from the new place, so it is reported as over.
  SendToLogic(mobAssignerEvent::PathIsOver);
}
