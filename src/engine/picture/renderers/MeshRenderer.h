#pragma once

#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

struct StaticGroup;

/// Shows a mesh at the place of its object, once for each of its materials.
class MeshRenderer : public Renderer {
 public:
  Ref<Mesh> mesh;  // none draws nothing
  Color tint;      // times the colours of mesh and material: boxes of all colours share one material
  /// Neither moves nor changes its looks while it is on. Such meshes are merged with their neighbours.
  bool isStatic = false;

  /// This renderer's alone: copied from the shared one at the first call. It goes when it is replaced or the renderer
  /// dies. Throws where there is no mesh.
  Mesh& OwnMesh();

  ~MeshRenderer() override;
  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;
  bool IsMerged() const override { return _group; }
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class StaticGeometry;
  Ref<Mesh> _ownMesh;
  StaticGroup* _group = nullptr;
};
