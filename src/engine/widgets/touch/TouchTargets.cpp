#include "engine/widgets/touch/TouchTargets.h"

#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PanelLayout.h"

namespace {

/// How near something is to the eye: by panel first, then by the place in the panel's drawing order.
using Rank = std::pair<int, int>;

/// A control is as near as its nearest visible widget. With widgets of which none is visible it takes no touch; without
/// any it lies beneath those of its panel.
std::optional<Rank> RankOf(const SceneObject& object, const Panel& panel) {
  const auto widgets = object.FindAllBelow<Widget>();
  if (widgets.empty())
    return AlphaFrom(&object) > 0 ? std::optional(Rank{panel.Layout().PlaceInOrder(), -1}) : std::nullopt;
  std::optional<Rank> highest;
  for (const auto& widget : widgets)
    if (widget->IsVisible()) highest = std::max(highest, std::optional(widget->DrawPlace()));
  return highest;
}

/// Where the ray enters the box, also a flat one; none when it misses it.
std::optional<float> Meet(const Ray& ray, const BoxCollider& box) {
  const Vector3 from = box.object.PointToLocal(ray.origin) - box.Center();
  const Vector3 way = box.object.PointToLocal(ray.At(1)) - box.Center() - from;
  const Vector3 half = box.Size() * 0.5f;
  float in = -Infinity, out = Infinity;
  for (const auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
    if (way.*axis == 0) {
      if (std::abs(from.*axis) > half.*axis) return std::nullopt;
      continue;
    }
    const float a = (-half.*axis - from.*axis) / way.*axis, b = (half.*axis - from.*axis) / way.*axis;
    in = std::max(in, std::min(a, b));
    out = std::min(out, std::max(a, b));
  }
  return in <= out ? std::optional(in) : std::nullopt;
}

/// Finds the topmost collider along one ray.
struct Search {
  const Ray ray;
  const float reach;
  std::optional<Rank> rank;
  TouchHit hit;

  void Try(const BoxCollider& box, const Panel& panel) {
    const std::optional<float> distance = Meet(ray, box);
    if (!distance || *distance < 0 || *distance > reach) return;
    const Vector3 point = ray.At(*distance), inPanel = panel.object.PointToLocal(point);
    if (!panel.Layout().Clip().Contains({inPanel.x, inPanel.y})) return;
    const std::optional<Rank> own = RankOf(box.object, panel);
    if (!own || own < rank) return;
    rank = own;
    hit = {box.object, nullptr, point};
  }
};

}  // namespace

TouchTargets::TouchTargets() {
  for (const auto& panel : PanelLayout::Panels())
    if (panel->ShownAlpha() > 0) AddBelow(panel->object, panel);
}

void TouchTargets::AddBelow(SceneObject& object, const Ref<Panel>& panel) {
  if (const auto box = object.Find<BoxCollider>(); box && box->IsEnabled()) _all.push_back({box, panel});
  for (int i = 0; i < object.ChildCount(); ++i)
    if (SceneObject& child = object.Child(i); child.IsActive() && !child.Find<Panel>()) AddBelow(child, panel);
}

TouchHit TouchTargets::HitAt(Vector2 screenPoint) const {
  auto cameras = Camera::All();
  std::ranges::reverse(cameras);
  for (const auto& camera : cameras) {
    Search search{camera->ScreenRay(screenPoint), camera->farDistance - camera->nearDistance, {}, {}};
    for (const auto& [box, panel] : _all)
      if (camera->layers >> panel->object.Layer() & 1) search.Try(*box, *panel);
    search.hit.camera = camera;
    if (search.hit.object) return search.hit;
  }
  return {};
}
