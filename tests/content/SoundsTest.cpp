/*
 * Judges the sounds of the game by what is left of them above a given pitch. Clips are unpacked to
 * samples between about -1 and 1, Above() filters the lows out of a copy, and the tests compare
 * the loudness or the power that remains. One test goes through all sounds, the other through
 * pairs within a family.
 */
#include <cmath>

#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Loudness.h"
#include "support/GameTest.h"

namespace {

std::vector<float> SamplesOf(const AudioClip& clip) {
  std::vector<float> samples;
  for (const int16_t sample : clip.Unpacked()) samples.push_back(static_cast<float>(sample) / INT16_MAX);
  return samples;
}

/// What is left without all that lies lower, by 24 decibels an octave.
std::vector<float> Above(double hertz, std::vector<float> samples, int rate) {
  // Two second-order filters run one after the other, each adding 12 decibels an octave; the
  // second works on what the first wrote back into the samples.
  const double turn = 2 * std::numbers::pi * hertz / rate;
  for (const double sharpness : {0.5412, 1.3066}) {
    const double width = std::sin(turn) / (2 * sharpness), whole = 1 + width, gain = (1 + std::cos(turn)) / 2;
    double in1 = 0, in2 = 0, out1 = 0, out2 = 0;
    for (float& sample : samples) {
      const double in = sample;
      const double out = (gain * (in - 2 * in1 + in2) + 2 * std::cos(turn) * out1 - (1 - width) * out2) / whole;
      // Moves the history on by one sample: the former in1 becomes in2 and the new input becomes
      // in1, and likewise for the outputs.
      in2 = std::exchange(in1, in), out2 = std::exchange(out1, out);
      sample = static_cast<float>(out);
    }
  }
  return samples;
}

/// Decibels, from 88 Hz up.
std::array<double, 7> OctavesOf(const std::string& sound) {
  const AudioClip& clip = *Resources::Load<AudioClip>("Sounds/" + sound);
  const std::vector<float> samples = SamplesOf(clip);
  // The sum is not divided by the length, so a longer sound counts as a stronger one.
  const auto powerAbove = [&](double hertz) {
    double sum = 1e-9;
    for (const float sample : Above(hertz, samples, clip.rate)) sum += sample * sample;
    return sum;
  };
  std::array<double, 7> octaves;
  for (int i = 0; i < 7; ++i) {
    const double from = 88 * std::exp2(i);
    // An octave is the power above its lower edge less that above its upper one: 88 to 176 Hz for
    // the first, 5632 to 11264 Hz for the last. The slopes of the filter can bring the difference
    // to zero or below, where the logarithm has no value, so the floor is 1e-9, or -90 decibels.
    octaves[i] = 10 * std::log10(std::max(powerAbove(from) - powerAbove(2 * from), 1e-9));
  }
  return octaves;
}

}  // namespace

/// They play nothing below 450 Hz.
GAME_TEST(Sounds, AreNotLostOnAPhonesSpeaker) {
  MountContent();
  for (const Ref<AudioClip>& clip : Resources::LoadAll<AudioClip>("Sounds")) {
    const std::vector<float> samples = SamplesOf(*clip);
    const float lost = Loudness(samples, 1, clip->rate) - Loudness(Above(450, samples, clip->rate), 1, clip->rate);
    EXPECT_LT(lost, 5) << clip->name;
  }
}

GAME_TEST(Sounds, OfGunsAndOfGroundsAreToldApart) {
  MountContent();
  const std::vector<std::string> families[] = {
      {"Weapons/Pistol", "Weapons/Smg", "Weapons/Rifle", "Weapons/WoodenRifle", "Weapons/Revolver",
       "Weapons/PumpShotgun", "Weapons/BoltRifle", "Weapons/RocketLauncher"},
      {"Steps/Stone1", "Steps/Metal1", "Steps/Wood1", "Steps/Sand1", "Steps/Grass1", "Steps/Water1"}};
  for (const std::vector<std::string>& family : families) {
    std::map<std::string, std::array<double, 7>> heard;
    for (const std::string& sound : family) {
      const std::array<double, 7> octaves = OctavesOf(sound);
      // Each sound meets those before it in its family, so a pair is compared once. One octave
      // that differs by more than 4 decibels is enough.
      for (const auto& [other, its] : heard) {
        double most = 0;
        for (int i = 0; i < 7; ++i) most = std::max(most, std::abs(octaves[i] - its[i]));
        EXPECT_GT(most, 4) << sound << " sounds like " << other;
      }
      heard[sound] = octaves;
    }
  }
}
