/*
 * Plays a mob's shots without touching the player's health. Shoot keeps the rate of fire and the
 * effects; on a lucky shot it asks RaycastToTarget, and only then does ShowHit mark the screen.
 */
#include "npc/mobs/MobWeapon.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "hud/markers/HitMarks.h"
#include "hud/status/rednessScreen.h"
#include "weapons/effects/WeaponAudio.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(MobWeapon, Component) {}

bool MobWeapon::Shoot() {
  constexpr int hitPercent = 10;
  // With 0.5 seconds between shots and the last at 10.0, a call at 10.3 stops the particles and
  // returns false; one at 10.5 fires.
  if (Clock::GameTime() < lastShootTime + baseWeapon->timeBetweenShots) {
    baseWeapon->StopParticle();
    return false;
  }
  lastShootTime = Clock::GameTime();
  baseWeapon->StartParticle();
  object.Find<WeaponAudio>()->PlayShoot();
  // The draw comes first, so about nine shots in ten cost no ray.
  if (Random::Shared().Range(0, 100) < hitPercent && RaycastToTarget()) ShowHit();
  return true;
}

bool MobWeapon::RaycastToTarget() const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player && player->RaycastToPlayer(baseWeapon->PointForShoot(), baseWeapon->maxDistance,
                                           WeaponCommandSettings::instance().layerMaskForMobShooting);
}

void MobWeapon::ShowHit() const {
  if (BleedingUI::instance) BleedingUI::instance->ShowParticle();
  if (!HitMarks::instance) return;
  const std::optional<float> angle = HitMarks::RotateDamage(object.Position());
  HitMarks::instance->ShowHit(angle, baseWeapon->damage);
  HitMarks::instance->ShowStartHit(angle, baseWeapon->damage, object.Position());
}
