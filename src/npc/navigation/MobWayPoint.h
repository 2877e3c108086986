#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class MobWayPoint;

/// A leg: a way that was found beforehand, from near one way point to near its neighbour.
struct MobWayPointCahedWays {
  std::vector<Vector3> corners;
  Ref<MobWayPoint> endMobWayPoint;
};

/// A knot of the net that street enemies stroll along without having to look for ways.
class MobWayPoint : public Component {
 public:
  float radius = 5;  // destinations lie up to so far toward +x and +z
  std::vector<Ref<MobWayPoint>> nextPoints;
  // Baked with the scene.
  std::vector<MobWayPointCahedWays> wayPoints;
  std::vector<Vector3> cashedPoints;

  virtual Vector3 GetDestanationPoint() const;
  /// This one and so many more. It turns back only in a dead end.
  std::vector<Ref<MobWayPoint>> GetRandomPathFromThisPoint(int steps, Ref<MobWayPoint> lastPoint);
  /// The legs of such a route; fewer where two neighbours have none.
  std::vector<MobWayPointCahedWays> GetRandomPathFromThisPoint(int n);

  /// New destinations. The legs go, since they began at the old ones.
  const std::vector<Vector3>& CashRandomPoints(int n);
  /// A leg from each destination to each of each neighbour, where there is a way.
  void CashWays();
};

/// Knows all way points of the scene.
class MobWayPointController : public Component {
 public:
  /// None where nobody strolls.
  static thread_local Ref<MobWayPointController> instance;

  int randomPointInWalkPoint = 10;
  std::vector<Ref<MobWayPoint>> points;

  void Wake() override { instance = this; }

  /// Fills the caches of all of them, in the next frame.
  void CalkWayPoints();
  /// At once: for whoever bakes the scene.
  void FillCaches();

 private:
  Routine startCalk();
};
