/*
 * Holds small components that each decide when a sound may start. The button, the shown object and
 * the countdown ask ZAVAudioResource by key, while the others work an AudioSource directly. They
 * share no state with one another.
 */
#include "world/audio/SoundPlayers.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/VolumeController.h"
#include "match/GameController.h"
#include "world/audio/ZAVAudioResource.h"

DESCRIBE(PlaySoundButton, Component) {
  FIELD(keyAudio);
  FIELD(volume);
  FIELD(pitch);
  OPERATION(OnClick);
}

DESCRIBE(PlaySoundOnEnable, Component) { FIELD(soundKey); }

DESCRIBE(CountdownSound, Component) { FIELD(figures).Required(); }

DESCRIBE(PlayAudioWithDelay, Component) {
  FIELD(_audio);
  FIELD(_delay);
}

DESCRIBE(OptimizeSound, Component) {}
DESCRIBE(EnableSoundSource, Component) {}

void PlaySoundButton::OnClick() {
  if (VolumeController::IsSoundEnable()) ZAVAudioResource::Instance().PlaySound(keyAudio, volume, pitch, false);
}

void PlaySoundOnEnable::OnEnable() { ZAVAudioResource::Instance().PlaySound(soundKey, false); }

void CountdownSound::Update() {
  if (figures->text == _shown) return;
  _shown = figures->text;
  // A text of "3" or "10" gives Count, and one such as "Start" gives Go. An empty text is
  // remembered but silent, so the same figure sounds again after it.
  if (!_shown.empty()) ZAVAudioResource::Instance().PlaySound(std::isdigit(_shown[0]) ? "Count" : "Go", false);
}

Routine PlayAudioWithDelay::Repeat() {
  while (true) {
    // The wait comes first, so the first sound is heard one _delay after the object is shown.
    co_await Seconds(_delay);
    if (_audio) _audio->Play();
  }
}

void OptimizeSound::Wake() { StartRoutine(Check(object.Find<AudioSource>())); }

Routine OptimizeSound::Check(Ref<AudioSource> source) {
  while (source) {
    if (const Ref<PlayerBehavior> player =
            GameController::instance ? GameController::instance->TargetedPlayer() : nullptr) {
      const bool isHeard = Distance(object.Position(), player->object.Position()) < source->maxDistance;
      // Compared with the source's own state, so Play runs only when the source is switched back
      // on, not at every check.
      if (isHeard != source->IsEnabled()) {
        source->SetEnabled(isHeard);
        if (isHeard) source->Play();
      }
    }
    co_await Seconds(0.3);
  }
}

void EnableSoundSource::OnEnable() {
  if (const auto source = object.Find<AudioSource>()) source->SetEnabled(VolumeController::IsSoundEnable());
}
