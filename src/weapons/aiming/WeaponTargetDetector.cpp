#include "weapons/aiming/WeaponTargetDetector.h"

#include "combatants/health/Mortal.h"
#include "engine/core/content/Describe.h"

DESCRIBE(WeaponTargetDetector, Component) {}

thread_local std::vector<Ref<Mortal>> WeaponTargetDetector::_targetList;

void WeaponTargetDetector::InsertToTargetList(Mortal& target) {
  RemoveFromTargetList(target);
  _targetList.push_back(target);
}

void WeaponTargetDetector::RemoveFromTargetList(Mortal& target) {
  std::erase_if(_targetList, [&](const Ref<Mortal>& t) { return !t || t.Get() == &target; });
}
