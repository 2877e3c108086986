#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Vector.h"

/// A way over the ground, straight from corner to corner. Keep one and ask into it again.
struct FoundPath {
  /// The first is where the start meets the walkable surface, and never quite the start itself.
  std::vector<Vector3> corners;
};

/// Finds ways over the scene's NavigationSurface and around its NavigationObstacles. It moves nobody.
class Pathfinder {
 public:
  /// All ground is of this area; a mask without its bit finds nothing.
  static constexpr uint32_t Walkable = 1;

  /// Whether a way leads all the way; without one `path` is empty. Both ends may lie two metres off the surface.
  static bool FindPath(Vector3 from, Vector3 to, uint32_t areas, FoundPath& path);
};
