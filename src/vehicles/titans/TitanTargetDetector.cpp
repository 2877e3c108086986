#include "vehicles/titans/TitanTargetDetector.h"

#include "combatants/health/Mortal.h"
#include "engine/core/content/Describe.h"

DESCRIBE(TitanTargetDetector, Component) {
  FIELD(minAimZoneWidth);
  FIELD(maxAimZoneWidth);
  FIELD(minDistanceAimZone);
  FIELD(maxDistanceAimZone);
  FIELD(fixedMaxZoneWidth);
  FIELD(coef);
}

thread_local std::vector<Ref<Mortal>> TitanTargetDetector::_targetList;

void TitanTargetDetector::InsertToTargetList(Mortal& target) {
  RemoveFromTargetList(target);
  _targetList.push_back(target);
}

void TitanTargetDetector::RemoveFromTargetList(Mortal& target) {
  std::erase_if(_targetList, [&](const Ref<Mortal>& t) { return !t || t.Get() == &target; });
}

void TitanTargetDetector::StartWatchEnemyTitans() {}
void TitanTargetDetector::StopWatchEnemyTitans() {}
float TitanTargetDetector::GetAimZoneWidthForTarget(float) const { return 0; }
TitanTargetDetector::AimPoint TitanTargetDetector::GetAutoPointForShoot(bool) const { return {}; }
Quaternion TitanTargetDetector::GetQuaternionXToTarget() const { return Quaternion::Identity; }
