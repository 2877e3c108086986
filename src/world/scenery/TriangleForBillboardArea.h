#pragma once

#include <array>

#include "engine/maths/Vector.h"

/// A triangle of a mesh over which billboards are strewn.
// STAND-IN: no BillboardArea fills it
struct TriangleForBillboardArea {
  std::array<Vector3, 3> Vertices;
  float Square = 0;  // its size
  float Weight = 0;  // its share of all, and so its chance to be drawn
};
