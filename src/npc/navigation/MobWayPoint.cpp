/*
 * Keeps a net of way points and the paths between them, so that strolling needs no path search.
 * CashRandomPoints scatters destinations around a point, and CashWays then joins them to those of
 * each neighbour as legs. Routes are random walks over nextPoints, turned into legs by drawing one
 * cached path for each step. Destinations must be filled for all points before any legs are made.
 */
#include "npc/navigation/MobWayPoint.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/navigation/Pathfinder.h"
#include "engine/physics/Physics.h"

DESCRIBE_RECORD(MobWayPointCahedWays) {
  FIELD(corners);
  FIELD(endMobWayPoint);
}

DESCRIBE(MobWayPoint, Component) {
  FIELD(radius);
  FIELD(nextPoints).Required();
  FIELD(wayPoints);
  FIELD(cashedPoints).Required();
}

DESCRIBE(MobWayPointController, Component) {
  FIELD(randomPointInWalkPoint);
  FIELD(points).Required();
  OPERATION(CalkWayPoints);
}

thread_local Ref<MobWayPointController> MobWayPointController::instance;

// --- Routes ---

Vector3 MobWayPoint::GetDestanationPoint() const { return Random::Shared().Pick(cashedPoints); }

// For A, B and C in a row, three steps from A give A, B, C, B: at C nothing is left but the point
// he came from. A start without neighbours and without a lastPoint ends the route at once.
std::vector<Ref<MobWayPoint>> MobWayPoint::GetRandomPathFromThisPoint(int steps, Ref<MobWayPoint> lastPoint) {
  std::vector<Ref<MobWayPoint>> route{this};
  for (; steps > 0; --steps) {
    std::vector<Ref<MobWayPoint>> onward = route.back()->nextPoints;
    std::erase(onward, lastPoint);
    const Ref<MobWayPoint> next = onward.empty() ? lastPoint : Random::Shared().Pick(onward);
    if (!next) break;
    lastPoint = route.back();
    route.push_back(next);
  }
  return route;
}

std::vector<MobWayPointCahedWays> MobWayPoint::GetRandomPathFromThisPoint(int n) {
  const std::vector<Ref<MobWayPoint>> route = GetRandomPathFromThisPoint(n, nullptr);
  std::vector<MobWayPointCahedWays> legs;
  for (std::size_t i = 1; i < route.size(); ++i) {
    // Many legs may lead to the same neighbour, one for each pair of destinations. Pointers spare
    // copying the corners of those not drawn.
    std::vector<const MobWayPointCahedWays*> fitting;
    for (const MobWayPointCahedWays& leg : route[i - 1]->wayPoints)
      if (leg.endMobWayPoint == route[i]) fitting.push_back(&leg);
    if (!fitting.empty()) legs.push_back(*Random::Shared().Pick(fitting));
  }
  return legs;
}

// --- The caches ---

const std::vector<Vector3>& MobWayPoint::CashRandomPoints(int n) {
  cashedPoints.clear();
  wayPoints.clear();
  FoundPath path;
  Random& random = Random::Shared();
  for (int i = 0; i < n; ++i) {
    const Vector3 drawn = object.Position() + Vector3{random.Range(0.0f, radius), 0, random.Range(0.0f, radius)};
    const RayHit ground = Physics::CastRay(drawn + Vector3::Up * 3, -Vector3::Up, 1000);
    const bool isReached = ground && Pathfinder::FindPath(ground.point, object.Position(), Pathfinder::Walkable, path);
    // A draw that cannot be reached is kept as it was drawn, so the list gets n entries either
    // way.
    cashedPoints.push_back(isReached ? ground.point : drawn);
  }
  return cashedPoints;
}

void MobWayPoint::CashWays() {
  // Every pair is searched: with 10 destinations at each point and 3 neighbours that is 300
  // searches.
  wayPoints.clear();
  FoundPath path;
  for (const Ref<MobWayPoint>& neighbour : nextPoints)
    for (const Vector3 from : cashedPoints)
      for (const Vector3 to : neighbour->cashedPoints)
        if (Pathfinder::FindPath(from, to, Pathfinder::Walkable, path)) wayPoints.push_back({path.corners, neighbour});
}

void MobWayPointController::CalkWayPoints() {
  // A second request before the next frame replaces the first instead of filling the caches twice.
  StopAllRoutines();
  StartRoutine(startCalk());
}

Routine MobWayPointController::startCalk() {
  co_await NextFrame();
  FillCaches();
  Log::Info("PATH CASHED");
}

void MobWayPointController::FillCaches() {
  // Two passes, since CashWays reads the destinations of the neighbours too.
  for (const Ref<MobWayPoint>& point : points) point->CashRandomPoints(randomPointInWalkPoint);
  for (const Ref<MobWayPoint>& point : points) point->CashWays();
}
