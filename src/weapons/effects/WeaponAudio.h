#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"

class AudioClip;
class AudioSource;
class BaseWeapon;

/// The sounds of the weapon beside which it stands. Any clip may be none.
class WeaponAudio : public Component {
 public:
  Ref<AudioSource> cashAudio;  // else the one on its object
  Ref<AudioClip> soundShoot, soundSilentShoot, soundEmpty, soundReload;
  Ref<AudioClip> soundHit;     // it met something lifeless
  Ref<AudioClip> soundDamage;  // it hurt somebody; also the end of a reload
  std::vector<Ref<AudioClip>> soundsForMeleeAttack;
  float volumeShoot = 1, volumeEmpty = 1, volumeReload = 1, volumeHit = 1, volumeDamage = 1;

  void Wake() override;
  void Start() override;

  void Play(const Ref<AudioClip>& clip, float volume);
  void PlayShoot();

 private:
  void PlayShot(const Ref<AudioClip>& clip, float volume);
  void OnShoot(const Ref<Object>&, const ValueList&);
  void OnReload(const Ref<Object>&, const ValueList&);
  void OnNoAmmo(const Ref<Object>&, const ValueList&) { Play(soundEmpty, volumeEmpty); }
  void OnHit(const Ref<Object>&, const ValueList&) { Play(soundHit, volumeHit); }
  void OnDamage(const Ref<Object>&, const ValueList&) { Play(soundDamage, volumeDamage); }

  Ref<BaseWeapon> _baseWeapon;
};
