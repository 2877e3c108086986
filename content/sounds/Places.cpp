#include <cmath>

#include "content/sounds/Wave.h"
#include "engine/maths/Maths.h"

/// What one hears of a place without looking: loops of some seconds.

namespace {

constexpr float length = 7;

/// Louder and softer, so many times in a loop.
Wave Swell(Wave wave, int times, float depth, float phase = 0) {
  for (std::size_t i = 0; i < wave.samples.size(); ++i) {
    const float turn = static_cast<float>(i) / Wave::rate / length * static_cast<float>(times) + phase;
    wave.samples[i] *= 1 - depth * (0.5f + 0.5f * std::cos(2 * Pi * turn));
  }
  return wave;
}

/// Two waves that break one after the other.
Wave Sea() {
  const Wave deep = Noise(length + 1, 71).LowPass(500).HighPass(60),
             foam = Noise(length + 1, 72).HighPass(900).LowPass(4500);
  return (Swell(deep, 2, 0.7f) + Swell(foam, 2, 0.95f, 0.12f) * 0.35f).Wrap(length);
}

Wave Chirp(float hertz, int notes) {
  Wave song;
  for (int i = 0; i < notes; ++i)
    song.Add(Tone(hertz * (i % 2 ? 1.15f : 1), 0.09f, hertz * 1.35f).Rise(0.01f).Fade(0.04f),
             0.13f * static_cast<float>(i));
  return song;
}

Wave Birds() {
  Wave park = Noise(length + 1, 73).LowPass(700).HighPass(150) * 0.12f;  // leaves
  constexpr struct {
    float at, hertz;
    int notes;
    float volume;
  } songs[] = {{0.3f, 2900, 4, 0.5f}, {1.5f, 3800, 2, 0.3f}, {2.4f, 2300, 6, 0.4f},
               {4.1f, 3300, 3, 0.5f}, {5.0f, 4300, 5, 0.2f}, {6.0f, 2700, 3, 0.3f}};
  for (const auto& song : songs) park.Add(Chirp(song.hertz, song.notes), song.at, song.volume);
  return park.Wrap(length);
}

/// Cars in streets that are out of sight, and a horn.
Wave Traffic() {
  Wave hum = Swell(Noise(length + 1, 74).LowPass(260).HighPass(45), 1, 0.5f) +
             Swell(Noise(length + 1, 75).LowPass(900).HighPass(300), 3, 0.9f) * 0.25f;
  const Wave horn = (Buzz(311, 0.35f) + Buzz(392, 0.35f)).LowPass(900).Rise(0.02f).Fade(0.3f);
  return hum.Add(horn, 2.6f, 0.05f).Add(horn, 3.1f, 0.05f).Wrap(length);
}

/// Many who talk at once: syllables of all pitches.
Wave Crowd() {
  Wave talk = Noise(length + 1, 76).LowPass(500).HighPass(120) * 0.2f;
  for (int i = 0; i < 70; ++i) {
    const float pitch = 110 + static_cast<float>(i * 53 % 130), mouth = 420 + static_cast<float>(i * 97 % 500);
    const Wave syllable = Buzz(pitch, 0.2f, pitch * 0.9f).Ring(mouth, 0.005f).LowPass(1500).Rise(0.04f).Fade(0.08f);
    talk.Add(syllable, static_cast<float>(i * 31 % 70) * length / 70, 0.12f + 0.1f * static_cast<float>(i % 3));
  }
  return talk.Wrap(length);
}

}  // namespace

CONTENT_GROUP() {
  AddLoop(content, "Places/Sea", Sea, 0.5f);
  AddLoop(content, "Places/Birds", Birds, 0.3f);
  AddLoop(content, "Places/Traffic", Traffic, 0.3f);
  AddLoop(content, "Places/Crowd", Crowd, 0.3f);
}
