#pragma once

#include "weapons/firing/BaseWeapon.h"

class GrenadeWeapon : public BaseWeapon {
 public:
  bool IsThrowingGrenade() const { return false; }
};
