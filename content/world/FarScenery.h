#pragma once

#include <vector>

#include "engine/maths/Vector.h"

class SceneObject;

/// Flat pictures of houses and plants, which cost next to nothing. The plainest picture has no plants.

/// Wooded islets with some houses, to be seen across the sea: so far from the middle of the level, in these directions.
void AddFarIslets(SceneObject& level, float distance, const std::vector<float>& turns);
/// Undergrowth on level ground, 14 metres wide, for the finest picture.
void AddThicket(SceneObject& place);
