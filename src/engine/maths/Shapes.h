#pragma once

#include "engine/maths/Vector.h"

struct Matrix;

struct Ray {
  Vector3 origin;
  Vector3 direction{0, 0, 1};

  Vector3 At(float distance) const { return origin + direction * distance; }
};

/// An upright box, by its centre and half its size.
struct Bounds {
  Vector3 center;
  Vector3 extents;

  static Bounds FromMinMax(Vector3 min, Vector3 max) { return {(min + max) * 0.5f, (max - min) * 0.5f}; }
  Vector3 Min() const { return center - extents; }
  Vector3 Max() const { return center + extents; }
  Vector3 Size() const { return extents * 2; }
  void Include(Vector3 point) { Include(Bounds{point, {}}); }
  void Include(const Bounds& other) { *this = FromMinMax(Lower(Min(), other.Min()), Upper(Max(), other.Max())); }
  bool Contains(Vector3 point) const { return Intersects({point, {}}); }
  bool Intersects(const Bounds& other) const {
    const Vector3 way = center - other.center, reach = extents + other.extents;
    return std::abs(way.x) <= reach.x && std::abs(way.y) <= reach.y && std::abs(way.z) <= reach.z;
  }
  /// The upright box around the moved one.
  Bounds Transformed(const Matrix& matrix) const;
};

/// On a screen or a picture: from the lower left corner.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  friend bool operator==(const Rect&, const Rect&) = default;
};
