#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class AudioClip;
class AudioSource;

/// Is heard each time its object is switched on.
class ExplosionAudio : public Component {
 public:
  Ref<AudioClip> explosionAudioClip;
  float _volume = 0.75f;
  Ref<AudioSource> _audioSource;  // else its own

  void Wake() override;
  void OnEnable() override;
  void OnDestroy() override;

 private:
  bool IsDeafening() const;
};

/// Starts the sound of a grenade that was thrown.
class GrenadeSoundController : public Component {
 public:
  void Start() override;
};

/// What a charge leaves behind goes after five seconds.
class ChargeDestroyObject : public Component {
 public:
  void Start() override;
};
