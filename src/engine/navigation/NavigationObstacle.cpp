/*
 * Lists the enabled obstacles and gives each one's shape as an upright hole in the world.
 */
#include "engine/navigation/NavigationObstacle.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"

DESCRIBE(NavigationObstacle, Component) {
  FIELD(center);
  FIELD(size);
  FIELD(isRound);
}

thread_local std::vector<Ref<NavigationObstacle>> NavigationObstacle::_enabled;

void NavigationObstacle::OnDisable() {
  // Refs whose obstacle is gone leave the list too.
  std::erase_if(_enabled, [this](const Ref<NavigationObstacle>& other) { return !other || other.Get() == this; });
}

NavigationHole NavigationObstacle::Hole() const {
  const Vector3 forward = object.Forward();
  return {object.PointToWorld(center), Scaled(size, object.WorldScale()) / 2,
          isRound ? 0 : Degrees(std::atan2(forward.x, forward.z)), isRound};
}
