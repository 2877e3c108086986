#include "content/sounds/Wave.h"
#include "engine/maths/Maths.h"

namespace {

/// Idling. Its pitch rises with the revolutions, up to three times.
struct EngineTone {
  const char* name;
  int firings;   // in a second; whole, so that the loop has no seam
  float bright;  // hertz
  float rough;   // how unevenly the cylinders fire
};
const EngineTone engineTones[] = {{"Small", 48, 700, 0.2f},
                                  {"Heavy", 32, 420, 0.35f},
                                  {"Loud", 36, 800, 0.7f},
                                  {"Fast", 64, 1400, 0.25f},
                                  {"Bike", 56, 1800, 0.55f}};

Wave Idle(const EngineTone& engine) {
  const Wave hiss = Noise(2, 31);
  Wave run(2, [&](float time) {
    const float firing = time * static_cast<float>(engine.firings);
    const float strength = 1 + engine.rough * std::sin(firing * Pi / 2);
    const float noise = hiss.samples[static_cast<int>(time * Wave::rate) % Wave::rate];
    return strength * std::exp(-4 * Repeat(firing, 1)) * (std::sin(firing * 4 * Pi) + 0.4f * noise) +
           0.4f * std::sin(firing * 2 * Pi);
  });
  return run.LowPass(engine.bright).HighPass(25).Drive(2).Skip(1);
}

Wave Door() {
  return Tone(110, 0.25f, 60).Fade(0.04f) + Noise(0.2f, 32).LowPass(900).Fade(0.03f) +
         Noise(0.1f, 33).Fade(0.003f).Ring(1900, 0.01f) * 0.6f;
}

Wave Starter() {
  Wave cranks;
  for (int i = 0; i < 3; ++i) cranks.Add(Buzz(130, 0.1f, 95).LowPass(1200).Rise(0.02f).Fade(0.05f), i * 0.09f);
  return cranks.Add(Buzz(45, 0.5f, 90).LowPass(700).Rise(0.05f).Fade(0.2f), 0.25f, 1.4f);
}

Wave GearChange() {
  return Tone(140, 0.1f, 70).Fade(0.02f) + Noise(0.2f, 34).HighPass(2500).Rise(0.01f).Fade(0.05f) * 0.25f;
}

/// Bodywork against what stands still.
Wave Bump() {
  return Tone(95, 0.25f, 45).Fade(0.05f) + Noise(0.25f, 37).LowPass(1100).Fade(0.04f) +
         Noise(0.2f, 38).Fade(0.004f).Ring(640, 0.03f) * 0.5f;
}

Wave Crash() {
  Wave glass;
  for (int i = 0; i < 7; ++i)
    glass.Add(Noise(0.1f, 50 + i).Fade(0.002f).Ring(2600 + 450 * static_cast<float>(i % 4), 0.02f),
              0.12f + 0.07f * static_cast<float>(i), 0.35f);
  return Bump() * 1.2f + Noise(0.9f, 39).LowPass(2400).Fade(0.12f) +
         Noise(0.5f, 40).Fade(0.01f).Ring(310, 0.09f) * 0.8f + glass;
}

/// Boxes and posts that fly about.
Wave Clatter() {
  Wave pieces = Bump();
  for (int i = 0; i < 6; ++i)
    pieces.Add(Noise(0.15f, 60 + i).Fade(0.004f).Ring(420 + 260 * static_cast<float>(i * 2 % 5), 0.03f),
               0.06f + 0.09f * static_cast<float>(i), 0.8f - 0.1f * static_cast<float>(i));
  return pieces;
}

/// The blades of a helicopter at full turn.
Wave RotorBeat() {
  constexpr float beats = 11;
  const Wave air = Noise(2, 35).LowPass(500);
  Wave run(2, [&](float time) {
    const float beat = std::exp(-7 * Repeat(time * beats, 1));
    return beat * (std::sin(time * beats * 12 * Pi) + 2 * air.samples[static_cast<int>(time * Wave::rate)]);
  });
  return run.LowPass(650).HighPass(25).Drive(1.6f).Skip(1);
}

Wave Turbine() {
  const Wave hiss = Noise(2, 36).HighPass(1500).LowPass(5000);
  Wave run(2, [&](float time) {
    return std::sin(2 * Pi * 620 * time) + 0.5f * std::sin(2 * Pi * 1240 * time) +
           hiss.samples[static_cast<int>(time * Wave::rate)];
  });
  return run.Skip(1);
}

}  // namespace

CONTENT_GROUP() {
  for (const EngineTone& engine : engineTones)
    AddLoop(content, Join("Vehicles/", engine.name), [&engine] { return Idle(engine); }, 0.4f);
  AddSound(content, "Vehicles/Door", Door, 0.7f);
  AddSound(content, "Vehicles/Starter", Starter, 0.5f);
  AddSound(content, "Vehicles/Gear", GearChange, 0.3f);
  AddSound(content, "Vehicles/Bump", Bump, 0.5f);
  AddSound(content, "Vehicles/Crash", Crash, 0.9f);
  AddSound(content, "Vehicles/Clatter", Clatter, 0.7f);
  AddLoop(content, "Vehicles/Rotor", RotorBeat, 0.6f);
  AddLoop(content, "Vehicles/Turbine", Turbine, 0.12f);
}
