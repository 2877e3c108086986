/*
 * Stores the plane as four coefficients; the first three are the cross product of two edges.
 */
#include "foundation/animations/ZAVPlane.h"

#include "engine/text/Text.h"

// The points (0,0,0), (1,0,0), (0,1,0) give 0, 0, 1, 0, so (5,5,2) yields 2. Swapping two points
// flips the sign.
ZAVPlane::ZAVPlane(Vector3 p1, Vector3 p2, Vector3 p3)
    : _a(p1.y * (p2.z - p3.z) + p2.y * (p3.z - p1.z) + p3.y * (p1.z - p2.z)),
      _b(p1.z * (p2.x - p3.x) + p2.z * (p3.x - p1.x) + p3.z * (p1.x - p2.x)),
      _c(p1.x * (p2.y - p3.y) + p2.x * (p3.y - p1.y) + p3.x * (p1.y - p2.y)),
      _d(-(p1.x * (p2.y * p3.z - p3.y * p2.z) + p2.x * (p3.y * p1.z - p1.y * p3.z) +
           p3.x * (p1.y * p2.z - p2.y * p1.z))) {}

float ZAVPlane::CalcFormulaResult(Vector3 point) const { return _a * point.x + _b * point.y + _c * point.z + _d; }

std::string ZAVPlane::ToString() const {
  return Fill("{0} * x + {1} * y + {2} * z + {3} = s", {ToText(_a), ToText(_b), ToText(_c), ToText(_d)});
}
