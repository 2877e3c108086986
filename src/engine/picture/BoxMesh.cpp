#include "engine/picture/BoxMesh.h"

#include <algorithm>

// Not as a Mesh: the triangles are not written.
DESCRIBE(BoxMesh, Asset) {
  FIELD(boxes);
  FIELD(paints);
  FIELD(hiddenFaces);
}

void BoxMesh::Loaded() {
  Clear();
  Mesh whole;
  for (std::size_t i = 0; i < boxes.size(); ++i) {
    whole.Clear();
    whole.AddBox(boxes[i], paints.at(i));
    const int hidden = hiddenFaces.empty() ? 0 : hiddenFaces.at(i);
    for (std::size_t face = 0; face < std::size(faces); ++face) {
      if (hidden >> face & 1) continue;
      const Vector3* corners = &whole.vertices[4 * face];
      AddQuad(corners[0], corners[1], corners[2], corners[3]);
      std::copy_n(&whole.colors[4 * face], 4, colors.end() - 4);
    }
  }
  Mesh::Loaded();
}
