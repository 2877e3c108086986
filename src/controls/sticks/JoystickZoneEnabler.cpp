#include "controls/sticks/JoystickZoneEnabler.h"

#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"

DESCRIBE(JoystickZoneEnabler, Component) {
  field("joyZoneLeft", &JoystickZoneEnabler::joyZoneLeft).Required();
  field("joyZoneRight", &JoystickZoneEnabler::joyZoneRight).Required();
}

void JoystickZoneEnabler::OnEnable() {
  joyZoneLeft->SetActive(!settings::LeftHandControlEnable());
  joyZoneRight->SetActive(settings::LeftHandControlEnable());
}
