#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/widgets/ActionList.h"
#include "engine/widgets/Widget.h"

/// Runs its click list when its object is tapped, and gives a widget the look of its state. Touches reach it through
/// the box collider on its object; its enabled flag is a switch of its own and shows the disabled look.
class Button : public Component {
 public:
  enum class State : uint8_t { Normal, Pressed, Disabled };

  Ref<Widget> target;  // whose colour and, for a sprite, picture follow the state; else the one on the same object
  Color normalColor;
  Color pressedColor{0.72f, 0.72f, 0.72f, 1};
  Color disabledColor{0.5f, 0.5f, 0.5f, 1};
  std::string normalSprite, pressedSprite, disabledSprite;  // an empty one keeps what is there
  bool showsPresses = true;                                 // off for owners that call Show themselves
  bool staysPressed = false;                                // keeps the pressed look when the finger leaves
  ActionList onClick;

  State GetState() const { return _state; }
  void Show(State state);

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;
  void OnPress(bool isPressed);
  void OnDragOver(Ref<SceneObject> pressed);
  void OnDragOut(Ref<SceneObject> pressed);
  void OnClick();

 private:
  State _state = State::Normal;
};
