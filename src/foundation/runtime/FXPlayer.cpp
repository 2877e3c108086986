/*
 * Plays an effect at a given place: it schedules the hiding, moves and activates the object, then
 * starts a random clip and the particles. Hiding runs as a routine on the shared CoroutineRunner
 * and hands the object back to its pool if it has an id.
 */
#include "foundation/runtime/FXPlayer.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioSource.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/storage/VolumeController.h"

DESCRIBE_RECORD(FXSettings) {
  FIELD(particleSystem);
  FIELD(audioClips);
  FIELD(volume);
  FIELD(audioMixerGroup);
  FIELD(duration);
}
DESCRIBE(FXPlayer, Component) {
  FIELD(executeOn);
  FIELD(poolID);
  FIELD(FXSettings);
  FIELD(audioSource);
}

void FXPlayer::Wake() {
  if (Any(executeOn & ExecuteOn::Awake)) PlayHere();
}
void FXPlayer::OnEnable() {
  if (Any(executeOn & ExecuteOn::Enable)) PlayHere();
}
void FXPlayer::Start() {
  if (Any(executeOn & ExecuteOn::Start)) PlayHere();
}
// The routine lives on the runner and not on this object, so it would otherwise go on waiting.
void FXPlayer::OnDestroy() { _coroutine.Stop(); }

void FXPlayer::Init() {
  // Only a source made here takes the volume and mixer group from the settings; an assigned one
  // keeps its own.
  if (std::exchange(initialized, true) || audioSource || FXSettings.audioClips.empty()) return;
  audioSource = object.Add<AudioSource>();
  audioSource->volume = FXSettings.volume;
  audioSource->output = FXSettings.audioMixerGroup;
}

void FXPlayer::PlayHere() { Play(object.Position(), object.Rotation()); }

void FXPlayer::Play(Vector3 position, const Quaternion& rotation) {
  Init();
  // Told before it is shown: being enabled may play it too.
  if (!_coroutine.IsRunning())
    _coroutine = CoroutineRunner::Invoke(FXSettings.duration, [self = Ref(this)] {
      if (self) self->Hide();
    });
  // The place is set before activation, because OnEnable may play again at the object's current
  // position.
  object.SetPosition(position);
  object.SetRotation(rotation);
  object.SetActive(true);
  if (audioSource && !FXSettings.audioClips.empty() && VolumeController::IsSoundEnable())
    audioSource->PlayOnce(ZAVExtensions::RandomElement(FXSettings.audioClips));
  if (FXSettings.particleSystem) FXSettings.particleSystem->Play();
}

void FXPlayer::Hide() {
  object.SetActive(false);
  if (!poolID.empty() && PoolManager::instance) PoolManager::instance->ReturnToPool(poolID, object);
}
