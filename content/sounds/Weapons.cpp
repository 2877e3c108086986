/*
 * Builds the sounds of weapons out of noise and tones and registers them under "Weapons/". Small
 * makers for clicks, slides, tubes and swings are combined by two tables: guns share one recipe in
 * Voice, fed with numbers, while the others bring a maker of their own. Both get three takes, told
 * apart mostly by the seed of their noise. Levels inside a maker only set the balance of its
 * parts, since the loudness given at registration scales the whole; Drive is the exception, as it
 * bends loud parts more than quiet ones.
 */
#include "content/sounds/Families.h"

/// Each weapon has a voice of its own, by which one knows it with closed eyes. And what hands do with them.

namespace {

/// Metal on metal.
Wave Click(float hertz, uint64_t seed = 3) {
  // Filters work in place, so each part below starts from a copy of this burst. At 1900 Hz the
  // second ring lies at 4503, no whole multiple, which sounds like metal rather than like a note.
  const Wave hit = Noise(0.08f, seed).Fade(0.0025f);
  return Wave(hit).Ring(hertz, 0.008f) * 2 + Wave(hit).Ring(hertz * 2.37f, 0.005f) + Wave(hit).HighPass(3000) * 0.5f;
}

Wave Slide(float seconds, uint64_t seed) {
  // The rise outweighs the fade until it is complete, so the slide is loudest at 0.6 of its
  // length.
  return Noise(seconds, seed).HighPass(1500).LowPass(4000).Rise(seconds * 0.6f).Fade(seconds * 0.7f) * 0.35f;
}

/// Little is left of what lies outside of two pitches.
Wave Between(float from, float to, Wave wave) { return wave.HighPass(from).HighPass(from).LowPass(to).LowPass(to); }

/// What a tube answers to a blow.
Wave Pipe(float hertz, float seconds) {
  // `seconds` is the time of the fade, not the length. Five times as long, the tube has fallen
  // below 1 % at its end and stops unheard.
  return (Tone(hertz, 5 * seconds, 0.85f * hertz) + Tone(2.37f * hertz, 5 * seconds) * 0.4f).Fade(seconds);
}

/// So many loose pieces of metal, one after the other.
Wave Rattle(int pieces, float hertz, float apart, int take) {
  Wave all;
  for (int i = 0; i < pieces; ++i) {
    // The factors go 1, 1.46, 1.92, 1.23, 1.69 and then start over, so neighbours differ in pitch
    // without any chance in it.
    const float pitch = hertz * (1 + 0.23f * static_cast<float>(i * 2 % 5));
    // Up to ten pieces, no two takes share a seed: take 0 uses 0 to 9, take 1 goes on from 10.
    all.Add(Noise(0.06f, 10 * take + i).Fade(0.002f).Ring(pitch, 0.008f), apart * static_cast<float>(i));
  }
  return all;
}

/// The fore-end goes back and forth.
Wave Pump(float hertz) { return Click(hertz).Add(Slide(0.1f, 2), 0.02f).Add(Click(hertz * 0.75f, 4), 0.13f, 1.3f); }

/// Up, back, forth and down.
Wave Bolt(float hertz) {
  // Times count from the beginning of the whole and not from the part before. The seeds differ, so
  // that the clicks are not mere copies at another pitch.
  return Click(hertz)
      .Add(Slide(0.12f, 2), 0.06f)
      .Add(Click(hertz * 0.8f, 4), 0.2f)
      .Add(Slide(0.1f, 6), 0.25f)
      .Add(Click(hertz * 1.2f, 5), 0.4f, 1.2f);
}

/// The cry of a bird of prey.
Wave Cry(float hertz, float seconds) {
  // Both tones fall, the upper one to the pitch at which the lower began: from 2900 Hz down to
  // 1595, and from 5800 down to 2900.
  return (Tone(hertz, seconds, 0.55f * hertz) + Tone(2 * hertz, seconds, hertz) * 0.5f).Fade(seconds / 4);
}

Wave Chime(float hertz, float seconds) {
  // The upper tones are no whole multiples of the lowest, as in a bell. The fade leaves less than
  // 1 % at the end.
  return (Tone(hertz, seconds) + Tone(1.51f * hertz, seconds) * 0.7f + Tone(2.53f * hertz, seconds) * 0.5f)
      .Fade(seconds / 5);
}

/// Air that something cuts in so many seconds.
Wave Swing(float seconds, float from, float to, int take) {
  // Rise and fade together peak at 0.35 of the length. Seeds from 100 on keep this noise apart
  // from that of other parts with the same take.
  return Between(from, to, Noise(seconds, 100 + take)).Rise(seconds * 0.5f).Fade(seconds * 0.35f);
}

// One row of the table. What is left out stays 0 or null, and Voice skips that step: a plain row
// is the shot alone. The numbers go by position, so a new field in the middle shifts the rows.
struct Gun {
  const char* name;
  Shot shot;
  struct {
    float from = 0, to = 0;                    // hertz: little of the bang is heard outside of them
    float hertz = 0, seconds = 0, volume = 0;  // and so it answers
  } barrel{};
  Wave (*moves)(int take) = nullptr;  // what moves in it
};

// clang-format off
const Gun guns[] = {
    {"Rifle",         {2.2f, 6500, 0.03f, 130, 0.6f, 0.18f, 0.14f, 0.07f, -16}},
    {"Smg",           {1.8f, 7500, 0.012f, 260, 0.1f, 0.1f, 0.04f, 0, -20}, {2500, 4000},
                      [](int) { return Between(900, 4000, Buzz(520, 0.07f, 470)).Fade(0.025f) * 3; }},
    {"WoodenRifle",   {1.2f, 2200, 0.04f, 95, 0.5f, 0.25f, 0.16f, 0.09f, -16}, {250, 1800, 520, 0.03f, 0.9f}},
    {"Marksman",      {3.5f, 9000, 0.014f, 180, 0.1f, 0.15f, 0.3f, 0.16f, -16}, {3500, 9000, 600, 0.02f, 0.5f}},
    {"MachineGun",    {0.8f, 1500, 0.03f, 75, 1.4f, 0.3f, 0.1f, 0, -16}, {60, 600},
                      [](int take) { return Rattle(5, 4200, 0.014f, take) * 8; }},
    {"PumpShotgun",   {0.5f, 2400, 0.065f, 70, 0.5f, 0.3f, 0.22f, 0.05f, -14}, {150, 2200},
                      [](int) { return Wave().Add(Pump(1500), 0.3f); }},
    {"DoubleShotgun", {1.4f, 6500, 0.05f, 60, 1.2f, 0.4f, 0.2f, 0, -12}, {60, 700, 240, 0.09f, 0.5f},
                      [](int take) { return Wave().Add(Noise(0.4f, 90 + take).LowPass(1200).Fade(0.05f) * 2 + Pipe(1100, 0.05f), 0.045f); }},
    {"DrumShotgun",   {0.6f, 3200, 0.04f, 85, 0.3f, 0.2f, 0.1f, 0, -15}, {300, 3200, 900, 0.03f, 0.8f},
                      [](int take) { return Rattle(9, 2300, 0.012f, take) * 8; }},
    {"BoltRifle",     {3.5f, 8000, 0.045f, 75, 0.8f, 0.34f, 0.4f, 0.17f, -12}, {1200, 12000, 3100, 0.1f, 0.3f},
                      [](int) { return Wave().Add(Bolt(1100), 0.55f, 0.6f); }},
    {"QuickSniper",   {2.5f, 6000, 0.02f, 150, 0.4f, 0.15f, 0.25f, 0, -14}, {800, 6000},
                      [](int) { return Cry(2900, 0.3f) * 0.8f; }},
    {"HeavySniper",   {2, 3500, 0.12f, 45, 1.8f, 0.7f, 0.5f, 0.24f, -10}, {40, 300, 85, 0.3f, 0.5f},
                      [](int take) { return Noise(0.5f, 90 + take).HighPass(5000).Fade(0.08f) * 1.5f; }},
    {"Pistol",        {1.2f, 4500, 0.02f, 190, 0.6f, 0.14f, 0.07f, 0, -18}, {700, 3000, 1250, 0.015f, 1}},
    {"Revolver",      {3, 8500, 0.03f, 140, 1.15f, 0.24f, 0.3f, 0.13f, -14}, {300, 6000, 700, 0.06f, 1}},
    {"MachinePistol", {1, 5000, 0.008f, 320, 0.2f, 0.05f, 0.03f, 0, -20}, {900, 2500, 2200, 0.012f, 1.2f}},
    {"HandCannon",    {2, 3000, 0.05f, 90, 1.2f, 0.3f, 0.2f, 0, -14}, {60, 1000},
                      [](int) { return Chime(2093, 0.6f) * 0.25f; }},
};

// Makers are plain function pointers, so the lambdas in the table cannot capture anything; the
// take is all that varies. A maker that ignores it gives three equal takes.
struct Other {
  const char* name;
  float loudness;
  Wave (*make)(int take);
};
const Other others[] = {
    {"Beam", -24,
     [](int take) { return Buzz(880.0f + 15 * take, 0.14f, 620).LowPass(2600).Rise(0.005f).Fade(0.05f); }},
    {"GrenadeLauncher", -16,
     [](int take) {
       const Wave puff = Noise(0.3f, take).LowPass(900).Fade(0.03f) * 1.5f;
       // The click comes after Drive and so keeps its sharpness; it follows the shot by 0.16 s.
       return (Pipe(490, 0.07f) + puff).Drive(1.5f).Add(Click(1200), 0.16f, 0.5f);
     }},
    {"Thunderclap", -13,
     [](int take) {
       // The buzz dives from 540 to 70 Hz, and the high pass at 300 thins it out as it falls.
       const Wave thunder = Buzz(540, 0.7f, 70).HighPass(300).LowPass(1500) * 2;
       return (thunder + Noise(0.7f, take).HighPass(6000).HighPass(6000) * 1.5f).Fade(0.2f).Drive(1.5f);
     }},
    {"Crossbow", -27,
     [](int) { return Pipe(1050, 0.012f) + Between(300, 1600, Buzz(165, 0.3f, 140)).Fade(0.06f) * 0.5f; }},
    {"RocketLauncher", -13,
     [](int take) {
       const Wave roar = Noise(1.1f, take).Ring(420, 0.003f).Rise(0.03f).Fade(0.3f) * 1.5f;
       // Its seed is 10 higher than that of the roar, or both would be the same noise filtered in
       // two ways.
       const Wave hiss = Between(5000, 7000, Noise(1.1f, 10 + take)).Rise(0.12f).Fade(0.25f) * 6;
       return (Pipe(190, 0.08f) + roar + hiss).Drive(1.5f);
     }},
    {"HomingLauncher", -15,  // it has found its target, and goes
     [](int take) {
       // Closed here, since the fade at registration only reaches the end of the whole sound. Of
       // 0.08 s each, the two beeps leave a gap of 0.05 s.
       const Wave found = Tone(1960, 0.08f).Close(0.02f) * 0.5f;
       const Wave hiss = Noise(0.8f, take).HighPass(2500).Rise(0.02f).Fade(0.25f);
       return (hiss + Tone(500, 0.8f, 1600).Fade(0.3f) * 0.25f).Add(found).Add(found, 0.13f);
     }},
    {"DartPistol", -25,
     [](int take) {
       return Noise(0.2f, take).HighPass(3500).Fade(0.03f) + Buzz(240, 0.15f, 330).HighPass(900).Fade(0.05f) * 0.25f;
     }},
    {"Fists", -20,
     [](int take) { return Noise(0.2f, take).Ring(850, 0.0015f).Ring(850, 0.0015f).Rise(0.1f).Fade(0.07f); }},
    {"Knife", -20, [](int take) { return Swing(0.16f, 3000, 9000, take) + Chime(4700, 0.2f).Rise(0.04f) * 0.08f; }},
    {"Bat", -18,
     [](int take) { return Swing(0.3f, 1000, 1400, take) + Tone(400, 0.3f, 560).Rise(0.15f).Close(0.1f) * 0.07f; }},
    {"Hammer", -17,
     [](int take) { return Swing(0.5f, 60, 300, take).Add(Rattle(3, 2900, 0.05f, take), 0.1f, 0.5f); }},
    {"Sword", -18, [](int take) { return Swing(0.28f, 1200, 2600, take) + Chime(2350, 0.6f).Rise(0.04f) * 0.12f; }},
};
// clang-format on

Wave Full(Wave wave) {
  // Brings the highest peak to 1. The small start value keeps silence from dividing by 0.
  float peak = 1e-6f;
  for (const float s : wave.samples) peak = std::max(peak, std::abs(s));
  return wave *= 1 / peak;
}

Wave Voice(const Gun& gun, int take) {
  const auto& barrel = gun.barrel;
  Wave all = Fire(gun.shot, take);
  // Filtering takes away much of the level. Back at a peak of 1, the volumes of the barrel and of
  // the moving parts mean the same for each filtered gun.
  if (barrel.to > 0) all = Full(Between(barrel.from, barrel.to, all));
  if (barrel.volume > 0) all.Add(Pipe(barrel.hertz, barrel.seconds), 0, barrel.volume);
  if (gun.moves) all.Add(gun.moves(take));
  // Last, so that it presses shot, barrel and moving parts together into one sound: a peak of 1
  // comes out at 0.91, a sample of 0.1 at 0.15.
  return all.Drive(1.5f);
}

}  // namespace

CONTENT_GROUP() {
  // The lambda may hold a reference to the gun, since the table lives as long as the program.
  for (const Gun& gun : guns)
    AddTakes(content, Join("Weapons/", gun.name), 3, [&gun](int take) { return Voice(gun, take); }, gun.shot.loudness);
  for (const Other& other : others) AddTakes(content, Join("Weapons/", other.name), 3, other.make, other.loudness);
  AddSound(
      content, "Weapons/Silenced",
      [] {
        return Noise(0.25f, 4).LowPass(1500).Fade(0.03f) + Click(900) * 0.4f + Tone(150, 0.1f, 70).Fade(0.03f) * 0.35f;
      },
      -28);
  AddSound(content, "Weapons/Tick", [] { return Click(1900) + Tone(1250, 0.08f).Fade(0.02f) * 0.5f; }, -28);  // a hit
  AddSound(content, "Weapons/Empty", [] { return Click(1300); }, -32);
  AddSound(
      content, "Weapons/Reload",
      [] {
        // Four steps at fixed times, the last click beginning at 1.25 s; an animation that goes
        // with it would have to keep to them.
        Wave all = Click(700);
        all.Add(Slide(0.12f, 2), 0.05f)
            .Add(Click(520, 4), 0.75f, 1.2f)
            .Add(Slide(0.1f, 6), 1.15f)
            .Add(Click(950, 5), 1.25f);
        return all;
      },
      -25);
  AddSound(
      content, "Weapons/Equip", [] { return Swing(0.18f, 720, 1800, 0) * 0.5f + Wave().Add(Click(800), 0.12f, 0.8f); },
      -25);
  AddSound(
      content, "Weapons/Upgrade",
      [] { return Wave().Add(Click(1100)).Add(Click(1500, 4), 0.09f).Add(Click(900, 5), 0.2f); }, -28);
  AddSound(content, "Weapons/Swing", [] { return Swing(0.3f, 560, 1400, 0); }, -17);  // of what is thrown
}
