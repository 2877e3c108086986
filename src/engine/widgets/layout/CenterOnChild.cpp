/*
 * Picks the active child nearest to the middle when a drag of the view or its bars ends, and has
 * the view spring to it. It also does so once at Start. onCenter runs as the move begins and
 * onRest when the spring arrives.
 */
#include "engine/widgets/layout/CenterOnChild.h"

#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/ScrollView.h"
#include "engine/widgets/layout/SpringMover.h"

DESCRIBE(CenterOnChild, Component) { FIELD(strength); }

void CenterOnChild::Start() {
  if (const auto view = object.FindAbove<ScrollView>()) {
    view->onDragFinished.Set(this, &CenterOnChild::DragFinished);
    for (const auto& bar : {view->horizontalBar, view->verticalBar})
      if (bar) bar->onDragFinished.Set(this, &CenterOnChild::DragFinished);
  }
  Recenter();
}

void CenterOnChild::DragFinished() {
  if (IsActive()) Recenter();
}

void CenterOnChild::Recenter() {
  const auto view = object.FindAbove<ScrollView>();
  if (!view) return;
  // The content will still glide by this much, so the point now that far back is the one that ends
  // in the middle.
  const Vector3 target = view->WorldCenter() - view->momentum * (view->momentumAmount / 10);
  Ref<SceneObject> nearest;
  for (const auto& child : object.Children())
    if (child->IsActive() && (!nearest || Distance(child->Position(), target) < Distance(nearest->Position(), target)))
      nearest = child;
  if (nearest) CenterOn(*nearest);
}

void CenterOnChild::CenterOn(SceneObject& child) {
  const auto view = object.FindAbove<ScrollView>();
  if (!view) return;
  _centered = child;
  view->Center(child.Position(), strength).onArrived.Set(this, &CenterOnChild::Arrived);
  onCenter();
}

void CenterOnChild::Arrived() { onRest(); }
