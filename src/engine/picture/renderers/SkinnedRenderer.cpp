/*
 * Places the vertices of a mesh by their bones and hands the result to the draw list already in
 * world space. WorldBounds needs only a box around what hangs on each bone, so the costly Pose
 * waits until Collect asks for it. The pose is kept for one frame, the boxes until the mesh or its
 * version changes.
 */
#include "engine/picture/renderers/SkinnedRenderer.h"

#include "engine/core/Clock.h"

DESCRIBE(SkinnedRenderer, Renderer) {
  FIELD(mesh);
  FIELD(bones);
  FIELD(tint);
}

/// Once per frame, for all cameras.
void SkinnedRenderer::Pose() const {
  // The exchange stores the current frame and compares the one before it, so a second call in the
  // same frame keeps the pose.
  if (std::exchange(_frame, Clock::FrameNumber()) == Clock::FrameNumber()) return;
  _posed.Clear();
  if (!mesh || mesh->bones.empty()) return;
  std::vector<Matrix> places;
  for (const Ref<SceneObject>& bone : bones) places.push_back(bone ? bone->ToWorld() : object.ToWorld());
  for (std::size_t i = 0; i < mesh->vertices.size(); ++i) {
    // Vertices are stored in their bone's own space, so its matrix alone takes them to the world.
    // An index past the list falls back to the object.
    const Matrix& place = mesh->bones[i] < places.size() ? places[mesh->bones[i]] : object.ToWorld();
    _posed.vertices.push_back(place.TransformPoint(mesh->vertices[i]));
    if (!mesh->normals.empty()) _posed.normals.push_back(place.TransformDirection(mesh->normals[i]).Normalized());
  }
  _posed.colors = mesh->colors;
  _posed.uv = mesh->uv;
  _posed.triangles = mesh->triangles;
  _posed.RecalculateBounds();
  _posed.Changed();
  PoseGrowth(places);
}

/// For an outline.
void SkinnedRenderer::PoseGrowth(const std::vector<Matrix>& places) const {
  const bool isOutlined = std::ranges::any_of(
      materials, [](const Ref<Material>& material) { return material && material->switches.contains("RIMLIGHT_ON"); });
  if (!isOutlined) return;
  const std::vector<Vector3>& growth = mesh->Growth();
  _posed._growth.clear();
  for (std::size_t i = 0; i < growth.size(); ++i)
    _posed._growth.push_back(
        (mesh->bones[i] < places.size() ? places[mesh->bones[i]] : object.ToWorld()).TransformDirection(growth[i]));
  // Pose calls Changed() before this, so the version noted is the one the posed mesh keeps.
  _posed._growthVersion = _posed.Version();
}

void SkinnedRenderer::MeasureBones() const {
  if (mesh == _measured && mesh->Version() == _measuredVersion) return;
  _measured = mesh;
  _measuredVersion = mesh->Version();
  _boneBounds.clear();
  for (std::size_t i = 0; i < mesh->bones.size() && i < mesh->vertices.size(); ++i) {
    // Indexed by bone: with vertices on bones 0 and 2 there are three entries, and WorldBounds
    // skips the empty middle one.
    if (mesh->bones[i] >= _boneBounds.size()) _boneBounds.resize(mesh->bones[i] + 1);
    std::optional<Bounds>& box = _boneBounds[mesh->bones[i]];
    if (box) box->Include(mesh->vertices[i]);
    else box = Bounds{mesh->vertices[i], {}};
  }
}

/// By the bones alone: only what is drawn is posed.
Bounds SkinnedRenderer::WorldBounds() const {
  if (!mesh) return {object.Position(), {}};
  MeasureBones();
  std::optional<Bounds> all;
  for (std::size_t i = 0; i < _boneBounds.size(); ++i) {
    if (!_boneBounds[i]) continue;
    const Bounds box =
        _boneBounds[i]->Transformed(i < bones.size() && bones[i] ? bones[i]->ToWorld() : object.ToWorld());
    if (all) all->Include(box);
    else all = box;
  }
  return all.value_or(Bounds{object.Position(), {}});
}

void SkinnedRenderer::Collect(DrawList& list) const {
  Pose();
  for (const Ref<Material>& material : materials)
    if (material) list.Add(_posed, *material, {}, tint, receivesShadow);
}
