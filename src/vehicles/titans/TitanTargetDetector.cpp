/*
 * Gives the base detector the eyes and the marks of a mech, and tells its two groups of weapons
 * where to fire. The watch starts only on the owner's copy and only if the interface exists.
 * GetAutoPointForShoot works from the base's nearestEnemy and chooses between straight ahead, the
 * enemy's hit point and what lies under the aim.
 */
#include "vehicles/titans/TitanTargetDetector.h"

#include "combatants/health/Mortal.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Physics.h"
#include "vehicles/titans/MechdropControllerUI.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(TitanTargetDetector, TargetDetector) { FIELD(coef); }

void TitanTargetDetector::StartWatchEnemyTitans() {
  if (MechdropControllerUI::instance && myTitan->isMine()) StartWatching();
}

void TitanTargetDetector::StopWatchEnemyTitans() {
  StopWatching();
  // The interface belongs to the device, so the end of somebody else's watch must not clear it.
  if (MechdropControllerUI::instance && myTitan->isMine()) MechdropControllerUI::instance->DisableAllInterface();
}

TargetDetector::Eye TitanTargetDetector::GetEye() const {
  return {myTitan->object.Position(), myTitan->topTitanPart->Position(), myTitan->collisionLayer};
}

Ref<TargetMarks> TitanTargetDetector::Marks() const { return MechdropControllerUI::instance; }

void TitanTargetDetector::ShowTarget(float distance, bool isNew) {
  MechdropControllerUI::instance->UpdateFocusOnTarget(nearestEnemy, distance, myTitan, isNew);
}

// --- For its weapons ---

TitanTargetDetector::AimPoint TitanTargetDetector::GetAutoPointForShoot(bool mainWeapon) const {
  constexpr float farAway = 1000;
  const SceneObject& top = *myTitan->topTitanPart;
  if (!nearestEnemy) return {top.Position() + top.Forward() * 100};

  const float distance = Distance(nearestEnemy->object.Position(), myTitan->object.Position());
  // The longer reach counts for both groups: with reaches of 60 and 90, either one aims at an
  // enemy 80 away.
  const bool isInRange =
      distance < std::max(myTitan->MainWeaponsMaxDistance(), myTitan->AdditionalWeaponsMaxDistance());
  if (!isInRange) return {top.Position() + top.Forward() * farAway};

  const bool isHoming = mainWeapon ? myTitan->mainWeaponsIsHoming : myTitan->additionalWeaponsIsHoming;
  // The one path that can set isLocked; a homing group gets false from the others.
  if (isHoming) return {nearestEnemy->GetPositionForChargeHit(), enemyCatchedForHomingMissle};

  // The ring promises a hit.
  const Ref<MechdropControllerUI>& marks = MechdropControllerUI::instance;
  // Without a ray, the shot goes to the enemy's hit point instead of what lies under the aim.
  const std::optional<Ray> ray =
      marks && !IsBehindOwnMech(*nearestEnemy) && !marks->IsAimInFocusZone() ? marks->AimedRay() : std::nullopt;
  if (!ray) return {nearestEnemy->GetPositionForChargeHit()};
  // The mech itself stands in the way of the view, but somebody may stand right in front of it.
  const float depth = Dot(nearestEnemy->object.Position() - ray->origin, ray->direction);
  // Starts 30 along the ray, or a body height short of a nearer enemy: with a height of 2, depth
  // 50 gives 30 and depth 20 gives 18.
  const Vector3 start = ray->At(std::min(30.0f, depth - nearestEnemy->GetBodyHeight()));
  const RayHit hit = Physics::CastRay(start, ray->direction, farAway, myTitan->collisionLayer);
  return {hit ? hit.point : ray->At(farAway)};
}

/// Its pilot looks over its shoulders, and does not see who stands right before it.
bool TitanTargetDetector::IsBehindOwnMech(const Mortal& enemy) const {
  constexpr float close = 15, halfWidth = 2.5f;
  // In the space of the upper half, z is ahead and x sideways: an enemy at z 10 and x 1 is hidden,
  // one at x 3 is not. Height plays no part.
  const Vector3 place = myTitan->topTitanPart->PointToLocal(enemy.object.Position());
  return place.z > 0 && place.z < close && std::abs(place.x) < halfWidth;
}

Quaternion TitanTargetDetector::GetQuaternionXToTarget() const {
  if (!nearestEnemy) return Quaternion::Identity;
  const Vector3 way = nearestEnemy->GetPositionForChargeHit() - myTitan->topTitanPart->Position();
  // The yaw and roll of the look are dropped.
  return Quaternion::Euler(Quaternion::Look(way).EulerAngles().x, 0, 0);
}
