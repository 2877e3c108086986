#pragma once

#include <string>

#include "engine/maths/Vector.h"

/// The plane through three points.
class ZAVPlane {
 public:
  ZAVPlane(Vector3 point1, Vector3 point2, Vector3 point3);

  /// 0 on the plane; the sign tells the side. Not a distance: the normal has any length.
  float CalcFormulaResult(Vector3 point) const;
  std::string ToString() const;

 private:
  float _a, _b, _c, _d;
};
