/*
 * Makes the noises of vehicles: engines come from a table of numbers, all else from tones and
 * noise that are struck, rung and filtered. Bump is also the first blow in Crash and Clatter, so a
 * change to it is heard in all three. The rotor and the turbine are computed over two seconds from
 * rates that are whole in each second, which lets them loop.
 */
#include "content/sounds/Families.h"
#include "engine/maths/Maths.h"

namespace {

// The numbers fill Motor by position, so a change in the order of its fields would silently change
// every engine.
const std::pair<const char*, Motor> engines[] = {
    {"Small", {48, 520, 2800, 0.2f}},  {"Heavy", {32, 350, 2200, 0.35f}}, {"Loud", {36, 420, 3600, 0.7f}},
    {"Fast", {64, 640, 5600, 0.25f}},  {"Bike", {56, 900, 7200, 0.55f}},  {"Tank", {26, 320, 2600, 0.6f}},
    {"Diesel", {20, 620, 3800, 0.9f}}, {"Racer", {80, 760, 4600, 0.6f}},  {"Boat", {40, 460, 2200, 0.45f}}};

Wave Door() {
  return Tone(110, 0.25f, 60).Fade(0.04f) * 0.4f + Noise(0.2f, 32).HighPass(300).LowPass(1800).Fade(0.03f) * 1.6f +
         Noise(0.1f, 33).Fade(0.003f).Ring(1900, 0.01f) * 0.6f;
}

Wave Starter() {
  // Cranks of 0.1 s follow every 0.09 s and so just touch. The engine catches at 0.25 s, during
  // the last one, and its buzz climbs from 45 to 90.
  Wave cranks;
  for (int i = 0; i < 3; ++i)
    cranks.Add(Buzz(130, 0.1f, 95).HighPass(500).LowPass(3500).Rise(0.02f).Fade(0.05f), i * 0.09f);
  return cranks.Add(Buzz(45, 0.5f, 90).Ring(620, 0.004f).Rise(0.05f).Fade(0.2f), 0.25f, 1.4f);
}

Wave GearChange() {
  return Tone(140, 0.1f, 70).Fade(0.02f) * 0.4f + Noise(0.1f, 33).Fade(0.003f).Ring(850, 0.008f) * 2 +
         Noise(0.2f, 34).HighPass(2500).Rise(0.01f).Fade(0.05f) * 0.25f;
}

/// Bodywork against what stands still.
Wave Bump() {
  // One blow rung at two pitches, each from its own copy, on top of a thump and a crunch.
  const Wave hit = Noise(0.2f, 38).Fade(0.004f);
  return Tone(95, 0.25f, 45).Fade(0.05f) * 0.5f + Noise(0.25f, 37).HighPass(350).LowPass(2000).Fade(0.04f) * 1.6f +
         Wave(hit).Ring(640, 0.03f) * 3 + Wave(hit).Ring(1480, 0.02f) * 1.5f;
}

Wave Crash() {
  Wave glass;
  // Shards fall every 0.07 s from 0.12 s on. Their pitch climbs 2600, 3050, 3500, 3950 and starts
  // again, and each has its own seed.
  for (int i = 0; i < 7; ++i)
    glass.Add(Noise(0.1f, 50 + i).Fade(0.002f).Ring(2600 + 450 * static_cast<float>(i % 4), 0.02f),
              0.12f + 0.07f * static_cast<float>(i), 0.35f);
  return Bump() * 1.2f + Noise(0.9f, 39).LowPass(2400).Fade(0.12f) +
         Noise(0.5f, 40).Fade(0.01f).Ring(310, 0.09f) * 0.8f + glass;
}

/// Into the water, and what falls back after it.
Wave Splash() {
  // Three layers that peak one after the other: the thump at once, then the body of water, and the
  // spray with its slow rise last.
  return Tone(85, 0.3f, 40).Fade(0.06f) * 0.7f + Noise(1.2f, 41).LowPass(1500).Rise(0.02f).Fade(0.2f) * 1.4f +
         Noise(1.6f, 42).HighPass(1800).LowPass(5000).Rise(0.25f).Fade(0.3f) * 0.4f;
}

/// Boxes and posts that fly about.
Wave Clatter() {
  Wave pieces = Bump();
  // i * 2 % 5 makes the pitches hop instead of climb: 420, 940, 1460, 680, 1200, 420. Each piece
  // is 0.1 softer than the one before, from 0.8 down to 0.3.
  for (int i = 0; i < 6; ++i)
    pieces.Add(Noise(0.15f, 60 + i).Fade(0.004f).Ring(420 + 260 * static_cast<float>(i * 2 % 5), 0.03f),
               0.06f + 0.09f * static_cast<float>(i), 0.8f - 0.1f * static_cast<float>(i));
  return pieces;
}

/// The blades of a helicopter at full turn.
Wave RotorBeat() {
  constexpr float beats = 11;
  // As long as the run below, which reads it by time; a shorter one would be read past its end.
  const Wave air = Noise(2, 35).LowPass(1500);
  Wave run(2, [&](float time) {
    // Every beat starts at full strength and has sunk to about a thousandth when the next begins,
    // 1/11 s later.
    const float beat = std::exp(-7 * Repeat(time * beats, 1));
    // The sine makes six whole cycles in a beat (66 Hz), so all beats start alike.
    return beat * (std::sin(time * beats * 12 * Pi) + 6 * air.samples[static_cast<int>(time * Wave::rate)]);
  });
  // With 11 beats to the second, a cut at a whole second falls between two beats.
  return run.LowPass(1500).HighPass(60).Drive(1.6f).Skip(1);
}

Wave Turbine() {
  // Must last as long as the run that reads it, as in RotorBeat.
  const Wave hiss = Noise(2, 36).HighPass(1500).LowPass(5000);
  Wave run(2, [&](float time) {
    // Both tones have whole cycles in a second, so they too meet at a cut there.
    return std::sin(2 * Pi * 620 * time) + 0.5f * std::sin(2 * Pi * 1240 * time) +
           hiss.samples[static_cast<int>(time * Wave::rate)];
  });
  return run.Skip(1);
}

}  // namespace

CONTENT_GROUP() {
  for (const auto& [name, motor] : engines) AddEngine(content, Join("Vehicles/", name), motor);
  AddGun(content, "Vehicles/Gun", {2, 3000, 0.04f, 85, 1.2f, 0.3f, 0.2f, 0.1f, -14});
  AddSound(content, "Vehicles/Door", Door, -22);
  AddSound(content, "Vehicles/Starter", Starter, -18);
  AddSound(content, "Vehicles/Gear", GearChange, -30);
  AddSound(content, "Vehicles/Bump", Bump, -24);
  AddSound(content, "Vehicles/Crash", Crash, -14);
  AddSound(content, "Vehicles/Splash", Splash, -16);
  AddSound(content, "Vehicles/Clatter", Clatter, -19);
  AddLoop(content, "Vehicles/Rotor", RotorBeat, -19);
  AddLoop(content, "Vehicles/Turbine", Turbine, -26);
}
