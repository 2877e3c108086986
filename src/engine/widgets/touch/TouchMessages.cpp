#include "engine/widgets/touch/TouchMessages.h"

#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PanelLayout.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/touch/Finger.h"

namespace {

struct TouchMessagesState {
  std::map<int, std::unique_ptr<Finger>> fingers;
  Finger* current = nullptr;
  Ref<Camera> seeing;

  Finger& Of(int id) {
    std::unique_ptr<Finger>& finger = fingers[id];
    if (!finger) finger = std::make_unique<Finger>(), finger->id = id;
    return *finger;
  }
};
thread_local TouchMessagesState touchMessages;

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

  void Look(const Panel& panel) {
    if (panel.ShownAlpha() > 0) LookBelow(panel.object, panel);
  }

  void LookBelow(SceneObject& object, const Panel& panel) {
    if (const auto box = object.Find<BoxCollider>(); box && box->IsEnabled()) Try(*box, panel);
    for (int i = 0; i < object.ChildCount(); ++i)
      if (SceneObject& child = object.Child(i); child.IsActive() && !child.Find<Panel>()) LookBelow(child, panel);
  }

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

Finger& Finger::Current() { return touchMessages.current ? *touchMessages.current : touchMessages.Of(0); }

Vector2 Finger::PlaceIn(const SceneObject& object) const {
  const Ref<Camera> eye = camera ? camera : WidgetRoot::MainCamera();
  if (!eye) return {};
  const Ray ray = eye->ScreenRay(position);
  const Vector3 from = object.PointToLocal(ray.origin), way = object.PointToLocal(ray.At(1)) - from;
  const Vector3 place = way.z != 0 ? from - way * (from.z / way.z) : from;
  return {place.x, place.y};
}

Ref<Camera> TouchMessages::SeeingCamera() { return touchMessages.seeing; }

TouchHit TouchMessages::HitAt(Vector2 screenPoint) {
  auto cameras = Camera::All();
  std::ranges::reverse(cameras);
  for (const auto& camera : cameras) {
    Search search{camera->ScreenRay(screenPoint), camera->farDistance - camera->nearDistance, {}, {}};
    for (const auto& panel : PanelLayout::Panels())
      if (camera->layers >> panel->object.Layer() & 1) search.Look(*panel);
    search.hit.camera = camera;
    if (search.hit.object) return search.hit;
  }
  return {};
}

void TouchMessages::Step() {
  for (const Touch& touch : std::vector(Input::Touches())) {
    Finger& finger = touchMessages.Of(touch.finger);
    touchMessages.current = &finger;
    Follow(finger, touch);
  }
  touchMessages.seeing = nullptr;
}

void TouchMessages::Follow(Finger& finger, const Touch& touch) {
  const bool begins = touch.phase == TouchPhase::Began;
  finger.position = touch.position;
  finger.movement = begins ? Vector2{} : touch.movement;
  finger.totalMovement = begins ? Vector2{} : finger.totalMovement + touch.movement;

  const TouchHit hit = HitAt(touch.position);
  const Ref<SceneObject> underBefore = std::exchange(finger.under, hit.object);
  if (hit.object) finger.camera = hit.camera, finger.hit = hit.point;
  touchMessages.seeing = finger.camera;

  if (begins) return Press(finger);
  // One whose object is gone or was switched off tells nobody anything until it comes down again.
  if (finger.pressed && !finger.pressed->IsActive()) finger.pressed = nullptr;
  if (finger.pressed) Drag(finger, underBefore);
  if (touch.HasEnded()) Release(finger, touch.phase == TouchPhase::Cancelled);
}

void TouchMessages::Press(Finger& finger) {
  finger.pressed = finger.under;
  finger._isClick = true;
  finger._pressedSomething = bool(finger.pressed);
  if (!finger.pressed) return;
  finger.pressed->Send("OnHover", true);
  if (finger.pressed) finger.pressed->Send("OnPress", true);
}

void TouchMessages::Drag(Finger& finger, const Ref<SceneObject>& underBefore) {
  if (finger.movement.SquaredLength() > 0) finger.pressed->Send("OnDrag", finger.movement);
  if (finger.under == underBefore) return;
  if (underBefore) underBefore->Send("OnDragOut", finger.pressed);
  if (finger.under) finger.under->Send("OnDragOver", finger.pressed);
}

void TouchMessages::Release(Finger& finger, bool isCancelled) {
  const Ref<SceneObject> pressed = finger.pressed, under = finger.under;
  if (pressed) pressed->Send("OnHover", false);
  if (pressed) pressed->Send("OnPress", false);
  if (!isCancelled) {
    if (pressed && under == pressed && finger._isClick) {
      SelectFieldOn(pressed);
      if (pressed) pressed->Send("OnClick");
    } else if (pressed && under && under != pressed) {
      under->Send("OnDrop", pressed);
    } else if (!finger._pressedSomething) {
      SelectFieldOn(nullptr);  // a tap beside everything puts the keyboard away
    }
  }
  finger.pressed = nullptr;
}

void TouchMessages::SelectFieldOn(const Ref<SceneObject>& object) {
  if (const Ref<InputField> field = object ? object->Find<InputField>() : nullptr) field->Select();
  else if (const Ref<InputField> selected = InputField::Selected()) selected->Deselect();
}
