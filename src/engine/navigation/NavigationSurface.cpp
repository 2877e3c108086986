/*
 * Holds the scene's baked surface and answers searches on it. Open builds the mesh from the baked
 * bytes and makes this surface the current one of its thread, which Pathfinder::FindPath then
 * asks; without one it finds nothing. AllBelow collects the boxes that Bake takes.
 */
#include "engine/navigation/NavigationSurface.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/navigation/Pathfinder.h"
#include "engine/navigation/WalkableMesh.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

DESCRIBE(NavigationSurface, Component) {
  FIELD(bounds);
  FIELD(baked);
}

thread_local Ref<NavigationSurface> NavigationSurface::instance;

NavigationSurface::NavigationSurface() = default;
NavigationSurface::~NavigationSurface() = default;

void NavigationSurface::Open() {
  _mesh = std::make_unique<WalkableMesh>(baked, bounds);
  instance = this;
}

void NavigationSurface::Wake() {
  Open();
  std::string().swap(baked);  // the mesh holds its own copy
}

bool Pathfinder::FindPath(Vector3 from, Vector3 to, uint32_t areas, FoundPath& path) {
  // The mesh leaves the corners alone when it fails, so old ones must go first.
  path.corners.clear();
  const Ref<NavigationSurface>& surface = NavigationSurface::instance;
  if (!surface || !(areas & Walkable) || !from.IsFinite() || !to.IsFinite()) return false;
  return surface->_mesh->FindPath(from, to, path.corners);
}

std::vector<NavigationSolid> NavigationSolid::AllBelow(const SceneObject& level, LayerMask layers) {
  std::vector<NavigationSolid> solids;
  for (const Ref<BoxCollider>& box : level.FindAllBelow<BoxCollider>(Among::All)) {
    const SceneObject& holder = box->object;
    if (box->IsTrigger() || !box->IsEnabled() || !Layers::Has(layers, holder.Layer())) continue;
    if (holder.FindAbove<RigidBody>()) continue;
    // A mirrored object has a negative scale, and with a half below zero the box would be missed
    // by every column in baking.
    const Vector3 half = Scaled(box->Size(), holder.WorldScale()) / 2;
    solids.push_back({holder.PointToWorld(box->Center()),
                      {std::abs(half.x), std::abs(half.y), std::abs(half.z)},
                      holder.Rotation()});
  }
  return solids;
}
