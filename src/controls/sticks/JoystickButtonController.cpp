/*
 * Turns presses and drags on a vehicle's button into values in BasicInput, which all these buttons
 * share. Steering goes through SteerTo, since left and right write the same value with opposite
 * signs; pedals and the other inputs go through Press, which also tells the camera zone.
 */
#include "controls/sticks/JoystickButtonController.h"

#include "controls/sticks/CameraZone.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/core/content/Describe.h"
#include "vehicles/cars/BasicInput.h"

DESCRIBE(JoystickButtonController, Component) {
  FIELD(butDirection);
  OPERATION(OnPress);
  OPERATION(OnDragOver);
  OPERATION(OnDragOut);
  OPERATION(OnDrop);
}

namespace {

/// Letting go of one side does not straighten a wheel that the other side holds by now.
void SteerTo(float side, float value) {
  // A release of the left side, -1, while LeftRight is 1 gives the product -1 and changes nothing;
  // while it is -1 the product is 1 and the wheel straightens.
  if (value > 0 || BasicInput::LeftRight * side > 0) BasicInput::LeftRight = side * value;
}

void Press(float& input, float value) {
  // Sent on presses and releases alike. A zone whose finger is still down only forgets that
  // finger, any other is let go completely.
  if (const Ref<CameraZone> zone = CameraZoneEnabler::GetCameraZone()) zone->OnPress(false);
  input = value;
}

}  // namespace

void JoystickButtonController::OnDisable() {
  if (CameraZoneEnabler::instance) EventClick(0);
}

void JoystickButtonController::EventClick(float value) {
  using enum buttonDirection;
  switch (butDirection) {
    case Forward:
      return Press(BasicInput::Forward, value);
    case Back:
      return Press(BasicInput::Back, value);
    case Left:
      return SteerTo(-1, value);
    case Right:
      return SteerTo(1, value);
    case Stop:
    case HandBrake:
      return Press(BasicInput::HandBrake, value);
    case Boost:
      return Press(BasicInput::Boost, value);
    case Jump:
      return Press(BasicInput::carJump, value);
    case CamLeft:
    case CamRight:
      return;  // they turn an orbit camera, and vehicles have none
  }
}
