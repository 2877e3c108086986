/*
 * Recomputes in every frame where each child stands, from its index and the middle of the scroll
 * view alone. No scroll state is kept, so a jump of any length comes out right.
 */
#include "engine/widgets/layout/WrapLayout.h"

#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/ScrollView.h"

DESCRIBE(WrapLayout, Component) {
  FIELD(itemSize);
  FIELD(cullsOutside);
}

void WrapLayout::OnEnable() {
  if (const auto view = object.FindAbove<ScrollView>()) view->staysWithinContent = false;  // it has no end
  LayOut();
}

void WrapLayout::OnDisable() {
  if (const auto view = object.FindAbove<ScrollView>()) view->staysWithinContent = true;
}

void WrapLayout::LateUpdate() { LayOut(); }

void WrapLayout::LayOut() {
  const auto view = object.FindAbove<ScrollView>();
  const auto panel = view ? view->object.Find<Panel>() : nullptr;
  if (!panel || itemSize <= 0) return;

  const bool isHorizontal = view->movesX;
  const Vector3 center = object.PointToLocal(view->WorldCenter());
  // Items run downward in a vertical strip while y points up, hence the sign here and again when
  // the place is written.
  const double middle = isHorizontal ? center.x : -center.y;
  const double reach = (isHorizontal ? panel->clipSize.x : panel->clipSize.y) / 2 + itemSize / 2;
  const double length = static_cast<double>(itemSize) * object.ChildCount();

  int index = 0;
  for (const auto& item : object.Children()) {
    const double first = static_cast<double>(itemSize) * index++;
    // Shifts by whole strips to the copy nearest the middle. With 5 items of 100 and the middle at
    // 730, item 0 goes to 500 and item 4 to 900. Without children the loop never divides by the
    // zero length.
    const double place = first + std::round((middle - first) / length) * length;
    Vector3 position = item->LocalPosition();
    (isHorizontal ? position.x : position.y) = static_cast<float>(isHorizontal ? place : -place);
    if (position != item->LocalPosition()) item->SetLocalPosition(position);
    if (cullsOutside) item->SetActive(std::abs(place - middle) < reach);
  }
}
