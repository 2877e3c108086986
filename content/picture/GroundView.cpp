#include "content/picture/GroundView.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"

namespace {
constexpr float cellWidth = 0.4f;
}

GroundView::GroundView(const SceneObject& level, const Rect& ground)
    : _ground(ground),
      _width(RoundedUp(ground.width / cellWidth)),
      _height(RoundedUp(ground.height / cellWidth)),
      _tops(_width * _height) {
  for (const Ref<MeshRenderer>& shown : level.FindAllBelow<MeshRenderer>(Among::All))
    if (shown->mesh) Add(*shown->mesh, shown->object.ToWorld(), shown->tint, 0);
  // Many solid things get their looks only near the player.
  constexpr float thickest = 0.08f;  // lies on the box that carries it
  for (const Ref<BoxCollider>& solid : level.FindAllBelow<BoxCollider>(Among::All))
    if (!solid->IsTrigger())
      Add(Mesh::Box(), solid->object.ToWorld() * Matrix::Pose(solid->Center(), Quaternion::Identity, solid->Size()),
          Color{0, 0, 0}, thickest);
}

const GroundView::Top& GroundView::At(Vector2 place) const {
  const int x = std::clamp(Floored((place.x - _ground.x) / cellWidth), 0, _width - 1);
  const int y = std::clamp(Floored((place.y - _ground.y) / cellWidth), 0, _height - 1);
  return _tops[y * _width + x];
}

void GroundView::Add(const Mesh& mesh, const Matrix& toWorld, const Color& paint, float margin) {
  for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
    Vector3 corners[3];
    Color color = paint;
    float highest = -Infinity;
    for (int corner = 0; corner < 3; ++corner) {
      const int32_t vertex = mesh.triangles[i + corner];
      corners[corner] = toWorld.TransformPoint(mesh.vertices[vertex]);
      if (corners[corner].y <= highest || mesh.colors.empty()) continue;
      highest = corners[corner].y;
      color = paint * mesh.colors[vertex];
    }
    AddTriangle(corners, color, margin);
  }
}

void GroundView::AddTriangle(const Vector3 (&corners)[3], const Color& color, float margin) {
  const auto [a, b, c] = corners;
  const float area = (b.x - a.x) * (c.z - a.z) - (c.x - a.x) * (b.z - a.z);
  if (std::abs(area) < 1e-5f) return;  // upright
  const auto cell = [](float place, float from, int count) {
    return std::clamp(Floored((place - from) / cellWidth), 0, count - 1);
  };
  const int left = cell(std::min({a.x, b.x, c.x}), _ground.x, _width),
            right = cell(std::max({a.x, b.x, c.x}), _ground.x, _width);
  const int back = cell(std::min({a.z, b.z, c.z}), _ground.y, _height),
            front = cell(std::max({a.z, b.z, c.z}), _ground.y, _height);
  for (int y = back; y <= front; ++y)
    for (int x = left; x <= right; ++x) {
      const float across = _ground.x + (static_cast<float>(x) + 0.5f) * cellWidth - a.x,
                  along = _ground.y + (static_cast<float>(y) + 0.5f) * cellWidth - a.z;
      const float second = (across * (c.z - a.z) - along * (c.x - a.x)) / area;
      const float third = (along * (b.x - a.x) - across * (b.z - a.z)) / area;
      if (second < 0 || third < 0 || second + third > 1) continue;
      const float height = a.y + second * (b.y - a.y) + third * (c.y - a.y);
      if (Top& top = _tops[y * _width + x]; height > top.height + margin) top = {height, color};
    }
}
