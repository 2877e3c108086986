#pragma once

#include "engine/picture/Mesh.h"

/// A mesh of upright boxes that is kept as those boxes, a thirtieth of the size of their triangles.
class BoxMesh : public Mesh {
 public:
  std::vector<Bounds> boxes;
  std::vector<Color> paints;  // one for each

  void Loaded() override;
};
