#include "weapons/equipping/EquipmentWeaponManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(EquipmentWeaponManager, Component) {}
