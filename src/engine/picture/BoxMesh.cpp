#include "engine/picture/BoxMesh.h"

// Not as a Mesh: the triangles are not written.
DESCRIBE(BoxMesh, Asset) {
  FIELD(boxes);
  FIELD(paints);
}

void BoxMesh::Loaded() {
  Clear();
  for (std::size_t i = 0; i < boxes.size(); ++i) AddBox(boxes[i], paints.at(i));
  Changed();
}
