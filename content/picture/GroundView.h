#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Shapes.h"

class Mesh;
class SceneObject;

/// What lies on top at each place of a level, for whoever strews things over it while it is built.
class GroundView {
 public:
  struct Top {
    float height = -1e9f;
    Color color;  // black where something solid stands that is not shown yet
  };

  /// Of all meshes and solid boxes below `level`, on that ground (x and z).
  GroundView(const SceneObject& level, const Rect& ground);
  const Top& At(Vector2 place) const;

 private:
  /// Higher by so much at least than what was there.
  void Add(const Mesh& mesh, const Matrix& toWorld, const Color& paint, float margin);
  void AddTriangle(const Vector3 (&corners)[3], const Color& color, float margin);

  Rect _ground;
  int _width = 0, _height = 0;
  std::vector<Top> _tops;
};
