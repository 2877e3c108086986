#include "engine/sound/Voices.h"

#include <cmath>
#include <list>

#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundDevice.h"

namespace {

thread_local std::list<Voice> voices;

/// Falls with the distance as in nature, but reaches silence where the source says.
float Attenuation(const Voice& voice, float distance) {
  if (distance <= voice.nearDistance) return 1;
  if (distance >= voice.maxDistance) return 0;
  const float least = voice.nearDistance / voice.maxDistance;
  return (voice.nearDistance / distance - least) / (1 - least);
}

void FollowSource(Voice& voice) {
  const AudioSource& source = *voice.source;
  if (voice.isMainClip) voice.isLooping = source.isLooping;
  voice.pitch = source.pitch;
  voice.isPlaced = source.isPlaced;
  voice.position = source.object.Position();
  voice.nearDistance = source.nearDistance;
  voice.maxDistance = source.maxDistance;
  voice.output = source.output;
}

/// Whether it goes on.
bool Advance(Voice& voice, float seconds) {
  if (!voice.clip) return false;
  if (voice.source) FollowSource(voice);
  const float length = voice.clip->Length();
  voice.time += seconds * std::max(voice.pitch, 0.0f);
  if (voice.time < length) return true;
  if (!voice.isLooping || length <= 0) return false;
  voice.time = std::fmod(voice.time, length);
  return true;
}

}  // namespace

Voice& Voices::Add(Voice voice) { return voices.emplace_back(std::move(voice)); }

Voice* Voices::MainOf(const AudioSource& source) {
  for (Voice& v : voices)
    if (v.isMainClip && v.source.Get() == &source) return &v;
  return nullptr;
}

bool Voices::Has(const AudioSource& source) {
  return std::ranges::any_of(voices, [&](const Voice& v) { return v.source.Get() == &source; });
}

void Voices::End(const AudioSource& source) {
  for (auto v = voices.begin(); v != voices.end();) {
    Voice& voice = *v++;
    if (voice.source.Get() == &source) End(voice);
  }
}

void Voices::End(Voice& voice) {
  SoundDevice::Stop(voice.channel);
  voices.remove_if([&](const Voice& v) { return &v == &voice; });
}

void Voices::Advance(float realSeconds) {
  std::erase_if(voices, [&](Voice& v) {
    if (::Advance(v, realSeconds)) return false;
    SoundDevice::LetEnd(v.channel);
    return true;
  });
}

void Voices::Present() {
  if (!SoundDevice::IsOpen()) return;
  const auto [ears, rotation] = AudioListener::Pose();
  for (Voice& voice : voices) {
    if (!voice.clip) continue;
    if (voice.source) FollowSource(voice);
    SoundDevice::Heard heard{.volume = voice.volume * AudioListener::Volume(), .pitch = voice.pitch};
    if (voice.source) heard.volume *= voice.source->volume;
    if (voice.output) heard.volume *= voice.output->Gain();
    if (voice.isPlaced) {
      const Vector3 way = voice.position - ears;
      heard.volume *= Attenuation(voice, way.Length());
      heard.direction = rotation.Inverse() * way.Normalized();
    }
    heard.isLooping = voice.isLooping;
    if (std::exchange(voice.hasJumped, false)) SoundDevice::Stop(voice.channel);
    SoundDevice::Play(voice.channel, *voice.clip, voice.time, heard);
  }
}
