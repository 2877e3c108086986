#include "content/sounds/Wave.h"
#include "engine/maths/Random.h"

/// Footsteps: "Sounds/Steps/" + ground + 1 to 4.

namespace {

/// The weight of the body on a heel.
Wave Thud(float hertz, float volume) { return Tone(hertz, 0.12f, hertz * 0.55f).Fade(0.028f).Rise(0.002f) * volume; }

Wave OnStone(float pitch, uint64_t seed) {
  return Thud(95 * pitch, 0.8f) + Noise(0.09f, seed).HighPass(700).LowPass(2600 * pitch).Fade(0.014f) * 0.9f;
}

Wave OnMetal(float pitch, uint64_t seed) {
  const Wave hit = Noise(0.35f, seed).Fade(0.004f);
  Wave step = Thud(110 * pitch, 0.4f);
  for (const float partial : {310.0f, 587.0f, 934.0f, 1517.0f})
    step.Add(Wave(hit).Ring(partial * pitch, 0.06f), 0, 1.6f);
  return step;
}

Wave OnWood(float pitch, uint64_t seed) {
  const Wave hit = Noise(0.16f, seed).Fade(0.005f);
  return Thud(120 * pitch, 0.7f) + Wave(hit).Ring(210 * pitch, 0.022f) * 2 + Wave(hit).Ring(430 * pitch, 0.012f) * 1.5f;
}

Wave OnSand(float pitch, uint64_t seed) {
  return Thud(70 * pitch, 0.35f) +
         Noise(0.2f, seed).HighPass(500).LowPass(1900 * pitch).Rise(0.025f).Fade(0.045f) * 0.8f;
}

Wave OnGrass(float pitch, uint64_t seed) {
  return Thud(75 * pitch, 0.35f) + Noise(0.2f, seed).HighPass(2300 * pitch).Rise(0.03f).Fade(0.04f) * 0.5f;
}

Wave InWater(float pitch, uint64_t seed) {
  Wave step = Noise(0.4f, seed).LowPass(1400 * pitch).HighPass(250).Rise(0.03f).Fade(0.09f);
  Random random(seed);
  for (int i = 0; i < 5; ++i) {
    const float hertz = random.Range(450.0f, 1100.0f);
    step.Add(Tone(hertz, 0.06f, hertz * 1.6f).Fade(0.015f).Rise(0.004f), random.Range(0.03f, 0.28f), 0.25f);
  }
  return step;
}

struct Ground {
  const char* name;
  Wave (*make)(float pitch, uint64_t seed);
};
const Ground grounds[] = {{"Stone", OnStone}, {"Metal", OnMetal}, {"Wood", OnWood},
                          {"Sand", OnSand},   {"Grass", OnGrass}, {"Water", InWater}};

}  // namespace

CONTENT_GROUP() {
  for (const Ground& ground : grounds)
    for (int i = 1; i <= 4; ++i) {
      const float pitch = 0.88f + 0.08f * static_cast<float>(i);
      AddSound(content, Join("Steps/", ground.name, i), [=, make = ground.make] { return make(pitch, i); }, 0.6f);
    }
}
