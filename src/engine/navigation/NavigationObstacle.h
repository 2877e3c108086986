#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

/// An upright box or cylinder in the world.
struct NavigationHole {
  Vector3 center, half;
  float turn = 0;  // degrees about the vertical
  bool isRound = false;
};

/// While it is enabled, ways lead around it, wherever it stands when they are asked for.
class NavigationObstacle : public Component {
 public:
  // In the object's own space.
  Vector3 center;
  Vector3 size = Vector3::One;
  bool isRound = false;  // as wide as size.x

  void OnEnable() override { _enabled.push_back(this); }
  void OnDisable() override;

  NavigationHole Hole() const;
  static const std::vector<Ref<NavigationObstacle>>& Enabled() { return _enabled; }

 private:
  static thread_local std::vector<Ref<NavigationObstacle>> _enabled;
};
