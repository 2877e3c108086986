#include "npc/mobs/MobWeapon.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "weapons/effects/WeaponAudio.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(MobWeapon, Component) {}

bool MobWeapon::Shoot() {
  if (Clock::GameTime() < lastShootTime + baseWeapon->timeBetweenShots) {
    baseWeapon->StopParticle();
    return false;
  }
  lastShootTime = Clock::GameTime();
  baseWeapon->StartParticle();
  object.Find<WeaponAudio>()->PlayShoot();
  return true;
}
