#pragma once

#include "engine/core/Component.h"

/// A pedal or another button of a vehicle. A finger may slide from one to the next.
class JoystickButtonController : public Component {
 public:
  enum class buttonDirection : int { Forward, Back, Left, Right, Stop, CamLeft, CamRight, HandBrake, Boost, Jump };

  buttonDirection butDirection = buttonDirection::Forward;

  /// 1 is pressed, 0 let go.
  void EventClick(float value);

  void OnDisable() override;
  void OnPress(bool isDown) { EventClick(isDown ? 1 : 0); }
  void OnDragOver() { EventClick(1); }
  void OnDragOut() { EventClick(0); }
  void OnDrop() { EventClick(0); }
};
