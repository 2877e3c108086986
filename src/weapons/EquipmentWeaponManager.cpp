/*
 * Registers EquipmentWeaponManager as a component, with no fields described.
 */
#include "weapons/EquipmentWeaponManager.h"

#include "engine/core/Describe.h"

DESCRIBE(EquipmentWeaponManager, Component) {}
