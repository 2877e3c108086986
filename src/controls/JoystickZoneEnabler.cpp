/*
 * Shows one of two joystick zones: the right one if left-hand control is on, otherwise the left
 * one. A change of the setting shows at the next OnEnable.
 */
#include "controls/JoystickZoneEnabler.h"

#include "engine/core/Describe.h"
#include "foundation/settings.h"

DESCRIBE(JoystickZoneEnabler, Component) {
  field("joyZoneLeft", &JoystickZoneEnabler::joyZoneLeft).Required();
  field("joyZoneRight", &JoystickZoneEnabler::joyZoneRight).Required();
}

void JoystickZoneEnabler::OnEnable() {
  joyZoneLeft->SetActive(!settings::LeftHandControlEnable());
  joyZoneRight->SetActive(settings::LeftHandControlEnable());
}
