#pragma once

#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

/// The glow around the Light of its object: as wide as that reaches, in its colour, as dense as it is intense.
class Halo : public Renderer {
 public:
  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;

 private:
  mutable Mesh _square;
};
