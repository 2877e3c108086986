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
    Color color;
    float solid = -1e9f;  // the height at which one stands there

    /// Neither the crown of a tree nor hidden by what gets its looks only near the player.
    bool IsGround() const { return height - solid < 0.3f && solid - height < 0.08f; }
  };

  /// Of all that is below `level`, on that ground (x and z).
  GroundView(const SceneObject& level, const Rect& ground);
  const Top& At(Vector2 place) const;

 private:
  /// Calls `raise` with each place below the mesh, the height there and the colour.
  template <typename Raise>
  void ForEachPlace(const Mesh& mesh, const Matrix& toWorld, const Raise& raise);
  template <typename Raise>
  void ForEachPlace(const Vector3 (&corners)[3], const Raise& raise);

  Rect _ground;
  int _width = 0, _height = 0;
  std::vector<Top> _tops;
};
