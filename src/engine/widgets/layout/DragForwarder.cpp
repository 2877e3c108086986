#include "engine/widgets/layout/DragForwarder.h"

#include "engine/widgets/layout/DragDropItem.h"
#include "engine/widgets/layout/ScrollView.h"
#include "engine/widgets/touch/Finger.h"

DESCRIBE(DragForwarder, Component) {
  FIELD(view);
  OPERATION(OnPress);
  OPERATION(OnDrag);
  OPERATION(OnWheel);
}

void DragForwarder::Start() {
  if (!view) view = object.FindAbove<ScrollView>();
}

void DragForwarder::OnPress(bool isPressed) {
  if (!view || !IsEnabled()) return;
  if (isPressed) view->Press(Finger::Current());
  else view->Release(Finger::Current());
}

/// An item that can be lifted follows the finger itself; once the view scrolls, it cannot be lifted any more.
void DragForwarder::OnDrag(Vector2) {
  const auto item = object.Find<DragDropItem>();
  if (!view || !IsEnabled() || (item && item->isInteractable)) return;
  view->Drag(Finger::Current());
  if (item && view->IsDraggedBy(Finger::Current())) item->Forget();
}

void DragForwarder::OnWheel(int32_t notches) {
  if (view && IsEnabled()) view->Turn(notches);
}
