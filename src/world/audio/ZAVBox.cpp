/*
 * Reduces a box to six planes and calls a point inside when none of them gives it a negative
 * result. Both public constructors only supply a way to turn corner factors into world points; the
 * private one asks it for three corners of each face.
 */
#include "world/audio/ZAVBox.h"

#include <algorithm>
#include <functional>

#include "engine/core/Log.h"
#include "engine/maths/Quaternion.h"
#include "engine/physics/Collider.h"
#include "foundation/ZAVExtensions.h"

ZAVBox::ZAVBox(const BoxCollider& boxCollider)
    : ZAVBox([&](float x, float y, float z) { return ZAVExtensions::TransformPoint(boxCollider, x, y, z); }) {}

ZAVBox::ZAVBox(Vector3 center, Vector3 size, const Quaternion& rotation)
    : ZAVBox([&](float x, float y, float z) { return center + rotation * Scaled(size / 2, {x, y, z}); }) {}

ZAVBox::ZAVBox(const std::function<Vector3(float, float, float)>& corner) {
  for (const float side : {1.0f, -1.0f}) {
    // With side 1 these are (1,1,1), (1,1,-1) and (1,-1,1), all on the face x = 1; with -1 they
    // lie on x = -1. Exchanging two of them would turn the plane outward.
    _planes.emplace_back(corner(side, 1, side), corner(side, 1, -side), corner(side, -1, side));
    _planes.emplace_back(corner(side, side, 1), corner(-side, side, 1), corner(side, side, -1));
    _planes.emplace_back(corner(1, side, side), corner(1, -side, side), corner(-1, side, side));
  }
}

bool ZAVBox::InSide(Vector3 point) const {
  return std::ranges::all_of(_planes, [&](const ZAVPlane& plane) { return plane.CalcFormulaResult(point) >= 0; });
}

void ZAVBox::Debug(Vector3 point) const {
  for (const ZAVPlane& plane : _planes) Log::Debug("plane: ", plane.CalcFormulaResult(point));
  Log::Debug("inside: ", InSide(point));
}
