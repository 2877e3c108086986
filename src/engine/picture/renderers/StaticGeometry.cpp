/*
 * Gathers still meshes into groups by material, layer, shadow settings and a square cell of the
 * ground, and draws each group as one mesh; a large mesh gets a group to itself and draws itself.
 * Add and Remove only edit the members and mark the group stale, and the merging waits until
 * Collect or Walls needs it. The groups live in a map whose nodes keep their address, so a
 * renderer can point to its own. ReleaseMoved has to run before Collect, or a moved object is
 * still drawn at its old place in the merged mesh.
 */
#include "engine/picture/renderers/StaticGeometry.h"

#include "engine/picture/BoxMesh.h"
#include "engine/picture/Frustum.h"
#include "engine/picture/gpu/Shader.h"
#include "engine/picture/renderers/MeshRenderer.h"

struct StaticGroup {
  Ref<Material> material;
  uint32_t layer;
  bool castsShadow;
  bool receivesShadow;
  std::vector<MeshRenderer*> members;
  const MeshRenderer* alone;  // the only member, if it is not merged
  Mesh merged;
  std::vector<Bounds> walls;
  bool isStale = true;
};

namespace {

constexpr float cellSize = 64;  // small enough that much lies outside the view, large enough for few calls
// With so many a mesh stays alone: a copy would take memory and save little.
constexpr std::size_t cornersWorthACall = 1000;

struct Key {
  int x, z, layer;
  const void* material;
  const MeshRenderer* alone;
  bool castsShadow, receivesShadow;
  auto operator<=>(const Key&) const = default;
};
thread_local std::map<Key, StaticGroup> groups;
thread_local uint32_t version = 0;

Vector3 NormalToWorld(const Matrix& m, Vector3 normal) {
  const auto part = [&](int column, float length) {
    const Vector3 axis{m[column], m[column + 1], m[column + 2]};
    // Dividing by the squared length keeps normals upright on stretched surfaces: an axis of
    // length 2 adds its part at half, not at double. The lower limit avoids a division by zero
    // where the scale is 0.
    return axis * (length / std::max(axis.SquaredLength(), 1e-12f));
  };
  return (part(0, normal.x) + part(4, normal.y) + part(8, normal.z)).Normalized();
}

void Append(Mesh& merged, const MeshRenderer& member) {
  const Mesh& mesh = *member.mesh;
  const Matrix& toWorld = member.object.ToWorld();
  const auto first = static_cast<int32_t>(merged.vertices.size());
  for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
    merged.vertices.push_back(toWorld.TransformPoint(mesh.vertices[i]));
    // Missing values are filled in, so that all vertex lists keep one length when members with and
    // without them meet.
    merged.normals.push_back(mesh.normals.empty() ? Vector3::Up : NormalToWorld(toWorld, mesh.normals[i]));
    merged.colors.push_back(mesh.colors.empty() ? member.tint : member.tint * mesh.colors[i]);
    merged.uv.push_back(mesh.uv.empty() ? Vector2{} : mesh.uv[i]);
  }
  // Mirroring reverses the winding, so the last two corners are swapped: 0, 1, 2 becomes 0, 2, 1
  // and faces the same side as before.
  const bool isMirrored = toWorld.IsMirrored();
  for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3)
    for (const int corner : {0, isMirrored ? 2 : 1, isMirrored ? 1 : 2})
      merged.triangles.push_back(first + mesh.triangles[i + corner]);
}

bool FollowsAxes(const Matrix& m) {
  const auto isAlongOne = [&](int column) {
    // Two of the three parts must be nearly zero: (0, 0, -3) passes, (0.7, 0, 0.7) does not.
    return std::ranges::count_if(&m.m[column], &m.m[column + 3], [](float f) { return std::abs(f) < 1e-4f; }) == 2;
  };
  return isAlongOne(0) && isAlongOne(4) && isAlongOne(8);
}

void AppendWalls(std::vector<Bounds>& walls, const MeshRenderer& member) {
  constexpr float size = 2;  // half of what hides enough to be worth a look
  // The bounds of a slanted box are larger than the box and would claim to hide what can be seen
  // past it.
  if (!FollowsAxes(member.object.ToWorld())) return;
  const auto append = [&](const Bounds& box) {
    const Bounds wall = box.Transformed(member.object.ToWorld());
    if (wall.extents.y > size && std::max(wall.extents.x, wall.extents.z) > size) walls.push_back(wall);
  };
  if (const auto* boxes = dynamic_cast<const BoxMesh*>(member.mesh.Get())) std::ranges::for_each(boxes->boxes, append);
  else if (member.mesh.Get() == &Mesh::Box()) append(member.mesh->bounds);
}

void Merge(StaticGroup& group) {
  group.isStale = false;
  group.walls.clear();
  const bool isSolid = group.material->shader == "Lit" && !group.material->switches.contains("LEAVES");
  for (const MeshRenderer* member : group.members)
    if (isSolid && member->mesh) AppendWalls(group.walls, *member);

  Mesh& merged = group.merged;
  if (group.alone) {
    // A lone member draws itself, so only its bounds are needed, for the view test.
    merged.bounds = group.alone->WorldBounds();
    return;
  }
  merged.Clear();
  for (const MeshRenderer* member : group.members)
    if (member->mesh) Append(merged, *member);
  merged.RecalculateBounds();
  merged.Changed();
}

}  // namespace

void StaticGeometry::Add(MeshRenderer& renderer) {
  const bool canMerge = renderer.mesh && renderer.materials.size() == 1 && renderer.materials[0] &&
                        renderer.materials[0]->GetShader() && !renderer.materials[0]->GetShader()->IsSorted();
  if (!canMerge) return;
  const MeshRenderer* alone = renderer.mesh->triangles.size() >= cornersWorthACall ? &renderer : nullptr;
  const Vector3 place = renderer.WorldBounds().center / cellSize;
  // A center at x 100 and z 130 falls into cell 1, 2; the height does not count.
  const Key key{
      Floored(place.x),     Floored(place.z),       renderer.object.Layer(), renderer.materials[0].Identity(), alone,
      renderer.castsShadow, renderer.receivesShadow};
  StaticGroup& group = groups[key];
  group.alone = alone;
  group.material = renderer.materials[0];
  group.layer = 1u << renderer.object.Layer();
  group.castsShadow = renderer.castsShadow;
  group.receivesShadow = renderer.receivesShadow;
  group.members.push_back(&renderer);
  group.isStale = true;
  ++version;
  renderer._group = &group;
  renderer.object.Follow(Follower::Picture);
}

// Only for a renderer that Add took into a group, as the pointer is dereferenced untested.
void StaticGeometry::Remove(MeshRenderer& renderer) {
  StaticGroup& group = *std::exchange(renderer._group, nullptr);
  ++version;
  std::erase(group.members, &renderer);
  group.isStale = true;
  // Found by address: the renderer may have moved or changed its material since, and would then
  // give another key.
  if (group.members.empty()) std::erase_if(groups, [&](const auto& entry) { return &entry.second == &group; });
}

void StaticGeometry::ReleaseMoved() {
  for (const Ref<SceneObject>& moved : SceneObject::TakeChanged(Follower::Picture))
    for (const Ref<MeshRenderer>& renderer : moved->FindAll<MeshRenderer>()) {
      if (!renderer->_group) continue;
      Remove(*renderer);
      // The qualified call passes by any override and only switches the renderer on in Visibility.
      renderer->Renderer::OnEnable();
    }
}

void StaticGeometry::Collect(const Frustum& view, uint32_t layers, DrawList& list) {
  for (auto& [key, group] : groups) {
    if (!(group.layer & layers) || !group.material || (list.IsForShadows() && !group.castsShadow)) continue;
    // Merging follows the material test, because it dereferences the material, and precedes the
    // view test, which needs fresh bounds.
    if (group.isStale) Merge(group);
    if (!view.Touches(group.merged.bounds)) continue;
    if (group.alone) group.alone->Collect(list);
    else list.Add(group.merged, *group.material, {}, {}, group.receivesShadow);
  }
}

std::vector<Bounds> StaticGeometry::Walls(const Frustum& view, uint32_t layers) {
  std::vector<Bounds> walls;
  for (auto& [key, group] : groups) {
    if (!(group.layer & layers) || !group.material) continue;
    if (group.isStale) Merge(group);
    std::ranges::copy_if(group.walls, std::back_inserter(walls),
                         [&](const Bounds& wall) { return view.Touches(wall); });
  }
  return walls;
}

uint32_t StaticGeometry::Version() { return version; }
