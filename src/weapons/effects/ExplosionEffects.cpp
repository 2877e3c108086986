/*
 * Plays the sounds of explosions and grenades and clears away what a charge leaves. An explosion's
 * source is settled on waking and used at each enabling, while the two other components act once,
 * at their start.
 */
#include "weapons/effects/ExplosionEffects.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioSource.h"
#include "foundation/ZAVDebug.h"
#include "foundation/storage/VolumeController.h"
#include "world/audio/BackgroundSoundManager.h"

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
  // Leaving here also skips the snapshot below: with the sound off, an explosion does not touch
  // the mix.
  if (!VolumeController::IsSoundEnable()) return;
  _audioSource->clip = explosionAudioClip;
  _audioSource->volume = _volume;
  _audioSource->Play();
  if (IsDeafening()) BackgroundSoundManager::instance->SetSfxSnapshot(SnapshotId::Explosion, -1);
}

/// Where the scene has music that can ring in the ears.
bool ExplosionAudio::IsDeafening() const {
  constexpr float reach = 8;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // The manager is checked here because OnEnable uses it unasked once this is true. A living
  // player 7.9 units away counts as near, one at exactly 8 does not.
  return BackgroundSoundManager::instance && player && !player->isDead() &&
         Distance(player->object.Position(), object.Position()) < reach;
}

void ExplosionAudio::OnDestroy() {
  if (_audioSource) _audioSource->Stop();
}

void GrenadeSoundController::Start() {
  if (const Ref<AudioSource> source = object.Find<AudioSource>(); source && VolumeController::IsSoundEnable())
    source->Play();
}

void ChargeDestroyObject::Start() { Destroy(object, 5); }
