#include "vehicles/WeaponCar.h"

#include "engine/core/Describe.h"

DESCRIBE(WeaponCar, Component) {}
