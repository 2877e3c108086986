/*
 * Rescales its widget in LateUpdate so that it fits the screen less a margin on every side,
 * keeping its proportions.
 */
#include "lobby/widgets/FillsScreen.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetRoot.h"

DESCRIBE(FillsScreen, Component) {
  FIELD(largest);
  FIELD(margin);
}

void FillsScreen::LateUpdate() {
  const Widget& widget = *object.Find<Widget>();
  const Vector2 room = object.FindAbove<WidgetRoot>()->ScreenSize() - Vector2{margin, margin} * 2;
  // A widget of 400 by 300 in a room of 520 by 272 could grow 1.3 times in width but 0.907 times
  // in height, so it gets 0.907.
  const float scale =
      std::min({largest, room.x / static_cast<float>(widget.width), room.y / static_cast<float>(widget.height)});
  if (object.LocalScale().x != scale) object.SetLocalScale(Vector3::One * scale);
}
