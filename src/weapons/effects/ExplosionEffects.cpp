#include "weapons/effects/ExplosionEffects.h"

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioSource.h"
#include "foundation/ZAVDebug.h"
#include "foundation/storage/VolumeController.h"

DESCRIBE(ExplosionAudio, Component) {
  FIELD(explosionAudioClip);
  FIELD(_volume);
  FIELD(_audioSource);
}

DESCRIBE(GrenadeSoundController, Component) {}

DESCRIBE(ChargeDestroyObject, Component) {}

void ExplosionAudio::Wake() {
  if (!_audioSource) _audioSource = object.Find<AudioSource>();
}

void ExplosionAudio::OnEnable() {
  if (!_audioSource) return;
  if (!explosionAudioClip) return ZAVDebug::LogError("An explosion has no sound.");
  if (!VolumeController::IsSoundEnable()) return;
  _audioSource->clip = explosionAudioClip;
  _audioSource->volume = _volume;
  _audioSource->Play();
}

void ExplosionAudio::OnDestroy() {
  if (_audioSource) _audioSource->Stop();
}

void GrenadeSoundController::Start() {
  if (const Ref<AudioSource> source = object.Find<AudioSource>(); source && VolumeController::IsSoundEnable())
    source->Play();
}

void ChargeDestroyObject::Start() { Destroy(object, 5); }
