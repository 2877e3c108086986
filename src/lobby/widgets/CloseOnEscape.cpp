#include "lobby/widgets/CloseOnEscape.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/widgets/touch/Touchables.h"

DESCRIBE(CloseOnEscape, Component) {}

void CloseOnEscape::Update() {
  thread_local int usedInFrame = -1;  // what this one uncovers stays open
  if (!Input::WentDown("Escape") || usedInFrame == Clock::FrameNumber() || !ReachablePoint(object)) return;
  usedInFrame = Clock::FrameNumber();
  object.Send("OnClick");
}
