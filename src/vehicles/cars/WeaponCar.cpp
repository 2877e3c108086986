#include "vehicles/cars/WeaponCar.h"

#include "engine/core/content/Describe.h"

DESCRIBE(WeaponCar, Component) {}
