/*
 * Finds the points at which a tap really reaches each collider of the interface. Candidate points
 * on a box are projected to the screen and put to the same hit test that touches go through, so
 * covered controls drop out. The full search shares one set of targets among all boxes, and the
 * search by text or name picks from its result.
 */
#include "engine/widgets/touch/Touchables.h"

#include "engine/device/Screen.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PanelLayout.h"
#include "engine/widgets/touch/TouchTargets.h"

namespace {

/// Something may lie over its middle: then a tap beside it may still do. A point beyond the screen's edge comes last.
std::optional<Vector2> ReachablePoint(const TouchTargets& targets, const BoxCollider& box, const Camera& camera) {
  // Shares of the box's size from its centre, the middle first. On a box 200 wide, -0.3 lies 60
  // left of the centre; at most 0.45 keeps each of the 49 points inside the edges.
  constexpr std::array shares{0.0f, -0.3f, 0.3f, -0.15f, 0.15f, -0.45f, 0.45f};
  const Rect screen{0, 0, 1.0f * Screen::Width(), 1.0f * Screen::Height()};
  std::optional<Vector2> beyond;
  for (const float y : shares)
    for (const float x : shares) {
      const Vector3 place = box.Center() + Scaled(box.Size(), {x, y, 0});
      const Vector3 pixel = camera.WorldToScreen(box.object.PointToWorld(place));
      const Vector2 point{pixel.x, pixel.y};
      // Even a child with a collider of its own counts as something else here.
      if (targets.HitAt(point).object.Get() != &box.object) continue;
      if (screen.Contains(point)) return point;
      if (!beyond) beyond = point;
    }
  return beyond;
}

std::string TextOf(const SceneObject& object) {
  const auto label = object.FindBelow<Label>();
  return label ? label->text : "";
}

}  // namespace

std::vector<Touchable> FindTouchables() {
  const TouchTargets targets;
  std::vector<Touchable> found;
  for (const auto& panel : PanelLayout::Panels()) {
    const auto camera = Camera::Drawing(panel->object.Layer());
    if (!camera) continue;
    for (const auto& box : panel->object.FindAllBelow<BoxCollider>()) {
      // A panel may contain further panels. Their boxes are left to them, or they would be listed
      // twice.
      if (!box->IsEnabled() || box->object.FindAbove<Panel>() != panel) continue;
      if (const auto pixel = ReachablePoint(targets, *box, *camera))
        found.push_back({box->object, TextOf(box->object), *pixel});
    }
  }
  std::ranges::reverse(found);
  return found;
}

std::optional<Vector2> ReachablePoint(const SceneObject& object) {
  const auto box = object.Find<BoxCollider>();
  const auto camera = Camera::Drawing(object.Layer());
  return box && camera && box->IsActive() ? ReachablePoint(TouchTargets(), *box, *camera) : std::nullopt;
}

std::optional<Touchable> FindTouchable(std::string_view textOrName) {
  const auto all = FindTouchables();
  // Text goes before names over the whole list: a far control showing "Play" wins over a near
  // object named "Play". Among equals the first in the list is taken.
  auto match = std::ranges::find(all, textOrName, &Touchable::text);
  if (match == all.end())
    match = std::ranges::find_if(all, [&](const Touchable& t) { return t.object->name == textOrName; });
  return match == all.end() ? std::nullopt : std::optional(*match);
}
