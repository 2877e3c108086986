#pragma once

#include "engine/core/Component.h"

/// Puts the weapons that a player owns into his character's hands.
// STAND-IN: no weapon is equipped
class EquipmentWeaponManager : public Component {
 public:
  Routine EquipeAllWeapon() { co_return; }
};
