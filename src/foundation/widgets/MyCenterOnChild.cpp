/*
 * Snaps a scroll view to one of this object's children. Recenter runs at the start, on request and
 * when a drag of the view or of its bars ends; it picks the child nearest to where the view is
 * heading, perhaps swaps it for a neighbour, and hands it to CenterOn, which starts the spring and
 * raises the event. RecenterScroll adds the tap: it asks for the same when a press ends without a
 * drag.
 */
#include "foundation/widgets/MyCenterOnChild.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/ScrollView.h"
#include "engine/widgets/layout/SpringMover.h"
#include "engine/widgets/touch/Finger.h"
#include "engine/widgets/touch/TouchMessages.h"

DESCRIBE(MyCenterOnChild, EventCommander) {
  FIELD(springStrength);
  FIELD(nextPageThreshold);
  OPERATION(Recenter);
}
DESCRIBE(RecenterScroll, Component) {
  FIELD(centerSript);
  OPERATION(OnPress);
  OPERATION(OnDrag);
}

void MyCenterOnChild::Init() {
  EventCommander::Init();
  InitEvents({"CenterOnChild"});
}

void MyCenterOnChild::Start() {
  EventCommander::Start();
  Recenter();
}

bool MyCenterOnChild::FindView() {
  if (mScrollView) return true;
  mScrollView = object.FindAbove<ScrollView>();
  if (!mScrollView) {
    Log::Warning("\"", object.name, "\" centres nothing: there is no scroll view above it");
    SetEnabled(false);
    return false;
  }
  // Reached once per view, because later calls return at the cached mScrollView above.
  mScrollView->onDragFinished.Set(this, &MyCenterOnChild::DragFinished);
  for (const Ref<ScrollBar>& bar : {mScrollView->horizontalBar, mScrollView->verticalBar})
    if (bar) bar->onDragFinished.Set(this, &MyCenterOnChild::DragFinished);
  return true;
}

void MyCenterOnChild::DragFinished() {
  if (IsEnabled()) Recenter();
}

void MyCenterOnChild::Recenter() {
  if (!FindView()) return;
  // Aims ahead of the present middle, to where the remaining momentum would carry the view; the
  // momentum must be read before the next line clears it.
  const Vector3 target = mScrollView->WorldCenter() - mScrollView->momentum * (mScrollView->momentumAmount / 10);
  mScrollView->momentum = {};
  Ref<SceneObject> nearest = Nearest(target);

  const bool isTouched = bool(TouchMessages::SeeingCamera());
  // A drag too short to bring another child nearest can still turn the page: with a threshold of
  // 50, a drag of -80 moves on to the child with the next larger x.
  if (nextPageThreshold != 0 && isTouched && nearest && nearest == mCenteredObject) {
    const Vector2 way = Finger::Current().totalMovement;
    const float drag = mScrollView->movesX == mScrollView->movesY ? way.Length() : mScrollView->movesX ? way.x : way.y;
    if (std::abs(drag) > std::abs(nextPageThreshold)) nearest = Neighbour(drag < 0);
  }
  CenterOn(nearest);
}

Ref<SceneObject> MyCenterOnChild::Nearest(Vector3 place) const {
  const auto children = object.Children();
  // Squared lengths order the children as real ones would; a tie goes to the earlier child.
  const auto nearest = std::ranges::min_element(
      children, {}, [&](const Ref<SceneObject>& child) { return (child->Position() - place).SquaredLength(); });
  return nearest == children.end() ? nullptr : *nearest;
}

/// On that side of the centred child; at either end it stays.
Ref<SceneObject> MyCenterOnChild::Neighbour(bool next) const {
  const Vector3 here = mCenteredObject->LocalPosition();
  Ref<SceneObject> best = mCenteredObject;
  float shortest = Infinity;
  for (const Ref<SceneObject>& child : object.Children()) {
    const Vector3 place = child->LocalPosition();
    if (next ? place.x <= here.x : place.x >= here.x) continue;
    if (const float distance = Distance(place, here); distance <= shortest) {
      shortest = distance;
      best = child;
    }
  }
  return best;
}

void MyCenterOnChild::CenterOn(const Ref<SceneObject>& target) {
  if (!mScrollView) return;
  mCenteredObject = target;
  if (target) mScrollView->Center(target->Position(), springStrength).onArrived.Set(this, &MyCenterOnChild::Arrived);
  RiseEvent(Ref<Object>(this), "CenterOnChild", {Ref<Object>(mCenteredObject)});
}

void RecenterScroll::Start() {
  if (!centerSript) centerSript = object.FindBelow<MyCenterOnChild>();
}

void RecenterScroll::OnPress(bool isPressed) {
  if (isPressed) return;
  if (centerSript && !isDrag) centerSript->Recenter();
  // Cleared on release and not on press, so that the check above still sees what OnDrag noted.
  isDrag = false;
}
