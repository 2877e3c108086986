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
  float leftHandShift = 0;  // to the right, beside its mirrored place
};
const std::vector<MovableControl>& MovableControls();

/// All that is drawn of a control hangs on an object that is called so: who plays with keys does not see it.
constexpr const char* ControlFace = "shown";
/// Room for a control with such a face.
Area ForFingers(const Area& area);
/// The same for one that the player may move: `AddRoundButton(AtControl(window, "Jump"), "jump")`.
Area AtControl(SceneObject& window, std::string_view key);
/// For another one, which stays where the player has switched the first off.
Area InPlaceOf(SceneObject& window, std::string_view key);
/// A stick takes touches beside its ring, too, and the player may enlarge it.
void LayBeneathButtons(SceneObject& stick);

/// The lower corners of the screen, below that object. Made at the first call.
struct Corners {
  Widget &left, &right;
};
Corners CornersOf(SceneObject& parent);
