#pragma once

#include <optional>
#include <string>

#include "engine/maths/Color.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/ActionList.h"

/// Runs its click list when its object is tapped, and gives a widget the look of its state. Touches reach it through
/// the box collider on its object. Its enabled flag is a switch of its own: without it the button looks disabled and
/// runs nothing.
class Button : public Component {
 public:
  enum class State : uint8_t { Normal, Pressed, Disabled };

  Ref<Widget> target;  // takes the colours and, a sprite, the pictures; else the widget on the same object does
  std::optional<Color> normalColor;  // else that which the target has when the button wakes
  Color pressedTint{0.75f, 0.75f, 0.75f, 1};
  Color disabledColor{0.55f, 0.59f, 0.68f, 0.8f};
  std::string normalSprite, pressedSprite, disabledSprite;  // an empty one leaves the picture as it is
  bool showsPresses = true;                                 // off where other code calls Show
  bool staysPressed = false;                                // also when the finger leaves
  ActionList onClick;

  void Show(State state);
  State Shown() const { return _state; }

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;

  void OnPress(bool isPressed);
  void OnDragOver(Ref<SceneObject> pressed);
  void OnDragOut(Ref<SceneObject> pressed);
  void OnClick();

 private:
  void Apply();

  State _state = State::Normal;
  Color _color;  // as given to the target last
  std::string _sprite;
};
