/*
 * Builds the triangles of a mesh from its boxes once they are loaded.
 */
#include "engine/picture/BoxMesh.h"

#include <bit>

// Not as a Mesh: the triangles are not written.
DESCRIBE(BoxMesh, Asset) {
  FIELD(boxes);
  FIELD(paints);
  FIELD(hiddenFaces);
}

void BoxMesh::Loaded() {
  Clear();
  std::size_t quads = boxes.size() * std::size(faces);
  // Each set bit saves a face: two boxes with masks 0 and 3 need 12 - 2 = 10 quads, so 40 vertices
  // and 60 indices.
  for (const uint8_t hidden : hiddenFaces) quads -= std::popcount(hidden);
  const auto reserve = [](std::size_t count, auto&... lists) { (lists.reserve(count), ...); };
  reserve(quads * 4, vertices, normals, colors, uv);
  reserve(quads * 6, triangles);
  for (std::size_t i = 0; i < boxes.size(); ++i)
    AddBox(boxes[i], paints.at(i), hiddenFaces.empty() ? 0 : hiddenFaces.at(i));
  Mesh::Loaded();
}
