/*
 * Starts and controls sounds by adding voices to Voices, which holds everything that is being
 * heard. A source has at most one main voice, for its clip, while short sounds are added beside
 * it. The position is the voice's own while the clip plays, and is kept in _time otherwise.
 */
#include "engine/sound/AudioSource.h"

#include <cmath>

#include "engine/sound/Voices.h"

DESCRIBE(AudioSource, Component) {
  FIELD(clip);
  FIELD(volume);
  FIELD(pitch);
  FIELD(isLooping);
  FIELD(isPlaced);
  FIELD(nearDistance);
  FIELD(maxDistance);
  FIELD(falloff);
  FIELD(output);
  FIELD(playsOnEnable);
  FIELD(variety);
  OPERATION(Play);
  OPERATION(Stop);
}

void AudioSource::Play() {
  if (Voice* voice = Voices::MainOf(*this)) Voices::End(*voice);
  // The stored position is used up: after a pause at 3.5 seconds the next Play starts there, and
  // the one after it at 0.
  const float start = std::exchange(_time, 0.0f);
  if (!IsActive() || !clip || clip->Length() <= start) return;
  Voices::Add({.clip = clip, .source = this, .isMainClip = true, .isLooping = isLooping, .time = start});
}

void AudioSource::Pause() {
  Voice* voice = Voices::MainOf(*this);
  if (!voice) return;
  // Read before the voice is ended, as the position is the voice's until then.
  _time = static_cast<float>(voice->time);
  Voices::End(*voice);
}

void AudioSource::Stop() {
  Voices::End(*this);
  _time = 0;
}

bool AudioSource::IsPlaying() const { return Voices::Has(*this); }

float AudioSource::Time() const {
  const Voice* voice = Voices::MainOf(*this);
  return voice ? static_cast<float>(voice->time) : _time;
}

void AudioSource::SetTime(float seconds) {
  // Negative, infinite and undefined times all become the beginning.
  if (!std::isfinite(seconds) || seconds < 0) seconds = 0;
  Voice* voice = Voices::MainOf(*this);
  if (!voice) return void(_time = seconds);
  voice->time = seconds;
  voice->hasJumped = true;
}

void AudioSource::PlayOnce(const Ref<AudioClip>& sound, float volumePart) {
  if (IsActive() && sound && sound->Length() > 0) Voices::Add({.clip = sound, .source = this, .volume = volumePart});
}

void AudioSource::PlayAt(const Ref<AudioClip>& sound, Vector3 position, float volume, const Ref<MixerGroup>& output) {
  if (sound) Voices::Add({.clip = sound, .volume = volume, .isPlaced = true, .position = position, .output = output});
}

void AudioSource::PlayFlat(const Ref<AudioClip>& sound, float volume, float pitch, const Ref<MixerGroup>& output) {
  if (sound) Voices::Add({.clip = sound, .volume = volume, .pitch = pitch, .output = output});
}

void AudioSource::OnEnable() {
  if (playsOnEnable) Play();
}
// This clears the position too, so a source that was paused begins anew after being switched off.
void AudioSource::OnDisable() { Stop(); }
