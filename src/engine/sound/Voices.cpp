#include "engine/sound/Voices.h"

#include <cmath>
#include <list>

#include "engine/maths/Random.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundDevice.h"

namespace {

thread_local std::list<Voice> voices;
thread_local int lost = 0;

constexpr double oneMoment = 0.03;  // seconds: what is asked for again within them is heard once
constexpr double late = 0.05;       // a short sound that begins later would lack its bang
constexpr int mostAlike = 3;
constexpr float shaded = 0.45f;  // of the high pitches, by the head
constexpr float noticed = 0.1f;  // as a part of the full volume

/// Falls as the source says, and reaches silence where it says.
float Attenuation(const Voice& voice, float distance) {
  if (distance <= voice.nearDistance) return 1;
  if (distance >= voice.maxDistance) return 0;
  const auto left = [&](float way) { return std::pow(voice.nearDistance / way, voice.falloff); };
  const float least = left(voice.maxDistance);
  return (left(distance) - least) / (1 - least);
}

/// The air swallows the high pitches first.
float Brightness(float distance) {
  return distance < 30 ? Lerp(1, 0.5f, (distance - 10) / 20) : Lerp(0.5f, 0.15f, (distance - 30) / 50);
}

bool IsShort(const Voice& voice) { return !voice.isMainClip && !voice.isLooping; }

/// How much of the way there it spreads. No ear is left without it. What hums near by is all around; but a shot or a
/// step keeps its side, by which one finds who made it.
float Width(const Voice& voice, float distance) {
  constexpr float least = 0.88f, ofShort = 0.98f;
  return std::clamp(voice.nearDistance / std::max(distance, 0.01f), least, voice.isLooping ? 1000 : ofShort);
}

/// The head shades what comes from behind it: 0 to 1. What is above or below does not count, wherever one looks.
float Behind(Vector3 way, const Quaternion& rotation) {
  const Vector3 ahead = rotation * Vector3::Forward;
  const float length = std::hypot(ahead.x, ahead.z);
  return length > 0 ? Clamp01(-(way.x * ahead.x + way.z * ahead.z) / length) : 0;
}

bool AreAlike(const Voice& a, const Voice& b) {
  return IsShort(a) && IsShort(b) && a.clip == b.clip && a.source == b.source;
}

/// Not from the game's own numbers, which must not depend on what is heard. No take is heard twice running.
void MakeDifferent(Voice& voice) {
  thread_local Random random;
  constexpr float levels = 0.17f;  // 1.5 decibels
  const float variety = voice.source ? voice.source->variety : 0.04f;
  if (const auto& others = voice.clip->otherTakes; !others.empty()) {
    const int takes = static_cast<int>(others.size()) + 1;
    voice.clip->lastTake = (voice.clip->lastTake + random.Range(1, takes)) % takes;
    if (voice.clip->lastTake > 0) voice.take = others[voice.clip->lastTake - 1];
  }
  voice.difference = random.Range(1 - variety, 1 + variety);
  voice.volume *= random.Range(1 - levels, 1 + levels);
}

void FollowSource(Voice& voice) {
  const AudioSource& source = *voice.source;
  if (voice.isMainClip) voice.isLooping = source.isLooping;
  voice.pitch = source.pitch;
  voice.isPlaced = source.isPlaced;
  voice.position = source.object.Position();
  voice.nearDistance = source.nearDistance;
  voice.maxDistance = source.maxDistance;
  voice.falloff = source.falloff;
  voice.output = source.output;
}

/// Whether it goes on.
bool Advance(Voice& voice, float seconds) {
  if (!voice.clip) return false;
  if (voice.source) FollowSource(voice);
  const float length = voice.clip->Length();
  voice.age += seconds;
  voice.time += seconds * std::max(voice.pitch, 0.0f);
  if (voice.time < length) return true;
  if (!voice.isLooping || length <= 0) return false;
  voice.time = std::fmod(voice.time, length);
  return true;
}

SoundDevice::Heard HeardAt(const Voice& voice, Vector3 ears, const Quaternion& rotation) {
  SoundDevice::Heard heard{.volume = voice.volume * AudioListener::Volume(),
                           .pitch = voice.pitch * voice.difference,
                           .isLooping = voice.isLooping};
  if (voice.source) heard.volume *= voice.source->volume;
  if (const auto& output = voice.output ? voice.output : MixerGroup::common) heard.volume *= output->Gain();
  if (!voice.isPlaced) return heard;
  const Vector3 way = voice.position - ears;
  const float distance = way.Length();
  const Vector3 direction = way.Normalized();
  heard.volume *= Attenuation(voice, distance);
  heard.width = Width(voice, distance);
  heard.brightness = Brightness(distance) * (1 - shaded * Behind(direction, rotation) / std::max(heard.width, 1.0f));
  heard.way = rotation.Inverse() * direction;
  return heard;
}

/// Takes the channel of the quietest sound, if that is quieter than this one.
void MakeRoomFor(const Voice& voice) {
  Voice* quietest = nullptr;
  for (Voice& other : voices)
    if (other.channel && (!quietest || other.loudness < quietest->loudness)) quietest = &other;
  if (quietest && quietest->loudness < voice.loudness) SoundDevice::Stop(quietest->channel);
}

}  // namespace

void Voices::Add(Voice voice) {
  if (IsShort(voice)) {
    std::vector<Voice*> alike;
    for (Voice& other : voices)
      if (AreAlike(other, voice) && (voice.source || !voice.isPlaced)) alike.push_back(&other);
    if (!alike.empty() && alike.back()->age < oneMoment) {
      alike.back()->volume = std::max(alike.back()->volume, voice.volume);
      return;
    }
    if (std::ssize(alike) >= mostAlike) End(*alike.front());
    if (voice.source ? voice.source->isPlaced : voice.isPlaced) MakeDifferent(voice);
  }
  voices.push_back(std::move(voice));
}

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
  if (SoundDevice::HasMoved())
    for (Voice& voice : voices) voice.channel = 0;
  if (!SoundDevice::IsOpen()) return;
  const auto [ears, rotation] = AudioListener::Pose();
  for (Voice& voice : voices) {
    if (!voice.clip) continue;
    if (voice.source) FollowSource(voice);
    const SoundDevice::Heard heard = HeardAt(voice, ears, rotation);
    voice.loudness = heard.volume;
    if (std::exchange(voice.hasJumped, false)) SoundDevice::Stop(voice.channel);
    if (!voice.channel && heard.volume > 0) {
      if (IsShort(voice) && voice.age > late) {
        lost += !std::exchange(voice.hasBegun, true);
        continue;
      }
      if (!SoundDevice::HasFreeChannel()) MakeRoomFor(voice);
    }
    SoundDevice::Play(voice.channel, voice.take ? *voice.take : *voice.clip, voice.time, heard);
    voice.hasBegun |= voice.channel != 0;
    if (voice.output && voice.output->background && voice.loudness > noticed) voice.output->background->StepBack();
  }
}

Voices::Count Voices::Counted() {
  return {.heard = static_cast<int>(std::ranges::count_if(voices, [](const Voice& v) { return v.channel != 0; })),
          .lost = lost};
}
