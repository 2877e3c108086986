/*
 * Lets a finger lift an item after a delay, carries it on a panel above the rest and drops it.
 * OnPress notes the finger, Update marks the item liftable once the delay has passed, and the next
 * OnDrag lifts and moves it. LateUpdate notices the end of the press and calls OnDropped, or
 * PutBack on a cancelled touch. PutBack relies on the home, place and position that OnLift saved.
 */
#include "engine/widgets/layout/DragDropItem.h"

#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/touch/Finger.h"

DESCRIBE(DragDropItem, Component) {
  FIELD(holdDelay);
  OPERATION(OnPress);
  OPERATION(OnDrag);
}

namespace {

/// Above every other panel of the item's interface.
SceneObject& TopPanel(SceneObject& item) {
  constexpr std::string_view name = "Carried";
  const auto root = item.FindAbove<WidgetRoot>();
  SceneObject& top = root ? root->object : item.Root();
  // One panel is shared by all items below the same root and made at the first lift.
  if (const auto panel = top.Child(name)) return *panel;
  SceneObject& panel = SceneObject::Create(std::string(name), &top);
  panel.SetLayer(top.Layer());
  panel.Add<Panel>().depth = 100'000;
  return panel;
}

}  // namespace

// --- Holding ---

void DragDropItem::OnPress(bool isPressed) {
  if (!isPressed) {
    // Another finger's release does not end the hold.
    if (touch.Get() == &Finger::Current()) Forget();
  } else if (!touch) {
    touch = Finger::Current();
    liftTime = Clock::RealTime() + holdDelay;
  }
}

void DragDropItem::Update() { isInteractable = touch && Clock::RealTime() >= liftTime; }

void DragDropItem::Forget() {
  touch = nullptr;
  isInteractable = false;
}

// --- Carrying ---

void DragDropItem::OnDrag(Vector2) {
  Finger& finger = Finger::Current();
  if (!_carrier && isInteractable && touch.Get() == &finger) {
    finger.CancelClick();
    _carrier = finger;
    OnLift();
  }
  if (_carrier.Get() != &finger) return;
  const Vector3 before = std::exchange(_held, HeldPoint(finger));
  // OnLift may just have changed the parent, so both points are converted by the present one.
  const Vector3 way = object.Parent()->PointToLocal(_held) - object.Parent()->PointToLocal(before);
  OnCarry({way.x, way.y});
}

void DragDropItem::OnLift() {
  _home = object.Parent();
  _place = object.SiblingIndex();
  _position = object.LocalPosition();
  _collider = object.Find<Collider>();
  if (_collider) _collider->SetEnabled(false);
  object.SetParent(&TopPanel(object));
}

void DragDropItem::OnCarry(Vector2 way) { object.SetLocalPosition(object.LocalPosition() + Vector3{way.x, way.y, 0}); }

Vector3 DragDropItem::HeldPoint(const Finger& finger) const {
  const Vector2 place = finger.PlaceIn(object);
  return object.PointToWorld({place.x, place.y, 0});
}

/// Here and not in OnPress, which derived classes replace.
void DragDropItem::LateUpdate() {
  // Kept fresh until the lift, so that carrying starts from the latest point and not from where
  // the press began.
  if (touch && !_carrier) _held = HeldPoint(*touch);
  if (_carrier && _home && !_home->IsActive()) return PutBack();  // its window was closed
  if (!_carrier || _carrier->pressed.Get() == &object) return;
  const Touch* last = Input::TouchOf(_carrier->id);
  const bool isCancelled = last && last->phase == TouchPhase::Cancelled;
  const Ref<SceneObject> target = _carrier->under;
  // Cleared before the drop, so IsCarried is already false inside OnDropped.
  _carrier = nullptr;
  if (isCancelled) PutBack();
  else OnDropped(target);
}

void DragDropItem::OnDropped(Ref<SceneObject>) { PutBack(); }

void DragDropItem::OnDisable() {
  Forget();
  if (_carrier) PutBack();
}

void DragDropItem::PutBack() {
  _carrier = nullptr;
  if (_collider) _collider->SetEnabled(true);
  if (!_home) return;
  object.SetParent(_home.Get());
  // Index and local position count within the parent, so they follow SetParent.
  object.SetSiblingIndex(_place);
  object.SetLocalPosition(_position);
  if (const auto grid = _home->FindAbove<Grid>()) grid->LayOut();
}
