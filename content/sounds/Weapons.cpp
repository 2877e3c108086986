#include "content/sounds/Wave.h"

/// Shots, what they hit, and what hands do with a weapon.

namespace {

/// A crack, the push of the air, and what comes back from the walls around.
struct Shot {
  const char* name;
  float bright;  // hertz
  float body;    // hertz
  float length;  // seconds of the echo
  float push;
};
const Shot shots[] = {{"Pistol", 4200, 170, 0.12f, 0.8f},   {"Rifle", 3600, 140, 0.16f, 1},
                      {"Smg", 4600, 200, 0.08f, 0.7f},      {"HeavyRifle", 3100, 110, 0.2f, 1.3f},
                      {"Revolver", 3400, 105, 0.28f, 1.4f}, {"Launcher", 900, 70, 0.22f, 2},
                      {"Shotgun", 2300, 95, 0.26f, 1.5f},   {"SniperRifle", 3000, 80, 0.45f, 1.5f}};

Wave Fire(const Shot& shot) {
  Wave crack = Noise(shot.length * 5, 7).LowPass(shot.bright).Fade(0.022f) * 1.6f;
  crack.Add(Tone(shot.body * 2.2f, 0.25f, shot.body * 0.5f).Fade(0.05f), 0, shot.push);
  crack.Add(Noise(shot.length * 5, 8).LowPass(shot.bright * 0.28f).Rise(0.01f).Fade(shot.length), 0, 0.55f);
  return crack.Drive(1.8f);
}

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
  Wave blast = Noise(2.6f, 11).LowPass(5000).Fade(0.05f) * 1.4f;
  blast.Add(Tone(95, 1.2f, 24).Fade(0.3f), 0, 1.6f);
  blast.Add(Noise(2.6f, 12).LowPass(420).Rise(0.02f).Fade(0.5f), 0, 2.2f);
  blast.Add(Noise(2.2f, 13).LowPass(1500).Rise(0.2f).Fade(0.4f), 0.15f, 0.35f);  // falling rubble
  return blast.Drive(1.6f);
}

}  // namespace

CONTENT_GROUP() {
  for (const Shot& shot : shots) AddSound(content, Join("Weapons/", shot.name), [=] { return Fire(shot); }, 0.8f);
  AddSound(
      content, "Weapons/Silenced",
      [] {
        return Noise(0.25f, 4).LowPass(1500).Fade(0.03f) + Click(900) * 0.3f + Tone(150, 0.1f, 70).Fade(0.03f) * 0.7f;
      },
      0.5f);
  AddSound(content, "Weapons/Beam", [] { return Buzz(880, 0.12f, 620).LowPass(2600).Rise(0.005f).Fade(0.05f); }, 0.35f);
  AddSound(content, "Weapons/Wave", [] { return (Tone(260, 0.7f, 35) + Swish(0.7f, 700)).Fade(0.2f).Drive(2); }, 0.8f);
  AddSound(
      content, "Weapons/Crossbow", [] { return Click(600) + Buzz(130, 0.3f, 100).LowPass(900).Fade(0.06f) * 0.6f; },
      0.5f);
  AddSound(content, "Weapons/Tick", [] { return Click(1900) + Tone(1250, 0.08f).Fade(0.02f) * 0.5f; }, 0.45f);  // a hit
  AddSound(content, "Weapons/Empty", [] { return Click(1300); }, 0.4f);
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
      0.8f);
  AddSound(
      content, "Weapons/Equip", [] { return Swish(0.18f, 1800) * 0.5f + Wave().Add(Click(800), 0.12f, 0.8f); }, 0.7f);
  AddSound(
      content, "Weapons/Upgrade",
      [] { return Wave().Add(Click(1100)).Add(Click(1500, 4), 0.09f).Add(Click(900, 5), 0.2f); }, 0.5f);
  AddSound(content, "Weapons/Swing", [] { return Swish(0.3f, 1400); }, 0.5f);
  AddSound(
      content, "Weapons/Punch",
      [] { return Tone(130, 0.15f, 55).Fade(0.035f) + Noise(0.08f, 6).LowPass(1600).Fade(0.012f) * 0.8f; }, 0.7f);
  AddSound(content, "Weapons/Explosion", Explosion, 0.95f);

  AddSound(
      content, "Impacts/Stone",
      [] {
        return Noise(0.2f, 21).HighPass(900).LowPass(5000).Fade(0.016f) + Tone(2900, 0.2f, 1700).Fade(0.05f) * 0.14f;
      },
      0.5f);
  AddSound(
      content, "Impacts/Metal",
      [] {
        const Wave hit = Noise(0.6f, 22).Fade(0.002f);
        return Wave(hit).Ring(1830, 0.09f) * 2 + Wave(hit).Ring(2960, 0.07f) * 2 + Wave(hit).Ring(4410, 0.04f);
      },
      0.5f);
  AddSound(
      content, "Impacts/Wood",
      [] {
        const Wave hit = Noise(0.2f, 23).Fade(0.004f);
        return Wave(hit).Ring(380, 0.02f) * 2 + Wave(hit).Ring(910, 0.01f) + Wave(hit).HighPass(2500) * 0.4f;
      },
      0.5f);
  AddSound(
      content, "Impacts/Body",
      [] { return Tone(160, 0.12f, 70).Fade(0.03f) + Noise(0.1f, 24).LowPass(700).Fade(0.02f); }, 0.6f);
  AddSound(
      content, "Impacts/Water",
      [] {
        return Noise(0.5f, 25).LowPass(2200).HighPass(400).Rise(0.01f).Fade(0.08f) +
               Tone(380, 0.15f, 900).Fade(0.04f) * 0.4f;
      },
      0.5f);
  AddSound(
      content, "Impacts/Ringing", [] { return Tone(3100, 4).Rise(0.05f).Fade(1.3f); },
      0.25f);  // in the ears, after a blast
}
