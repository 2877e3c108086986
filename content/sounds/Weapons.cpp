#include "content/sounds/Families.h"

/// Shots, what they hit, and what hands do with a weapon.

namespace {

const std::pair<const char*, Shot> guns[] = {{"Pistol", {1.2f, 4500, 0.024f, 190, 0.6f, 0.14f, 0.09f, 0, -18}},
                                             {"Rifle", {2.2f, 6500, 0.030f, 130, 0.6f, 0.18f, 0.14f, 0.07f, -16}},
                                             {"Smg", {1.8f, 7500, 0.016f, 260, 0.15f, 0.10f, 0.05f, 0, -20}},
                                             {"HeavyRifle", {1.6f, 4500, 0.040f, 95, 0.9f, 0.22f, 0.22f, 0.09f, -15}},
                                             {"Revolver", {3.0f, 8500, 0.030f, 140, 1.15f, 0.24f, 0.30f, 0.13f, -14}},
                                             {"Launcher", {0.3f, 900, 0.060f, 85, 0.9f, 0.8f, 0.35f, 0, -15}},
                                             {"Shotgun", {0.5f, 2400, 0.065f, 70, 1.0f, 0.30f, 0.22f, 0.05f, -14}},
                                             {"SniperRifle", {3.5f, 8000, 0.045f, 75, 0.8f, 0.34f, 0.55f, 0.17f, -12}}};

/// Metal on metal.
Wave Click(float hertz, uint64_t seed = 3) {
  const Wave hit = Noise(0.08f, seed).Fade(0.0025f);
  return Wave(hit).Ring(hertz, 0.008f) * 2 + Wave(hit).Ring(hertz * 2.37f, 0.005f) + Wave(hit).HighPass(3000) * 0.5f;
}

Wave Slide(float seconds, uint64_t seed) {
  return Noise(seconds, seed).HighPass(1500).LowPass(4000).Rise(seconds * 0.6f).Fade(seconds * 0.7f) * 0.35f;
}

Wave Swish(float seconds, float hertz) {
  return Noise(seconds, 5).LowPass(hertz).HighPass(hertz * 0.4f).Rise(seconds * 0.5f).Fade(seconds * 0.35f);
}

Wave Explosion() {
  Wave blast = Noise(2.6f, 11).LowPass(5000).Fade(0.07f) * 2.4f;
  blast.Add(Tone(95, 1.2f, 24).Fade(0.3f), 0, 0.9f);
  blast.Add(Noise(2.6f, 12).LowPass(420).Rise(0.02f).Fade(0.5f), 0, 2);
  blast.Add(Noise(2.6f, 14).HighPass(450).LowPass(1800).Rise(0.01f).Fade(0.25f), 0, 1.3f);
  blast.Add(Noise(2.2f, 13).LowPass(1500).Rise(0.2f).Fade(0.4f), 0.15f, 0.35f);  // falling rubble
  return blast.Drive(1.6f);
}

}  // namespace

CONTENT_GROUP() {
  for (const auto& [name, shot] : guns) AddGun(content, Join("Weapons/", name), shot);
  AddSound(
      content, "Weapons/Silenced",
      [] {
        return Noise(0.25f, 4).LowPass(1500).Fade(0.03f) + Click(900) * 0.4f + Tone(150, 0.1f, 70).Fade(0.03f) * 0.35f;
      },
      -28);
  AddSound(content, "Weapons/Beam", [] { return Buzz(880, 0.12f, 620).LowPass(2600).Rise(0.005f).Fade(0.05f); }, -26);
  AddSound(
      content, "Weapons/Wave",
      [] { return (Buzz(260, 0.7f, 35).HighPass(300).LowPass(2800) + Swish(0.7f, 1600) * 2).Fade(0.2f).Drive(1.5f); },
      -13);
  AddSound(
      content, "Weapons/Crossbow", [] { return Click(600) + Buzz(130, 0.3f, 100).LowPass(900).Fade(0.06f) * 0.6f; },
      -29);
  AddSound(content, "Weapons/Tick", [] { return Click(1900) + Tone(1250, 0.08f).Fade(0.02f) * 0.5f; }, -28);  // a hit
  AddSound(content, "Weapons/Empty", [] { return Click(1300); }, -32);
  AddSound(
      content, "Weapons/Reload",
      [] {
        Wave all = Click(700);
        all.Add(Slide(0.12f, 2), 0.05f)
            .Add(Click(520, 4), 0.75f, 1.2f)
            .Add(Slide(0.1f, 6), 1.15f)
            .Add(Click(950, 5), 1.25f);
        return all;
      },
      -25);
  AddSound(
      content, "Weapons/Equip", [] { return Swish(0.18f, 1800) * 0.5f + Wave().Add(Click(800), 0.12f, 0.8f); }, -25);
  AddSound(
      content, "Weapons/Upgrade",
      [] { return Wave().Add(Click(1100)).Add(Click(1500, 4), 0.09f).Add(Click(900, 5), 0.2f); }, -28);
  AddSound(content, "Weapons/Swing", [] { return Swish(0.3f, 1400); }, -17);
  AddSound(
      content, "Weapons/Punch",
      [] {
        return Tone(130, 0.15f, 55).Fade(0.035f) * 0.4f + Noise(0.1f, 6).HighPass(500).LowPass(2600).Fade(0.014f) * 2;
      },
      -23);
  AddSound(content, "Weapons/Explosion", Explosion, -6);

  AddSound(
      content, "Impacts/Stone",
      [] {
        return Noise(0.2f, 21).HighPass(900).LowPass(5000).Fade(0.016f) + Tone(2900, 0.2f, 1700).Fade(0.05f) * 0.14f;
      },
      -26);
  AddSound(
      content, "Impacts/Metal",
      [] {
        const Wave hit = Noise(0.6f, 22).Fade(0.002f);
        return Wave(hit).Ring(1830, 0.09f) * 2 + Wave(hit).Ring(2960, 0.07f) * 2 + Wave(hit).Ring(4410, 0.04f);
      },
      -21);
  AddSound(
      content, "Impacts/Wood",
      [] {
        const Wave hit = Noise(0.2f, 23).Fade(0.004f);
        return Wave(hit).Ring(380, 0.02f) * 2 + Wave(hit).Ring(910, 0.01f) + Wave(hit).HighPass(2500) * 0.4f;
      },
      -28);
  AddSound(
      content, "Impacts/Body",
      [] {
        return Tone(160, 0.12f, 70).Fade(0.03f) * 0.35f + Noise(0.1f, 24).HighPass(350).LowPass(1500).Fade(0.02f) * 2;
      },
      -24);
  AddSound(
      content, "Impacts/Water",
      [] {
        return Noise(0.5f, 25).LowPass(2200).HighPass(400).Rise(0.01f).Fade(0.08f) +
               Tone(380, 0.15f, 900).Fade(0.04f) * 0.4f;
      },
      -23);
}
