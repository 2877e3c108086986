/*
 * Declares a BaseWeapon that can also be asked about throwing.
 */
#pragma once

#include "weapons/BaseWeapon.h"

class GrenadeWeapon : public BaseWeapon {
 public:
  bool IsThrowingGrenade() const { return false; }
};
