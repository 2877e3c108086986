#include "engine/picture/renderers/SkinnedRenderer.h"

#include "engine/core/Clock.h"

DESCRIBE(SkinnedRenderer, Renderer) {
  FIELD(mesh);
  FIELD(bones);
  FIELD(tint);
}

/// Once per frame, for all cameras.
void SkinnedRenderer::Pose() const {
  if (std::exchange(_frame, Clock::FrameNumber()) == Clock::FrameNumber()) return;
  _posed.Clear();
  if (!mesh || mesh->bones.empty()) return;
  std::vector<Matrix> places;
  for (const Ref<SceneObject>& bone : bones) places.push_back(bone ? bone->ToWorld() : object.ToWorld());
  for (std::size_t i = 0; i < mesh->vertices.size(); ++i) {
    const Matrix& place = mesh->bones[i] < places.size() ? places[mesh->bones[i]] : object.ToWorld();
    _posed.vertices.push_back(place.TransformPoint(mesh->vertices[i]));
    if (!mesh->normals.empty()) _posed.normals.push_back(place.TransformDirection(mesh->normals[i]).Normalized());
  }
  _posed.colors = mesh->colors;
  _posed.uv = mesh->uv;
  _posed.triangles = mesh->triangles;
  _posed.RecalculateBounds();
  _posed.Changed();
}

Bounds SkinnedRenderer::WorldBounds() const {
  Pose();
  return _posed.vertices.empty() ? Bounds{object.Position(), {}} : _posed.bounds;
}

void SkinnedRenderer::Collect(DrawList& list) const {
  Pose();
  for (const Ref<Material>& material : materials)
    if (material) list.Add(_posed, *material, {}, tint, receivesShadow);
}
