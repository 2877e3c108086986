/*
 * Looks at a level from above and notes for each cell of a grid the highest thing shown, its
 * colour and the highest solid. The constructor does the work: it sends meshes through
 * ForEachPlace, which takes them apart into triangles in world space and raises the cells whose
 * middles these cover. At then merely looks a cell up, so later changes to the level do not show.
 */
#include "content/picture/GroundView.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"

namespace {
constexpr float cellWidth = 0.5f;
}

GroundView::GroundView(const SceneObject& level, const Rect& ground)
    : _ground(ground),
      _width(RoundedUp(ground.width / cellWidth)),
      _height(RoundedUp(ground.height / cellWidth)),
      _tops(_width * _height) {
  for (const Ref<MeshRenderer>& shown : level.FindAllBelow<MeshRenderer>(Among::All))
    if (shown->mesh)
      ForEachPlace(*shown->mesh, shown->object.ToWorld(), [&](Top& top, float height, const Color& color) {
        // Only what is higher replaces the colour, so of two surfaces at one height the first
        // found stays.
        if (height > top.height) top.height = height, top.color = shown->tint * color;
      });
  const auto addSolid = [&](const Mesh& mesh, const Matrix& toWorld) {
    ForEachPlace(mesh, toWorld, [](Top& top, float height, const Color&) { top.solid = std::max(top.solid, height); });
  };
  // Triggers are left out, as nobody can stand on them. A box has no mesh of its own, so the
  // common one is moved and scaled to its centre and size.
  for (const Ref<BoxCollider>& box : level.FindAllBelow<BoxCollider>(Among::All))
    if (!box->IsTrigger())
      addSolid(Mesh::Box(), box->object.ToWorld() * Matrix::Pose(box->Center(), Quaternion::Identity, box->Size()));
  for (const Ref<MeshCollider>& relief : level.FindAllBelow<MeshCollider>(Among::All))
    if (relief->GetMesh()) addSolid(*relief->GetMesh(), relief->object.ToWorld());
}

const GroundView::Top& GroundView::At(Vector2 place) const {
  // A place off the ground gets the nearest cell at the edge: with 20 cells from x = 0 on, x = 12
  // would be cell 24 and becomes 19. The ground must be at least one cell wide and deep.
  const int x = std::clamp(Floored((place.x - _ground.x) / cellWidth), 0, _width - 1);
  const int y = std::clamp(Floored((place.y - _ground.y) / cellWidth), 0, _height - 1);
  return _tops[y * _width + x];
}

template <typename Raise>
void GroundView::ForEachPlace(const Mesh& mesh, const Matrix& toWorld, const Raise& raise) {
  for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
    const int32_t* const vertices = &mesh.triangles[i];
    const Vector3 corners[]{toWorld.TransformPoint(mesh.vertices[vertices[0]]),
                            toWorld.TransformPoint(mesh.vertices[vertices[1]]),
                            toWorld.TransformPoint(mesh.vertices[vertices[2]])};
    // The first corner's colour stands for the whole triangle.
    const Color color = mesh.colors.empty() ? Color() : mesh.colors[vertices[0]];
    ForEachPlace(corners, [&](Top& top, float height) { raise(top, height, color); });
  }
}

template <typename Raise>
void GroundView::ForEachPlace(const Vector3 (&corners)[3], const Raise& raise) {
  const auto& [a, b, c] = corners;
  // Twice the triangle's area as seen from above, its sign telling which way round it goes.
  // Upright ones come near zero; they cover no place, and the divisions below would fail.
  const float area = (b.x - a.x) * (c.z - a.z) - (c.x - a.x) * (b.z - a.z);
  if (std::abs(area) < 1e-5f) return;  // upright
  const auto cell = [](float place, float from, int count) {
    return std::clamp(Floored((place - from) / cellWidth), 0, count - 1);
  };
  // Clamping also draws triangles from beyond the ground to its edge cells, but the test in the
  // loop drops them again.
  const int left = cell(std::min({a.x, b.x, c.x}), _ground.x, _width),
            right = cell(std::max({a.x, b.x, c.x}), _ground.x, _width);
  const int back = cell(std::min({a.z, b.z, c.z}), _ground.y, _height),
            front = cell(std::max({a.z, b.z, c.z}), _ground.y, _height);
  for (int y = back; y <= front; ++y)
    for (int x = left; x <= right; ++x) {
      const float across = _ground.x + (static_cast<float>(x) + 0.5f) * cellWidth - a.x,
                  along = _ground.y + (static_cast<float>(y) + 0.5f) * cellWidth - a.z;
      // The shares of b and c in the cell's middle; a has the rest. For a (0, 0, 0), b (2, 1, 0)
      // and c (0, 0, 2) the area is 4, and the middle (0.75, 0.25) gives 0.375 and 0.125: inside,
      // at height 0.375. Dividing by the signed area makes this work for either winding.
      const float second = (across * (c.z - a.z) - along * (c.x - a.x)) / area;
      const float third = (along * (b.x - a.x) - across * (b.z - a.z)) / area;
      if (second >= 0 && third >= 0 && second + third <= 1)
        raise(_tops[y * _width + x], a.y + second * (b.y - a.y) + third * (c.y - a.y));
    }
}
