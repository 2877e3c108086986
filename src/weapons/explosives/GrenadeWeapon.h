#pragma once

#include "weapons/firing/BaseWeapon.h"

// STAND-IN: nothing is thrown
class GrenadeWeapon : public BaseWeapon {
 public:
  bool IsThrowingGrenade() const { return false; }
  void UseExplosionRadiusBuff() {}
};
