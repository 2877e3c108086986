#pragma once

#include <string_view>
#include <vector>

#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/Widget.h"

class SceneObject;

/// A control of the match that the player may move and scale. The HUD and the editor both take its place from here.
struct MovableControl {
  const char* key;
  const char* icon;  // in the editor
  Side side;
  Vector2 way;  // of its middle from the lower corner of that side
  float size;
  bool canBeDisabled = false;
  bool isForCars = false;
};
const std::vector<MovableControl>& MovableControls();

/// Room for that control in a window of the HUD: `AddRoundButton(AtControl(window, "Jump"), "jump")`.
Area AtControl(SceneObject& window, std::string_view key);

/// The lower corners of the screen, below that object. Made at the first call.
struct Corners {
  Widget &left, &right;
};
Corners CornersOf(SceneObject& parent);
