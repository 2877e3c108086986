/*
 * Builds the sounds of guns and idling engines from rows of numbers, and hands them to the content
 * builder together with steps and ambience. `Fire` and `Idle` shape noise and sines into one
 * `Wave`. The Add functions wrap such makers in lambdas and give them a name and a loudness.
 */
#include "content/sounds/Families.h"

#include <cmath>

#include "engine/maths/Maths.h"

namespace {

Wave Idle(const Motor& motor) {
  const auto firings = static_cast<float>(motor.firings);
  const Wave hiss = Noise(2, 31);
  Wave run(2, [&](float time) {
    const float firing = time * firings, phase = Repeat(firing, 1);
    // `phase / firings` is the seconds since the last firing, so the pipes keep their own hertz at
    // any speed: with 30 firings, phase 0.5 is a sixtieth of a second.
    const float ring = 2 * Pi * motor.pipes * phase / firings;
    const float noise = hiss.samples[static_cast<int>(time * Wave::rate) % Wave::rate];
    // Firings in a row start at strengths 1, 1 + rough, 1 and 1 - rough.
    const float strength = 1 + motor.rough * std::sin(firing * Pi / 2);
    return strength * 1.6f * std::exp(-6 * phase) *
               (std::sin(ring) + 0.6f * std::sin(1.83f * ring) + 0.5f * std::sin(3.1f * ring) + 0.35f * noise) +
           0.15f * std::sin(firing * 2 * Pi);
  });
  return run.LowPass(motor.bright).HighPass(60).Drive(2).Skip(1);
}

}  // namespace

Wave Fire(const Shot& shot, int take) {
  // The noises of a take use seed to seed + 3, and takes lie ten apart, so none is shared: take 1
  // has 110 to 113.
  const uint64_t seed = 100 + 10 * take;
  Wave all = Noise(0.02f, seed).HighPass(2500).Fade(0.003f) * shot.snap;
  all.Add(Noise(6 * shot.blast, seed + 1).LowPass(shot.bright).Fade(shot.blast), 0, 1.5f);
  all.Add(Tone(3 * shot.body, 0.12f, 0.7f * shot.body).Fade(0.022f), 0, shot.push);
  all.Add(Noise(5 * shot.length, seed + 2).LowPass(0.3f * shot.bright).Rise(0.015f).Fade(shot.length), 0, shot.tail);
  if (shot.slap > 0)
    all.Add(Noise(0.25f, seed + 3).LowPass(0.45f * shot.bright).Rise(0.004f).Fade(0.035f), shot.slap, 1.3f * shot.tail);
  return all.Drive(2.6f);
}

void AddGun(ContentBuilder& content, const std::string& name, const Shot& shot) {
  // The lambda holds a copy of the row, since callers may pass a temporary.
  AddTakes(content, name, 3, [=](int take) { return Fire(shot, take); }, shot.loudness);
}

void AddEngine(ContentBuilder& content, const std::string& name, const Motor& motor) {
  AddLoop(content, name, [=] { return Idle(motor); }, Loud::Engine);
}

void AddSteps(ContentBuilder& content, const std::string& ground, Wave (*make)(float pitch, uint64_t seed)) {
  for (int i = 1; i <= 4; ++i) {
    // 0.96, 1.04, 1.12 and 1.2; the number of the step is its seed too.
    const float pitch = 0.88f + 0.08f * static_cast<float>(i);
    AddSound(content, Join("Steps/", ground, i), [=] { return make(pitch, i); }, Loud::Step);
  }
}

void AddAmbience(ContentBuilder& content, const std::string& name, std::function<Wave()> make) {
  AddLoop(content, "Ambience/" + name, std::move(make), Loud::Ambience, Quality::Background);
}
