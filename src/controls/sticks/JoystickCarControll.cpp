#include "controls/sticks/JoystickCarControll.h"

#include "engine/core/content/Describe.h"

DESCRIBE(JoystickCarControll, Component) {}

Vector3 JoystickCarControll::joysticPosition() { return {}; }
