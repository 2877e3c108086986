/*
 * Picks one level for each enabled group and hides the renderers of the others. Enabling a group
 * measures it and enters it in a list kept per thread. StepAll walks that list, gets a level from
 * LevelFor and hands it to Show; without a main camera that is the first level.
 */
#include "engine/picture/renderers/DetailGroup.h"

#include "engine/picture/Camera.h"

DESCRIBE_RECORD(DetailGroup::Level) {
  FIELD(height);
  FIELD(renderers);
}
DESCRIBE(DetailGroup, Component) { FIELD(levels); }

namespace {
constexpr int none = -1;
thread_local std::vector<Ref<DetailGroup>> enabled;
}  // namespace

void DetailGroup::OnEnable() {
  RecalculateBounds();
  enabled.push_back(this);
}

void DetailGroup::OnDisable() {
  std::erase(enabled, Ref<DetailGroup>(this));
  Show(none);
}

void DetailGroup::RecalculateBounds() {
  std::optional<Bounds> all;
  for (const Level& level : levels)
    for (const Ref<Renderer>& renderer : level.renderers) {
      if (!renderer) continue;
      const Bounds bounds = renderer->WorldBounds();
      if (all) all->Include(bounds);
      else all = bounds;
    }
  if (!all) return;
  _center = object.PointToLocal(all->center);
  _size = 2 * std::max({all->extents.x, all->extents.y, all->extents.z});
}

void DetailGroup::StepAll() {
  const Ref<Camera> camera = Camera::Main();
  for (const Ref<DetailGroup>& group : enabled) group->Show(camera ? group->LevelFor(*camera) : 0);
}

int DetailGroup::LevelFor(const Camera& camera) const {
  const float distance = Distance(camera.object.Position(), object.PointToWorld(_center));
  // A size of 2 where the view is 20 high gives a share of 0.1: of levels at 0.5 and 0.05 the
  // second is taken, and a share below 0.05 shows none.
  const float share = _size / (2 * std::max(camera.HalfSizeAt(distance).y, 0.001f));
  const auto level = std::ranges::find_if(levels, [&](const Level& l) { return share >= l.height; });
  return level != levels.end() ? static_cast<int>(level - levels.begin()) : none;
}

void DetailGroup::Show(int shown) {
  // Goes by membership in the shown level, so a renderer listed in several levels is not hidden
  // again by a later one.
  const auto isShown = [&](const Ref<Renderer>& renderer) {
    return shown != none && std::ranges::count(levels[shown].renderers, renderer) > 0;
  };
  for (const Level& level : levels)
    for (const Ref<Renderer>& renderer : level.renderers)
      if (renderer) renderer->LeaveOut(!isShown(renderer));
}
