#pragma once

#include <vector>

#include "content/picture/Portrait.h"
#include "engine/picture/Mesh.h"

/// A mesh as it stands in the world.
struct PlacedMesh {
  const Mesh& mesh;
  std::vector<Matrix> places;  // one, or one for each bone
  Color color;
  const Texture* texture;  // or none
  bool isLit;
};

/// The drawing behind Portrait.h.
void Rasterise(const std::vector<PlacedMesh>& surfaces, const Shot& shot, Texture& picture);
