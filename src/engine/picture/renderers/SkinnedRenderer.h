#pragma once

#include <optional>

#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

/// Shows a mesh whose vertices hang on bones: each is placed in the space of the one that `Mesh::bones` names.
/// Mesh, materials and bones may be exchanged at any time.
class SkinnedRenderer : public Renderer {
 public:
  Ref<Mesh> mesh;
  std::vector<Ref<SceneObject>> bones;
  Color tint;

  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;

 private:
  void Pose() const;
  void PoseGrowth(const std::vector<Matrix>& places) const;
  void MeasureBones() const;

  mutable Mesh _posed;  // in the world
  mutable int _frame = -1;
  mutable std::vector<std::optional<Bounds>> _boneBounds;  // around what hangs on each, of that mesh in that version
  mutable Ref<Mesh> _measured;
  mutable uint32_t _measuredVersion = 0;
};
