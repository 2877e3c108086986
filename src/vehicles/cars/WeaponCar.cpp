#include "vehicles/cars/WeaponCar.h"

#include "combatants/player/PlayerBehavior.h"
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

void WeaponCar::Update() {
  if (_weaponManager && AIMWatcher::instance) _weaponManager->Shoot(isShooting(), AIMWatcher::instance->aimTarget);
}
