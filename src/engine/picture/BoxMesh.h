#pragma once

#include "engine/picture/Mesh.h"

/// A mesh of upright boxes that is kept as those boxes, a thirtieth of the size of their triangles.
class BoxMesh : public Mesh {
 public:
  /// Where the faces of a box look, in the order in which AddBox makes them.
  static constexpr Vector3 faces[] = {{0, 0, -1}, {0, 0, 1}, {-1, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, -1, 0}};

  std::vector<Bounds> boxes;
  std::vector<Color> paints;         // one for each
  std::vector<uint8_t> hiddenFaces;  // one for each, or none: a bit for every face that is left out

  void Loaded() override;
};
