/*
 * Holds the table of movable controls and turns its entries into places on the screen. AtControl
 * looks up a key, hangs a place on the lower left or right corner, and gives it a loader along
 * with a face to draw on. The corners are made once per parent and found again by name, so all
 * controls of a window share them.
 */
#include "content/controls/Layout.h"

#include <algorithm>

#include "controls/buttons/ButtonPositionLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/text/Text.h"

const std::vector<MovableControl>& MovableControls() {
  // Made at the first call and never changed, so references into it stay valid. Keys must be
  // unique, since a search takes the first match. The shift keeps left and right in order when the
  // sides are swapped: mirrored, CarButtonLeft would lie 100 from the right edge and
  // CarButtonRight 254, but moving them by -154 and 154 exchanges these places.
  static const std::vector<MovableControl> controls{
      {"Joystick", "dot", Side::Low, {169, 169}, 210},
      {"Jump", "jump", Side::High, {118, 118}, 124},
      {"Crouch", "crouch", Side::High, {238, 90}, 88, true},
      {"LieDown", "lie", Side::High, {341, 116}, 88, true},
      {"Shot", "shoot", Side::High, {250, 245}, 148},
      {"Shot2", "shoot", Side::Low, {76, 396}, 96, true},
      {"Aim", "aim", Side::High, {128, 362}, 96},
      {"Recharge", "reload", Side::High, {92, 250}, 84, true},
      {"Grenade", "grenade", Side::High, {236, 381}, 88},
      {"Detonator", "blast", Side::High, {352, 471}, 82},
      {"ShootingType", "more", Side::High, {378, 195}, 56, true},
      {"FreeLook", "eye", Side::High, {340, 372}, 82, true},
      {"Run", "run", Side::Low, {169, 338}, 84, true},
      {"OpenDoor", "door", Side::High, {486, 248}, 88},
      {"CarCall", "car", Side::Low, {272, 404}, 82, true},
      {"MechCall", "mech", Side::Low, {110, 530}, 118},

      {"CarJoystick", "wheel", Side::Low, {200, 130}, 210, false, true},
      {"CarButtonLeft", "back", Side::Low, {100, 104}, 136, false, true, -154},
      {"CarButtonRight", "next", Side::Low, {254, 104}, 136, false, true, 154},
      {"CarGas", "gas", Side::High, {106, 112}, 148, false, true},
      {"CarBrake", "brake", Side::High, {254, 84}, 116, false, true},
      {"CarHandBrake", "handbrake", Side::High, {232, 216}, 92, false, true},
      {"CarBoost", "lightning", Side::High, {100, 256}, 92, true, true},
      {"CarDoor", "door", Side::High, {384, 280}, 84, false, true},  // he who stands beside it sees it, too
      {"CarJump", "arrow_up", Side::Low, {90, 262}, 84, true, true},
  };
  return controls;
}

Corners CornersOf(SceneObject& parent) {
  const auto corner = [&](const char* name, Side side) -> Widget& {
    // Creates the corner only if no child has this name yet; renaming the new object is what lets
    // the next call find it.
    if (!parent.Child(name)) AtScreen(parent, side, Side::Low, {2, 2}, -1).parent->name = name;
    return *parent.Child(name)->Find<Widget>();
  };
  return {corner("left corner", Side::Low), corner("right corner", Side::High)};
}

Area AtControl(SceneObject& window, std::string_view key) {
  const auto control = std::ranges::find(MovableControls(), key, &MovableControl::key);
  // A misspelt key stops the building of the window at once instead of leaving a control without a
  // place.
  if (control == MovableControls().end()) throw std::invalid_argument(Join("no movable control is called ", key));
  const Corners corners = CornersOf(window);
  const bool isLeft = control->side == Side::Low;
  SceneObject& place = SceneObject::Create(Join("place of ", key), &(isLeft ? corners.left : corners.right).object);
  // The table measures inwards from the corner, so x is negated on the right: Jump at {118, 118}
  // goes to -118, 118.
  place.SetLocalPosition({isLeft ? control->way.x : -control->way.x, control->way.y, 0});

  ButtonPositionLoader& loader = place.Add<ButtonPositionLoader>();
  loader.keyButton = key;
  loader.leftButtonsWidget = corners.left;
  loader.rightButtonsWidget = corners.right;
  // The face is a child of the place, so it can be switched off while the place and its loader
  // stay active.
  loader._objectToDisable = SceneObject::Create(ControlFace, &place);
  return Inside(MakeGroup(*loader._objectToDisable, Vector2{control->size, control->size}));
}

Area InPlaceOf(SceneObject& window, std::string_view key) {
  const Area area = AtControl(window, key);
  // The area's parent lies below the place, so the loader is found by going up from it.
  area.parent->FindAbove<ButtonPositionLoader>()->takesOnlyThePlace = true;
  return area;
}

void LayBeneathButtons(SceneObject& stick) {
  // Every widget goes down by one, which keeps their order among themselves. Each further call
  // would lower them again.
  for (const Ref<Widget>& widget : stick.FindAllBelow<Widget>(Among::All)) --widget->depth;
}

Area ForFingers(const Area& area) {
  // Nests place and face as AtControl does, but without a loader, so the control stays where the
  // area puts it.
  return Inside(MakeGroup(SceneObject::Create(ControlFace, &area.Add("place")), area.Size()));
}
