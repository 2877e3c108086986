#pragma once

#include <vector>

#include "engine/maths/Shapes.h"

class SceneObject;

struct Meadow {
  Rect ground;                  // x and z
  float share = 0.6f;           // of what is green there
  std::vector<Rect> mown = {};  // none grows there
};

/// Grass that gives way to the player, on all below `level` that has the colour of grass, lies free and is level
/// enough. Call it once in a scene, when the rest is built:
///
///   AddGrass(level, {.ground = {-200, -200, 400, 400}});
void AddGrass(SceneObject& level, const Meadow& meadow);
