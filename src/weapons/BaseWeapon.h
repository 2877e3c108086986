#pragma once

#include "net/SynchronizedGameObject.h"

/// A weapon in somebody's hands or on a vehicle.
class BaseWeapon : public SynchronizedGameObject {
 public:
  std::string name;  // its product's
  bool IsReloading() const { return false; }
};
