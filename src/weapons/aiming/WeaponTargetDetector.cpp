/*
 * Lets a weapon in the local player's hands look for targets and passes what it finds to the
 * shared target display. Start settles whose weapon it is; for anybody else's, watching does not
 * begin from here.
 */
#include "weapons/aiming/WeaponTargetDetector.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "weapons/aiming/TargetDetectorUI.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(WeaponTargetDetector, TargetDetector) { FIELD(myWeapon); }

void WeaponTargetDetector::Start() {
  if (myWeapon && myWeapon->myPlayer == PlayerBehavior::MyPlayer()) myPlayer = PlayerBehavior::MyPlayer();
  StartWatchEnemyPlayers();
}

void WeaponTargetDetector::StartWatchEnemyPlayers() {
  // An enable that comes before Start finds no player yet and does nothing, which is why Start
  // calls this again.
  if (myPlayer && TargetDetectorUI::instance) StartWatching();
}

void WeaponTargetDetector::StopWatchEnemyPlayerss() {
  StopWatching();
  if (myPlayer && TargetDetectorUI::instance) TargetDetectorUI::instance->DisableAllInterface();
}

TargetDetector::Eye WeaponTargetDetector::GetEye() const {
  const Vector3 place = myPlayer->object.Position();
  return {place, place, myPlayer->collisionLayer};
}

Ref<TargetMarks> WeaponTargetDetector::Marks() const { return TargetDetectorUI::instance; }

void WeaponTargetDetector::ShowTarget(float distance, bool isNew) {
  TargetDetectorUI::instance->UpdateFocusOnTarget(nearestEnemy, distance, myWeapon, isNew);
}
