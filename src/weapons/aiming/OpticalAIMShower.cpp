#include "weapons/aiming/OpticalAIMShower.h"

#include "engine/core/content/Describe.h"

DESCRIBE(OpticalAIMShower, WeaponInterfaceChanger) {}
