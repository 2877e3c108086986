#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Resources.h"
#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"

/// Triangles. Authored by content, or made and changed at run time.
class Mesh : public Asset {
 public:
  std::vector<Vector3> vertices;
  std::vector<Vector3> normals;  // this and what follows: as many as vertices, or none
  std::vector<Vector4> tangents;
  std::vector<Color> colors;
  std::vector<Vector2> uv;
  std::vector<Vector2> uv2;
  std::vector<int32_t> triangles;  // three corners each, clockwise as seen from outside
  Bounds bounds;

  /// After the arrays were written. Throws, and draws nothing any more, where their lengths or indices do not fit.
  void Changed();
  uint32_t Version() const { return _version; }
  void RecalculateBounds();
  void RecalculateNormals();

  /// The cube of size 1 around the origin that most of the world is made of.
  static Mesh& Box();

 private:
  uint32_t _version = 0;
};
