#pragma once

#include "engine/core/Component.h"

class ParaboloidJoystickUI;
class Sprite;

/// An arrow beside the stick that says where the thumb is pushed to.
class JoystickArrowUI : public Component {
 public:
  Ref<Sprite> _arrow;
  Ref<ParaboloidJoystickUI> _joystickScript;
  float _speedOfAppearance = 10;
  float _distanceToEnableArrow = 0.8f;  // in rings
  float _multiForYScale = 3;

  void LateUpdate() override;
};
