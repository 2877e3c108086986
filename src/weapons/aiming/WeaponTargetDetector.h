#pragma once

#include <vector>

#include "engine/core/Component.h"

class BaseWeapon;
class Mortal;

/// Finds what a homing weapon flies to.
// STAND-IN: only the list of targets; none is chosen
class WeaponTargetDetector : public Component {
 public:
  Ref<BaseWeapon> myWeapon;

  static void InsertToTargetList(Mortal& target);
  static void RemoveFromTargetList(Mortal& target);

 private:
  static thread_local std::vector<Ref<Mortal>> _targetList;
};
