/*
 * Keeps labels of the interface over things in the world. A target's position becomes a viewport
 * point of the world's camera, and PutIntoInterface() turns that into a place before the
 * interface's own camera. The name and object labels can also be held inside the screen's border,
 * while the lobby's name only follows its target.
 */
#include "combatants/looks/ScreenLabels.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetRoot.h"
#include "foundation/storage/settings.h"
#include "market/previews/CarInShopManager.h"
#include "market/shop/MarketControllerUI.h"

DESCRIBE(ScreenLabel, Component) {
  FIELD(target);
  FIELD(clampToScreen);
  FIELD(clampBorderSize);
}
DESCRIBE(NameLabel, ScreenLabel) {
  FIELD(isVisible);
  FIELD(nick);
}
DESCRIBE(ObjectLabel, ScreenLabel) { FIELD(netView); }
DESCRIBE(FloatingPlayerName, Component) {
  FIELD(target);
  FIELD(worldCamera).Required();
  FIELD(_lableLevel);
  FIELD(isFloating);
}

namespace {

void PutIntoInterface(SceneObject& label, Vector3 viewportPoint) {
  const Vector3 place = WidgetRoot::MainCamera()->ViewportToWorld(viewportPoint);
  // The depth is dropped, so that near and far targets have their labels in the same plane of the
  // interface.
  label.SetPosition({place.x, place.y, 0});
}

}  // namespace

Vector3 ScreenLabel::ClampedPlace(const Camera& camera, Vector3 offset) const {
  Vector3 seen = camera.object.PointToLocal(target->Position());
  // A target 3 behind the camera has z -3 and is treated as 1 in front, keeping its side; the
  // clamp below then brings it to the border if it lies outside.
  seen.z = std::max(seen.z, 1.0f);  // from behind the camera it would come out mirrored
  const Vector3 place = camera.WorldToViewport(camera.object.PointToWorld(seen + offset));
  // With a border of 0.05, a share of 1.3 becomes 0.95. The border must not be above 0.5, or the
  // lower bound would exceed the upper one, which std::clamp does not allow.
  const auto inside = [&](float share) { return std::clamp(share, clampBorderSize, 1 - clampBorderSize); };
  return {inside(place.x), inside(place.y), place.z};
}

void ScreenLabel::MoveTo(Vector3 place) { PutIntoInterface(object, place); }

// --- NameLabel ---

void NameLabel::SetTarget(SceneObject& newTarget, const std::string& newNick) {
  target = newTarget;
  nick = newNick;
}

void NameLabel::Start() {
  cam = Camera::Main();
  if (!cam && MarketControllerUI::instance) cam = MarketControllerUI::instance->mainCamera;
  // The text is written only here, so SetTarget() has to be called before Start() for its name to
  // be shown.
  object.Find<Label>()->text = nick;
}

void NameLabel::Update() {
  constexpr Vector3 offset{0, 2.4f, 0}, offScreen{-1000, -1000, -1000};
  // The label removes itself once it has nothing to follow or no camera to be seen by.
  if (!target || !cam) return Destroy(object);
  if (clampToScreen) MoveTo(ClampedPlace(*cam, offset));
  else MoveTo(isVisible ? cam->WorldToViewport(target->Position() + offset) : offScreen);
}

// --- ObjectLabel ---

void ObjectLabel::Start() {
  // A view found above replaces the one set in the field, except offline. Without any view the
  // target set by hand stays.
  if (const Ref<NetView> above = object.FindAbove<NetView>(); above && !settings::offlineMode()) netView = above;
  if (netView) target = netView->object;
  object.Find<Label>()->fontSize = 20;
}

void ObjectLabel::Update() {
  const Ref<Collider> body = target ? target->Find<Collider>() : nullptr;
  const Ref<Camera> cam = Camera::Main();
  if (!body || !cam || !(settings::offlineMode() || (netView && netView->IsMine()))) return;
  if (clampToScreen) return MoveTo(ClampedPlace(*cam, {}));
  // The collider's middle is taken relative to the target's position: a centre at 3.5 over a
  // position at 2 gives 1.5. Players have a fixed height instead.
  const float height = target->tag == "Player" ? 1 : body->WorldBounds().center.y - target->Position().y;
  const Vector3 place = cam->WorldToViewport(target->Position() + Vector3::Up * height);
  // Behind the camera the point would be mirrored, so the label stays where it last was.
  if (place.z >= 0) MoveTo(place);
}

// --- FloatingPlayerName ---

thread_local Ref<FloatingPlayerName> FloatingPlayerName::instance;

// Has to run before Update(), which OnEnable() calls too and which writes to both labels.
void FloatingPlayerName::Wake() {
  instance = this;
  _lableName = object.Find<Label>();
  if (!_lableLevel) _lableLevel = object.Child("lb_Level")->Find<Label>();
}

void FloatingPlayerName::DynamicNameChange(const std::string& name) { _lableName->text = name; }
void FloatingPlayerName::ActivateLevelLable() { _lableLevel->object.SetActive(true); }
void FloatingPlayerName::DeactivateLevelLable() { _lableLevel->object.SetActive(false); }

void FloatingPlayerName::Update() {
  _lableName->text = settings::tekName;
  _lableLevel->text = "1";
  const bool showsCar = CarInShopManager::instance && CarInShopManager::instance->IsActive();
  _lableName->SetEnabled(!showsCar);
  _lableLevel->SetEnabled(!showsCar);
}

void FloatingPlayerName::LateUpdate() {
  if (!target || !isFloating) return;
  _lableName->SetEnabled(true);
  PutIntoInterface(object, worldCamera->WorldToViewport(target->Position()));
}
