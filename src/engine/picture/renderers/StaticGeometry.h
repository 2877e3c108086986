#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Shapes.h"

class DrawList;
class Frustum;
class MeshRenderer;

/// Meshes that stand still, merged by material and place: a whole street is a few calls, and costs nothing to gather.
class StaticGeometry {
 public:
  /// Leaves out what cannot be merged: see-through materials, or more than one.
  static void Add(MeshRenderer& renderer);
  static void Remove(MeshRenderer& renderer);
  /// What moved after all is drawn by itself from now on.
  static void ReleaseMoved();
  static void Collect(const Frustum& view, uint32_t layers, DrawList& list);
  /// Boxes in that view that hide much of what lies behind them.
  static std::vector<Bounds> Walls(const Frustum& view, uint32_t layers);
  /// Another number after each change of what stands still.
  static uint32_t Version();
};
