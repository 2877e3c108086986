#pragma once

#include "engine/core/SceneObject.h"

class ScriptHuman;
class SectorMobManager;
class TutorialCheckpoint;

/// Where the course is held: a yard to walk in, and behind it a road to drive on. The car waits at the world's origin.
namespace yard {

// Where things happen, in their order.
inline constexpr Vector3 start{0, 0, -44};
inline constexpr Vector3 guide{0, 0, -24};
inline constexpr Vector3 greeting{0, 0, -28.5f};
inline constexpr Vector3 besideCar{-4.5f, 0, -3};
inline constexpr Vector3 route[] = {{0, 0, 26}, {19, 0, 47}, {28, 0, 70}, {28, 0, 94}};

struct Places {
  Ref<SectorMobManager> sector;  // where enemies come from
  Ref<SceneObject> arrows;       // along the road
  Ref<SceneObject> walkBounds, driveBounds;
};
Places Build();

ScriptHuman& AddGuide();
/// Reached by who comes so near to it.
TutorialCheckpoint& AddCheckpoint(SceneObject& parent, Vector3 place, float width);

}  // namespace yard
