/*
 * Registers the component and reports a default-constructed vector as the stick's position.
 */
#include "controls/JoystickCarControll.h"

#include "engine/core/Describe.h"

DESCRIBE(JoystickCarControll, Component) {}

Vector3 JoystickCarControll::joysticPosition() { return {}; }
