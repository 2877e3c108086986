#include "weapons/aiming/OpticalWeapon3D.h"

#include "engine/core/content/Describe.h"

DESCRIBE(OpticalWeapon3D, Component) {}
