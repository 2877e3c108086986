/*
 * Makes clothes, water, a parachute and wind out of filtered noise and a few tones, each handed
 * over as a small maker function with its name and loudness. Cloth is the shared part: one rustle
 * whose seed and length differ from use to use.
 */
#include "content/sounds/Wave.h"

/// The noises of clothes and moves. What people and zombies let out is in Voices.cpp.

namespace {

Wave Cloth(float seconds, uint64_t seed) {
  // Rise and fade follow the length, so half a second gets 0.15 for both.
  return Noise(seconds, seed).HighPass(900).LowPass(3200).Rise(seconds * 0.3f).Fade(seconds * 0.3f);
}

}  // namespace

CONTENT_GROUP() {
  AddSound(
      content, "People/LieDown",
      [] {
        return Cloth(0.45f, 42) + Wave().Add(Tone(80, 0.15f, 45).Fade(0.04f) * 0.4f +
                                                 Noise(0.15f, 50).HighPass(500).LowPass(2200).Fade(0.03f),
                                             0.22f);
      },
      -24);
  AddTakes(
      content, "People/Swim", 3,
      [](int take) {
        // The take moves both seed and filter: take 2 uses seed 146 and a low pass at 1300.
        return Noise(0.7f, 144 + take)
            .LowPass(1000 + 150 * static_cast<float>(take))
            .HighPass(200)
            .Rise(0.2f)
            .Fade(0.18f);
      },
      -19);
  AddSound(
      content, "People/OpenParachute",
      [] { return Cloth(0.5f, 46) + Wave().Add(Noise(0.5f, 47).LowPass(420).Fade(0.1f) * 2, 0.35f); }, -17);
  AddSound(content, "People/LeaveParachute", [] { return Cloth(0.9f, 48) + Cloth(0.5f, 49) * 0.6f; }, -17);
  AddLoop(content, "People/Wind", [] { return Noise(2.5f, 45).LowPass(600).HighPass(90).Wrap(2); }, -16);
}
