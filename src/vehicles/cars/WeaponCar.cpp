/*
 * Passes the passenger's trigger and aim to his weapon manager on each camera update while
 * enabled. The trigger state lives in the PlayerBehavior above the manager, so a manager set here
 * has to sit below one.
 */
#include "vehicles/cars/WeaponCar.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/BaseCamera.h"
#include "engine/core/content/Describe.h"
#include "weapons/aiming/AIMWatcher.h"
#include "weapons/equipping/WeaponManager.h"

DESCRIBE(WeaponCar, Component) {}

void WeaponCar::SetWeaponManager(const Ref<WeaponManager>& manager) { _weaponManager = manager; }

bool WeaponCar::isShooting() const {
  return _weaponManager && _weaponManager->object.FindAbove<PlayerBehavior>()->isShooting();
}

void WeaponCar::SetIsShooting(bool value) {
  if (_weaponManager) _weaponManager->object.FindAbove<PlayerBehavior>()->SetIsShooting(value);
}

/// Once the camera stands, as on foot.
void WeaponCar::OnEnable() { BaseCamera::AfterLateUpdate.Add(this, &WeaponCar::Shoot); }
void WeaponCar::OnDisable() { BaseCamera::AfterLateUpdate.Remove(this, &WeaponCar::Shoot); }

void WeaponCar::Shoot() {
  // This also runs with the trigger up, so the manager is told false as well as true.
  if (_weaponManager && AIMWatcher::instance) _weaponManager->Shoot(isShooting(), AIMWatcher::instance->AimTarget());
}
