/*
 * Fits the lobby to the screen's shape once, in Wake; a later change of size isn't followed.
 */
#include "lobby/scene/ScreenShape.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetRoot.h"

DESCRIBE(ChangePositionForWide, Component) { FIELD(isLeft); }

DESCRIBE(ChangeTextureByAspect, Component) {
  FIELD(tex16_9).Required();
  FIELD(tex4_3).Required();
  FIELD(root).Required();
  FIELD(background).Required();
}

void ChangePositionForWide::Wake() {
  // Integer division cuts the ratio to 177 for 1920 by 1080. An upright 1080 by 1920 gives 56 and
  // moves nothing.
  if (Screen::Width() * 100 / Screen::Height() == 177)
    object.SetLocalPosition(object.LocalPosition() + Vector3::Right * (isLeft ? -20 : 20));
}

void ChangeTextureByAspect::Wake() {
  const int longSide = std::max(Screen::Width(), Screen::Height()),
            shortSide = std::min(Screen::Width(), Screen::Height());
  // The border lies at 1.45, between both shapes: 1024 by 768 compares 102400 with 111360 and
  // takes tex4_3.
  background->texture = longSide * 100 < shortSide * 145 ? tex4_3 : tex16_9;
  root->manualWidth = background->width = longSide;
  root->manualHeight = background->height = shortSide;
}
