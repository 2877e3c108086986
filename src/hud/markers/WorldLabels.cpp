/*
 * Ties markers on the screen to things in the world. A follower projects its target through the
 * game camera and back out through the interface camera once a frame. A group of parked vehicles
 * runs a routine while the local player is in its trigger, and that routine places the one marker
 * which all groups share. The invisibility bar only takes the values it is given.
 */
#include "hud/markers/WorldLabels.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/controls/Slider.h"
#include "hud/Showing.h"

DESCRIBE(UIFollowTarget, Component) {
  FIELD(target);
  FIELD(gameCamera);
  FIELD(uiCamera);
  FIELD(nick).Required();
  FIELD(isVisible);
}

DESCRIBE(StaticCarGroupIndicator, Component) {
  FIELD(distanceForShow);
  FIELD(offset);
  FIELD(staticObj);
  FIELD(_indicatorPrefab).Required();
}

thread_local Ref<SceneObject> StaticCarGroupIndicator::_indicator;

DESCRIBE(InvisibleIndicator, Component) {
  FIELD(slider).Required();
  FIELD(maxTime);
}

thread_local Ref<InvisibleIndicator> InvisibleIndicator::instance;

DESCRIBE(InvisibleItemUI, Component) {}
DESCRIBE(CustomInvisibleItemUI, Component) {}

void UIFollowTarget::Start() {
  if (!target) return SetEnabled(false);
  if (!gameCamera) gameCamera = Camera::Drawing(target->Layer());
  if (!uiCamera) uiCamera = Camera::Drawing(object.Layer());
  nick->SetActive(false);
}

void UIFollowTarget::LateUpdate() {
  if (!target || !gameCamera) return;
  nick->SetActive(isVisible);
  if (isVisible) {
    object.SetPosition(uiCamera->ViewportToWorld(gameCamera->WorldToViewport(target->Position())));
    // The projection also yields a depth; it is dropped to keep the object in the plane of its
    // parent.
    object.SetLocalPosition({object.LocalPosition().x, object.LocalPosition().y, 0});
  }
  OnUpdate(isVisible);
}

// --- Parked vehicles ---

namespace {

bool IsMyBody(const Collider& collider) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player && &collider.object == &player->object;
}

}  // namespace

void StaticCarGroupIndicator::Start() {
  if (staticObj.empty()) staticObj = object.Children();
  Indicator().SetActive(false);
}

SceneObject& StaticCarGroupIndicator::Indicator() const {
  // The first group to ask builds the marker from its own prefab; the others then reuse it,
  // whatever prefab they have.
  if (!_indicator) {
    _indicator = SceneObject::Create("StaticCarIndicator");
    CopyBelow(*_indicatorPrefab, *_indicator);
  }
  return *_indicator;
}

void StaticCarGroupIndicator::OnTriggerEnter(Collider& other) {
  if (!IsMyBody(other)) return;
  // Stops an earlier search first, so that entering twice never leaves two routines moving the
  // marker.
  _chkDistance.Stop();
  _chkDistance = StartRoutine(CheckDistance(other.object));
}

void StaticCarGroupIndicator::OnTriggerExit(Collider& other) {
  if (!IsMyBody(other)) return;
  _chkDistance.Stop();
  Indicator().SetActive(false);
}

Routine StaticCarGroupIndicator::CheckDistance(Ref<SceneObject> player) {
  while (player) {
    Ref<SceneObject> nearest;
    const bool isRiding = PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->CurrentCar();
    // No distance is below 0, so while riding nothing counts as near and the marker goes off. On
    // foot the limit starts at `distanceForShow` and shrinks with each closer vehicle: at 3,
    // distances of 2.5 and 1.8 leave the second one.
    float least = isRiding ? 0 : distanceForShow;
    for (const Ref<SceneObject>& vehicle : staticObj) {
      // A vehicle that is gone gets the limit itself as its distance and is skipped by the next
      // line.
      const float distance = vehicle ? (vehicle->Position() - player->Position()).Length() : least;
      if (distance >= least) continue;
      least = distance;
      nearest = vehicle;
    }
    Indicator().SetActive(bool(nearest));
    if (nearest) Indicator().SetPosition(nearest->Position() + offset);
    co_await Seconds(0.2);
  }
}

// --- Invisibility ---

void InvisibleIndicator::Wake() {
  // Set before the object goes off, so others can still reach it through `instance` to show it.
  instance = this;
  object.SetActive(false);
}

void InvisibleIndicator::SetTime(float seconds) { slider->SetValue(Share(seconds, maxTime)); }
