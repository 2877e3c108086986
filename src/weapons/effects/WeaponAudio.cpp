/*
 * Answers a weapon's events with sounds from one audio source. Wake finds the weapon and, unless
 * one was set, the source; Start then subscribes to the weapon, so both have to be there by that
 * time. The handlers choose a clip and a volume, and shots pass through PlayShot, which lowers
 * those of other players.
 */
#include "weapons/effects/WeaponAudio.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioSource.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

DESCRIBE(WeaponAudio, Component) {
  FIELD(cashAudio);
  FIELD(soundShoot);
  FIELD(soundSilentShoot);
  FIELD(soundEmpty);
  FIELD(soundReload);
  FIELD(soundHit);
  FIELD(soundDamage);
  FIELD(soundsForMeleeAttack);
  FIELD(volumeShoot);
  FIELD(volumeEmpty);
  FIELD(volumeReload);
  FIELD(volumeHit);
  FIELD(volumeDamage);
}

void WeaponAudio::Wake() {
  _baseWeapon = object.Find<BaseWeapon>();
  if (!cashAudio) cashAudio = object.Find<AudioSource>();
}

void WeaponAudio::Start() {
  _baseWeapon->AddEventListener(*this, "NoAmmo", &WeaponAudio::OnNoAmmo);
  _baseWeapon->AddEventListener(*this, "Reload", &WeaponAudio::OnReload);
  _baseWeapon->AddEventListener(*this, "EndReload", &WeaponAudio::OnDamage);
  _baseWeapon->AddEventListener(*this, "Shoot", &WeaponAudio::OnShoot);
  _baseWeapon->AddEventListener(*this, "Hit", &WeaponAudio::OnHit);
  _baseWeapon->AddEventListener(*this, "Damage", &WeaponAudio::OnDamage);
}

void WeaponAudio::Play(const Ref<AudioClip>& clip, float volume) {
  // A clip that was not set is simply not heard, so callers need not check.
  if (clip) cashAudio->PlayOnce(clip, volume);
}

void WeaponAudio::PlayShoot() { PlayShot(soundShoot, volumeShoot); }

/// One's own weapon stands out in a fight.
void WeaponAudio::PlayShot(const Ref<AudioClip>& clip, float volume) {
  constexpr float ofOthers = 0.55f;
  const Ref<PlayerBehavior>& carrier = _baseWeapon->myPlayer;
  // A weapon that nobody carries falls back on its own isMine. A volume of 0.8 stays so for one's
  // own weapon and becomes 0.44 for another's.
  const bool isOwn = carrier ? carrier == PlayerBehavior::MyPlayer() : _baseWeapon->isMine();
  Play(clip, isOwn ? volume : volume * ofOthers);
}

void WeaponAudio::OnShoot(const Ref<Object>&, const ValueList&) {
  if (_baseWeapon->weaponTypeSpecific == WeaponTypeSpecific::Melee && !soundsForMeleeAttack.empty())
    Play(Random::Shared().Pick(soundsForMeleeAttack), volumeShoot);
  const Ref<WeaponUpgradeContainer>& mounts = _baseWeapon->WeaponUpgradesContainer();
  // The property is both switch and volume: 0.4 plays the silenced clip at 0.4. Zero, no container
  // or no silenced clip leads to the usual shot.
  const float silenced = mounts && soundSilentShoot ? mounts->GetPropertiesValue(PropertiesType::isSilentShoot) : 0;
  if (silenced > 0) PlayShot(soundSilentShoot, silenced);
  else PlayShoot();
}

void WeaponAudio::OnReload(const Ref<Object>&, const ValueList&) {
  // Other players' reloads are not heard at all, unlike their shots.
  if (_baseWeapon->isMine()) Play(soundReload, volumeReload);
}
