#include "content/controls/Layout.h"

#include <algorithm>

#include "controls/buttons/ButtonPositionLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/text/Text.h"

const std::vector<MovableControl>& MovableControls() {
  static const std::vector<MovableControl> controls{
      {"Joystick", "dot", Side::Low, {169, 169}, 210},
      {"Jump", "jump", Side::High, {118, 118}, 124},
      {"Crouch", "crouch", Side::High, {226, 88}, 88, true},
      {"LieDown", "lie", Side::High, {326, 88}, 88, true},
  };
  return controls;
}

Corners CornersOf(SceneObject& parent) {
  const auto corner = [&](const char* name, Side side) -> Widget& {
    if (!parent.Child(name)) AtScreen(parent, side, Side::Low, {2, 2}, -1).parent->name = name;
    return *parent.Child(name)->Find<Widget>();
  };
  return {corner("left corner", Side::Low), corner("right corner", Side::High)};
}

Area AtControl(SceneObject& window, std::string_view key) {
  const auto control = std::ranges::find(MovableControls(), key, &MovableControl::key);
  if (control == MovableControls().end()) throw std::invalid_argument(Join("no movable control is called ", key));
  const Corners corners = CornersOf(window);
  const bool isLeft = control->side == Side::Low;
  SceneObject& place = SceneObject::Create(Join("place of ", key), &(isLeft ? corners.left : corners.right).object);
  place.SetLocalPosition({isLeft ? control->way.x : -control->way.x, control->way.y, 0});

  ButtonPositionLoader& loader = place.Add<ButtonPositionLoader>();
  loader.keyButton = key;
  loader.leftButtonsWidget = corners.left;
  loader.rightButtonsWidget = corners.right;
  loader._objectToDisable = SceneObject::Create("shown", &place);
  return {*loader._objectToDisable, Vector2{control->size, control->size}};
}
