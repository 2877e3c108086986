/*
 * Builds one footstep for each of six grounds out of low tones and short bursts of noise. Each
 * maker takes a pitch, which scales its thud or filters, and a seed for its noise, and AddSteps
 * gets it together with the name of the ground. All grounds but water start from the same thud, so
 * a change to that is heard in five of them.
 */
#include "content/sounds/Families.h"
#include "engine/maths/Random.h"

namespace {

/// The weight of the body on a heel.
Wave Thud(float hertz, float volume) { return Tone(hertz, 0.12f, hertz * 0.55f).Fade(0.028f).Rise(0.002f) * volume; }

/// A hard heel, and then the toe.
Wave OnStone(float pitch, uint64_t seed) {
  Wave step = Thud(95 * pitch, 0.3f) + Noise(0.09f, seed).HighPass(900).LowPass(4500 * pitch).Fade(0.009f) * 1.3f;
  // The toe lands 45 ms after the heel. Its seed is 10 higher, so that it is not the heel's noise
  // again; steps with seeds 10 apart would share one.
  return step.Add(Noise(0.1f, seed + 10).HighPass(1500).LowPass(6000 * pitch).Fade(0.02f), 0.045f, 0.45f);
}

Wave OnMetal(float pitch, uint64_t seed) {
  // One blow excites all that rings below, each time through a fresh copy.
  const Wave hit = Noise(0.35f, seed).Fade(0.004f);
  Wave step = Thud(110 * pitch, 0.12f) + Wave(hit).HighPass(2500) * 0.25f;
  // The partials are no whole multiples of the first (934 / 587 is about 1.59), which makes it
  // sound like struck metal and not like a note.
  for (const float partial : {587.0f, 934.0f, 1517.0f, 2380.0f})
    step.Add(Wave(hit).Ring(partial * pitch, 0.05f), 0, 2.2f);
  return step;
}

Wave OnWood(float pitch, uint64_t seed) {
  const Wave hit = Noise(0.16f, seed).Fade(0.005f);
  Wave step = Thud(120 * pitch, 0.2f) + Wave(hit).Ring(230 * pitch, 0.02f) * 0.7f;
  return step + Wave(hit).Ring(620 * pitch, 0.012f) * 2.4f + Wave(hit).Ring(1150 * pitch, 0.006f) * 1.2f;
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
    // Drawn on its own line, so that pitch always comes before time in the random sequence.
    const float hertz = random.Range(450.0f, 1100.0f);
    // Drops rise in pitch, 500 to 800 for example. The latest starts at 0.28 s and lasts 0.06 s,
    // within the 0.4 s of the splash.
    step.Add(Tone(hertz, 0.06f, hertz * 1.6f).Fade(0.015f).Rise(0.004f), random.Range(0.03f, 0.28f), 0.25f);
  }
  return step;
}

}  // namespace

CONTENT_GROUP() {
  AddSteps(content, "Stone", OnStone);
  AddSteps(content, "Metal", OnMetal);
  AddSteps(content, "Wood", OnWood);
  AddSteps(content, "Sand", OnSand);
  AddSteps(content, "Grass", OnGrass);
  AddSteps(content, "Water", InWater);
}
