/*
 * Reads the left-hand setting on enabling and leaves one of the two zones active; a later change
 * waits for the next enabling.
 */
#include "controls/sticks/JoystickZoneEnabler.h"

#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"

DESCRIBE(JoystickZoneEnabler, Component) {
  FIELD(joyZoneLeft).Required();
  FIELD(joyZoneRight).Required();
}

void JoystickZoneEnabler::OnEnable() {
  joyZoneLeft->SetActive(!settings::LeftHandControlEnable());
  joyZoneRight->SetActive(settings::LeftHandControlEnable());
}
