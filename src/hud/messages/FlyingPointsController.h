#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

NAMED_ENUM(PointsType, Non = 0, Cash = 1, Gold = 2, Reputation = 3, Healts = 4, Ammo = 5, Jetpack = 6, Stars = 7);

/// Sends icons from a reward to the counter that receives it.
// STAND-IN: no icons fly
class FlyingPointsController : public Component {
 public:
  static thread_local Ref<FlyingPointsController> instance;

  /// Shows nothing in this release.
  void AddFlyingPointsByAmount(Vector3, PointsType, int, bool) {}

  void Wake() override { instance = this; }
};
