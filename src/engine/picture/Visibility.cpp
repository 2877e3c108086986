/*
 * Decides which renderers the cameras see, hands them to draw lists and tells their neighbours of
 * changes. All functions share the list of entries: Switch adds and updates them, Forget takes
 * them out, and a renderer holds the index of its own. In a frame Begin must come first, as it
 * measures the bounds and clears the marks that Look then sets; End compares these marks with
 * those told last. The Collect functions test the entries anew and leave the marks alone.
 */
#include "engine/picture/Visibility.h"

#include "engine/core/Failures.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Sight.h"
#include "engine/picture/gpu/Shader.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/StaticGeometry.h"

namespace {

struct Entry {
  Renderer* renderer;
  Bounds bounds;
  uint32_t layer;
  bool isOn;
  bool isMerged;  // stands still, and is drawn with its neighbours
  bool isSeen;
  bool wasSeen;  // as was told last
};
// A renderer's _place is its index in here, so whatever moves an entry must also write the new
// index to its renderer.
thread_local std::vector<Entry> entries;

void Measure(Entry& entry) {
  entry.bounds = entry.renderer->WorldBounds();
  entry.layer = 1u << entry.renderer->object.Layer();
}

bool IsIn(const Entry& entry, const Frustum& view, uint32_t layers) {
  return entry.isOn && (entry.layer & layers) && view.Touches(entry.bounds);
}

/// Some do not care what stands before them.
bool ShowsThroughWalls(const Renderer& renderer) {
  return std::ranges::any_of(renderer.materials, [](const Ref<Material>& material) {
    const Shader* shader = material ? material->GetShader() : nullptr;
    return shader &&
           (!shader->isHiddenByNearer || (shader->showsThroughWalls && material->Vector("_ThroughWallsColor").w > 0));
  });
}

// StaticGeometry adds the merged ones to the picture, so here they would be drawn twice.
void Collect(const Entry& entry, DrawList& list) {
  if (!entry.isMerged) Contain({entry.renderer, "Collect"}, [&] { entry.renderer->Collect(list); });
}

}  // namespace

void Visibility::Switch(Renderer& renderer, bool isOn) {
  if (renderer._place < 0) {
    renderer._place = static_cast<int>(entries.size());
    entries.push_back({&renderer});
  }
  Entry& entry = entries[renderer._place];
  entry.isOn = isOn;
  entry.isMerged = isOn && renderer.IsMerged();
  // Begin passes over merged entries, so their bounds are measured here alone.
  if (entry.isMerged) Measure(entry);
}

// Fills the gap with the last entry: of four, forgetting place 1 moves entry 3 there and leaves
// three.
void Visibility::Forget(Renderer& renderer) {
  if (renderer._place < 0) return;
  entries.back().renderer->_place = renderer._place;
  entries[renderer._place] = entries.back();
  entries.pop_back();
}

void Visibility::Begin() {
  DetailGroup::StepAll();
  StaticGeometry::ReleaseMoved();
  for (Entry& entry : entries) {
    entry.isSeen = false;
    if (entry.isOn && !entry.isMerged) Contain({entry.renderer, "WorldBounds"}, [&] { Measure(entry); });
  }
}

void Visibility::Look(const Camera& camera) {
  const Frustum view = camera.View();
  for (Entry& entry : entries)
    if (IsIn(entry, view, camera.layers)) entry.isSeen = true;
}

void Visibility::CollectSeen(const Camera& camera, const Sight& sight, DrawList& list) {
  const Frustum view = camera.View();
  StaticGeometry::Collect(view, camera.layers, list);
  for (const Entry& entry : entries)
    if (!entry.isMerged && IsIn(entry, view, camera.layers) &&
        (sight.Sees(entry.bounds) || ShowsThroughWalls(*entry.renderer)))
      Collect(entry, list);
}

void Visibility::CollectShadows(const Frustum& view, uint32_t layers, DrawList& list) {
  for (const Entry& entry : entries)
    if (IsIn(entry, view, layers) && entry.renderer->castsShadow) Collect(entry, list);
}

void Visibility::End() {
  // Gathered first and told afterwards, because a callback may switch or forget renderers, which
  // would shift the entries under the loop.
  std::vector<Ref<Component>> neighbours;
  std::vector<bool> isVisible;
  for (Entry& entry : entries) {
    // An inactive object hears of the change when it is active again.
    if (entry.isSeen == entry.wasSeen || !entry.renderer->object.IsActive()) continue;
    entry.wasSeen = entry.renderer->_isVisible = entry.isSeen;
    for (Ref<Component>& neighbour : entry.renderer->object.Components()) {
      neighbours.push_back(std::move(neighbour));
      isVisible.push_back(entry.isSeen);
    }
  }
  for (std::size_t i = 0; i < neighbours.size(); ++i) {
    if (!neighbours[i]) continue;
    if (isVisible[i]) Contain({neighbours[i].Get(), "OnBecameVisible"}, [&] { neighbours[i]->OnBecameVisible(); });
    else Contain({neighbours[i].Get(), "OnBecameInvisible"}, [&] { neighbours[i]->OnBecameInvisible(); });
  }
}
