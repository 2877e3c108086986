/*
 * Mixes short bursts of filtered noise with gliding tones and resonances into an explosion,
 * weapons that land and surfaces that are struck. `Thud` and `Cut` are recipes that rows of
 * `blows` call with their own pitches, and the content group makes takes of each row. The surfaces
 * are written out where they are added.
 */
#include "content/sounds/Wave.h"

/// What shots and blows meet, and what bursts.

namespace {

Wave Explosion() {
  Wave blast = Noise(2.6f, 11).LowPass(5000).Fade(0.07f) * 2.4f;
  blast.Add(Tone(95, 1.2f, 24).Fade(0.3f), 0, 0.9f);
  blast.Add(Noise(2.6f, 12).LowPass(420).Rise(0.02f).Fade(0.5f), 0, 2);
  blast.Add(Noise(2.6f, 14).HighPass(450).LowPass(1800).Rise(0.01f).Fade(0.25f), 0, 1.3f);
  blast.Add(Noise(2.2f, 13).LowPass(1500).Rise(0.2f).Fade(0.4f), 0.15f, 0.35f);  // falling rubble
  // Driven after the layers are summed, so that they are pressed together as one blast. Drive on
  // each layer alone would sound different.
  return blast.Drive(1.6f);
}

Wave Thud(float hertz, int take) {
  // All bands follow the one pitch: fists at 130 get a tone that ends at 58.5 and noise between
  // 520 and 2600 hertz.
  return Tone(hertz, 0.2f, 0.45f * hertz).Fade(0.04f) * 0.4f +
         Noise(0.12f, take).HighPass(4 * hertz).LowPass(20 * hertz).Fade(0.015f) * 2;
}

/// Steel that goes through something.
Wave Cut(float seconds, float hertz, int take) {
  // The same high pass twice cuts more steeply than once, which leaves a thin hiss. The second
  // noise has another seed and is the duller contact underneath.
  return Noise(seconds, take).HighPass(hertz).HighPass(hertz).Rise(0.01f).Fade(seconds / 4) * 1.2f +
         Noise(0.1f, 5 + take).HighPass(400).LowPass(1800).Fade(0.02f);
}

/// What a blow that lands sounds like.
struct Blow {
  const char* weapon;
  // A plain function pointer, so the lambdas in the table can't capture anything.
  Wave (*make)(int take);
};
const Blow blows[] = {
    {"Fists", [](int take) { return Thud(130, take); }},
    {"Knife", [](int take) { return Cut(0.12f, 3500, take); }},
    {"Bat",
     [](int take) {
       const Wave hit = Noise(0.2f, take).Fade(0.004f);
       // Both resonances are struck by copies of the same noise, so they start as one blow. The
       // hammer below does the same, but rings about four times as long, as steel does beside
       // wood.
       return Thud(150, take) * 0.5f + Wave(hit).Ring(470, 0.02f) * 4 + Wave(hit).Ring(1120, 0.012f) * 3;
     }},
    {"Hammer",
     [](int take) {
       const Wave hit = Noise(0.5f, take).Fade(0.006f);
       return Thud(90, take) * 1.5f + Wave(hit).Ring(780, 0.08f) * 4 + Wave(hit).Ring(2150, 0.05f) * 2;
     }},
    {"Sword", [](int take) { return Cut(0.3f, 2200, take) + Tone(2950, 0.4f).Rise(0.02f).Fade(0.09f) * 0.15f; }},
};

}  // namespace

CONTENT_GROUP() {
  AddSound(content, "Weapons/Explosion", Explosion, -6);
  // The row's name becomes part of the sound's: "Bat" gives "Weapons/BatHit". Renaming a row
  // renames its sounds.
  for (const Blow& blow : blows) AddTakes(content, Join("Weapons/", blow.weapon, "Hit"), 3, blow.make, -22);

  AddSound(
      content, "Impacts/Stone",
      [] {
        return Noise(0.2f, 21).HighPass(900).LowPass(5000).Fade(0.016f) + Tone(2900, 0.2f, 1700).Fade(0.05f) * 0.14f;
      },
      -26);
  // A dull blow, and crumbs that fall.
  AddSound(
      content, "Impacts/Earth",
      [] {
        // The crumbs start 0.03 seconds after the blow and at half volume, so that they are heard
        // apart from it.
        return (Noise(0.2f, 26).HighPass(200).LowPass(900).Fade(0.025f) * 2)
            .Add(Noise(0.25f, 27).HighPass(2500).LowPass(5000).Rise(0.04f).Fade(0.05f), 0.03f, 0.5f);
      },
      -25);
  AddSound(content, "Impacts/Bullet", [] { return Noise(0.05f, 28).HighPass(2500).Fade(0.004f); }, -28);
  AddSound(
      content, "Impacts/Bodywork",
      [] {
        const Wave hit = Noise(0.3f, 29).Fade(0.003f);
        return Wave(hit).Ring(560, 0.03f) * 3 + Wave(hit).Ring(1370, 0.02f) * 2 + Wave(hit).HighPass(2000) * 0.5f;
      },
      -22);
  AddSound(
      content, "Impacts/Metal",
      [] {
        const Wave hit = Noise(0.6f, 22).Fade(0.002f);
        // These rings last up to 0.09 seconds, against 0.03 for bodywork and 0.02 for wood: how
        // long it rings tells the material.
        return Wave(hit).Ring(1830, 0.09f) * 2 + Wave(hit).Ring(2960, 0.07f) * 2 + Wave(hit).Ring(4410, 0.04f);
      },
      -21);
  AddSound(
      content, "Impacts/Wood",
      [] {
        const Wave hit = Noise(0.2f, 23).Fade(0.004f);
        return Wave(hit).Ring(380, 0.02f) * 1.2f + Wave(hit).Ring(910, 0.01f) * 1.8f + Wave(hit).HighPass(2500) * 0.4f;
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
        // The tone climbs from 380 to 900 hertz, unlike the falling one of a body, and gives the
        // splash its drop.
        return Noise(0.5f, 25).LowPass(2200).HighPass(400).Rise(0.01f).Fade(0.08f) +
               Tone(380, 0.15f, 900).Fade(0.04f) * 0.4f;
      },
      -23);
}
