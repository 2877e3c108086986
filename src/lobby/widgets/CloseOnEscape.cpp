/*
 * Turns a fresh press of Escape into an OnClick on its object, as long as ReachablePoint finds a
 * spot on it.
 */
#include "lobby/widgets/CloseOnEscape.h"

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/widgets/touch/Touchables.h"

DESCRIBE(CloseOnEscape, Component) {}

void CloseOnEscape::Update() {
  if (!Input::WentDown("Escape") || !ReachablePoint(object)) return;
  Input::Clear();  // what this uncovers stays open
  object.Send("OnClick");
}
