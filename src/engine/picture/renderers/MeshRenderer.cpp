/*
 * Draws a mesh with each of its materials at the object's place, and signs static renderers on and
 * off with StaticGeometry as they are switched.
 */
#include "engine/picture/renderers/MeshRenderer.h"

#include "engine/picture/renderers/StaticGeometry.h"

DESCRIBE(MeshRenderer, Renderer) {
  FIELD(mesh);
  FIELD(tint);
  FIELD(isStatic);
}

MeshRenderer::~MeshRenderer() = default;

void MeshRenderer::OnEnable() {
  if (isStatic) StaticGeometry::Add(*this);
  Renderer::OnEnable();
}

void MeshRenderer::OnDisable() {
  // Goes by the group and not by isStatic, which may have been changed since it was enabled.
  if (_group) StaticGeometry::Remove(*this);
  Renderer::OnDisable();
}

Mesh& MeshRenderer::OwnMesh() {
  // A mesh assigned since the last copy is copied in turn; otherwise the same copy is returned.
  if (!_ownMesh || mesh != _ownMesh) mesh = _ownMesh = Resources::Copy(*mesh);
  return *mesh;
}

Bounds MeshRenderer::WorldBounds() const {
  if (!mesh) return {object.Position(), {}};
  return mesh->bounds.Transformed(object.ToWorld());
}

void MeshRenderer::Collect(DrawList& list) const {
  if (!mesh) return;
  for (const Ref<Material>& material : materials)
    if (material) list.Add(*mesh, *material, object.ToWorld(), tint, receivesShadow);
}
