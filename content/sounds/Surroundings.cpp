/*
 * Makes the background loops of places and the single sounds of doors, lifts, fountains and goals.
 * Most loops lay a bed of filtered noise, longer than the loop by the overlap, let it swell a
 * whole number of times and blend its end into its beginning. Small events are strewn over that
 * bed from a seeded Random and wrapped round the end. Pure tones skip the blending, because their
 * cycles come out even in the length of the loop.
 */
#include <cmath>

#include "content/sounds/Families.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"

/// What is heard while nothing happens: a loop for each kind of place, and the small things that move there.

namespace {

constexpr float overlap = 2;  // seconds in which the end of a loop fades into its beginning

/// Swells and dies away so many times in a loop, down to `least`.
Wave Swelling(Wave wave, float seconds, int times, float least, float shift = 0) {
  for (std::size_t i = 0; i < wave.samples.size(); ++i) {
    // Keep `times` whole, or the swell jumps where the loop starts again. The wave may be longer
    // than `seconds`: the turn simply goes on, so the overlapping tail swells in step with the
    // beginning it fades into.
    const float turn = static_cast<float>(i) / Wave::rate / seconds * static_cast<float>(times) + shift;
    // With least = 0.3 and no shift the factor is 0.3 at turn 0 and 1 at turn 0.5. Three swells in
    // 16 s thus first peak at 2.67 s.
    wave.samples[i] *= least + (1 - least) * (0.5f - 0.5f * std::cos(2 * Pi * turn));
  }
  return wave;
}

/// Air between two pitches.
Wave Air(float seconds, float from, float to, uint64_t seed) {
  // The second low pass makes the cut above `to` steeper. The extra seconds are what Blend needs
  // beyond the loop, so callers pass the length of the loop alone.
  return Noise(seconds + overlap, seed).HighPass(from).LowPass(to).LowPass(to);
}

/// The same sound here and there, never twice as loud.
Wave Scattered(float seconds, int count, uint64_t seed, const std::function<Wave(Random&)>& make) {
  Random random(seed);
  Wave all;
  for (int i = 0; i < count; ++i) {
    // Each sound gets a slot of its own and starts somewhere in its middle 80 percent, so they
    // neither clump nor tick evenly. With 14 in 18 s, number 2 starts between 2.70 and 3.73 s.
    const float at = (static_cast<float>(i) + random.Range(0.1f, 0.9f)) / static_cast<float>(count) * seconds;
    all.Add(make(random), at, random.Range(0.4f, 1.0f));
  }
  // A late sound may run past the end of the loop; wrapping takes care of that tail.
  return all.Wrap(seconds);
}

Wave Sea() {
  constexpr float length = 16;
  // The shift of -0.12 lets the high foam peak 0.64 s after the deep wave (0.12 / 3 * 16). The
  // third layer swells twice, not three times, so the waves are not all alike.
  return Swelling(Air(length, 200, 900, 1), length, 3, 0.3f).Blend(length) * 1.5f +
         Swelling(Air(length, 900, 3500, 2), length, 3, 0.05f, -0.12f).Blend(length) * 1.6f +
         Swelling(Air(length, 300, 1500, 3), length, 2, 0.1f, 0.3f).Blend(length);
}

Wave Chirps(Random& random) {
  // Drawn once for each song, so all its notes are alike. A glide below 1 makes them fall, above 1
  // rise.
  const float hertz = random.Range(2600.0f, 4600.0f), glide = random.Range(0.7f, 1.35f);
  Wave song;
  // Notes of 0.09 s start 0.12 s apart, which leaves a short gap between them.
  for (int i = 0, count = random.Range(2, 7); i < count; ++i)
    song.Add(Tone(hertz, 0.09f, hertz * glide).Rise(0.02f).Close(0.04f), 0.12f * static_cast<float>(i));
  return song;
}

Wave Park() {
  constexpr float length = 18;
  return Swelling(Air(length, 1200, 4000, 4), length, 4, 0.4f).Blend(length) * 0.5f +
         Scattered(length, 14, 5, Chirps) * 0.6f;
}

Wave Town() {
  constexpr float length = 17;
  const Wave passing = Scattered(length, 5, 6, [](Random& random) {
    // Each car draws its own seed; with a fixed one all would be the same hiss under different
    // filters.
    return Noise(3, random.Range(1, 1000))
        .HighPass(250)
        .LowPass(random.Range(700.0f, 1300.0f))
        .Rise(1.2f)
        .Fade(1.2f)
        .Close(1);
  });
  const Wave horns = Scattered(length, 2, 7, [](Random& random) {
    const float hertz = random.Range(380.0f, 460.0f);
    return (Buzz(hertz, 0.35f) + Buzz(hertz * 1.26f, 0.35f)).LowPass(900).Rise(0.02f).Close(0.08f).Echo(0.23f, 0.4f);
  });
  return Air(length, 120, 600, 8).Blend(length) + passing * 1.8f + horns * 0.12f;
}

Wave Wind() {
  constexpr float length = 16;
  // The second and third layers take wide noise, so that Ring has something to pick its whistle
  // from. Swells of 3, 2 and 5 share no divisor, so the gusts together repeat only once in a loop.
  return Swelling(Air(length, 150, 700, 9), length, 3, 0.35f).Blend(length) +
         Swelling(Air(length, 0, 9000, 10).Ring(620, 0.004f), length, 2, 0.1f, 0.2f).Blend(length) * 0.35f +
         Swelling(Air(length, 0, 9000, 11).Ring(940, 0.005f), length, 5, 0.05f, 0.5f).Blend(length) * 0.2f;
}

Wave Cave() {
  constexpr float length = 15;
  const Wave drops = Scattered(length, 11, 12, [](Random& random) {
    const float hertz = random.Range(900.0f, 1900.0f);
    return Wave().Add(Tone(hertz, 0.7f, hertz * 1.2f).Rise(0.002f).Fade(0.025f)).Echo(0.17f, 0.45f);
  });
  return Air(length, 90, 420, 13).Blend(length) + drops * 0.25f;
}

/// Air that comes out of the ceiling.
Wave Rooms() {
  constexpr float length = 8;
  // No blending needed: 120 Hz for 8 s is 960 whole cycles, and the others are multiples of it.
  // Another length or pitch must keep the cycles whole.
  const Wave hum = Tone(120, length) + Tone(240, length) * 0.6f + Tone(480, length) * 0.3f;
  return Air(length, 250, 1400, 14).Blend(length) + hum * 0.04f;
}

Wave Night() {
  constexpr float length = 12;
  // Here too all rates must give whole counts in 12 s: 28 pulses make 336, and 1.25 songs make 15.
  const auto crickets = [](float hertz, float pulses, float songs) {
    return Wave(length, [=](float time) {
      // The negative half of the sine is cut off, so every pulse is followed by an equal silence.
      const float pulse = std::max(std::sin(2 * Pi * pulses * time), 0.0f);
      // Sings for 45 percent of each song: at 1.25 songs a second that is 0.36 s out of 0.8 s.
      return std::sin(2 * Pi * hertz * time) * pulse * (Repeat(time * songs, 1) < 0.45f ? 1.0f : 0.0f);
    });
  };
  return Swelling(Air(length, 150, 800, 15), length, 2, 0.5f).Blend(length) + crickets(4150, 28, 1.25f) * 0.03f +
         crickets(3700, 23, 0.75f) * 0.02f;
}

/// Thousands of voices, of which none is understood.
Wave Crowd() {
  constexpr float length = 14;
  const auto murmur = [](float mouth, int times, uint64_t seed) {
    // The shift grows with the number of swells (0.3, 0.4, 0.5), so the three murmurs do not start
    // at the same loudness.
    return Swelling(Air(length, 200, 5000, seed).Ring(mouth, 0.0025f), length, times, 0.5f, 0.1f * times).Blend(length);
  };
  const Wave whistles = Scattered(length, 4, 16, [](Random& random) {
    const float hertz = random.Range(1900.0f, 2600.0f);
    return Tone(hertz, 0.5f, hertz * 1.3f).Rise(0.1f).Fade(0.2f).Echo(0.11f, 0.4f);
  });
  return murmur(480, 3, 17) + murmur(760, 4, 18) * 0.8f + murmur(1250, 5, 19) * 0.5f + whistles * 0.05f;
}

/// The horn of the stadium, and thousands who jump up.
Wave Goal() {
  Wave horn;
  // Each note of the chord sounds twice, slightly out of tune: 233 against about 234.6 beats some
  // 1.6 times a second.
  for (const float hertz : {233.0f, 294.0f, 349.0f}) horn.Add(Buzz(hertz, 1.1f) + Buzz(1.007f * hertz, 1.1f));
  Wave roar;
  // The pitch doubles as the seed, so the layers do not share one noise.
  for (const float mouth : {620.0f, 980.0f, 1500.0f})
    roar.Add(Noise(2.8f, static_cast<uint64_t>(mouth)).Ring(mouth, 0.002f).Rise(0.35f).Fade(1.1f));
  return (horn.LowPass(2200).Rise(0.03f).Close(0.2f) * 0.25f + roar * 1.5f).Close(0.4f);
}

Wave Fountain() {
  constexpr float length = 5;
  // 90 drops in 5 s give each a slot of about 55 ms, dense enough to run together.
  const Wave drops = Scattered(length, 90, 20, [](Random& random) {
    const float hertz = random.Range(700.0f, 2200.0f);
    return Tone(hertz, 0.05f, hertz * 1.5f).Rise(0.003f).Fade(0.012f);
  });
  return Air(length, 600, 5000, 21).Blend(length) + drops * 0.25f;
}

Wave LiftMotor() {
  constexpr float length = 2;
  // Like the hum in Rooms, whole cycles: 196 * 2 = 392.
  const Wave hum = Tone(196, length) * 0.6f + Tone(392, length) * 0.6f + Tone(784, length) * 0.6f;
  return hum * 0.5f + Air(length, 700, 2500, 22).Blend(length) * 0.4f;
}

Wave Creak() {
  // So low a buzz is heard as single jerks; they quicken from 31 to 47 a second, and the two rings
  // give them the pitch of the creak.
  const Wave strain = Buzz(31, 1.3f, 47);
  return (Wave(strain).Ring(640, 0.012f) + Wave(strain).Ring(1130, 0.01f) * 0.7f)
      .Rise(0.3f)
      .Fade(0.6f)
      .Echo(0.19f, 0.3f);
}

Wave Latch(float hertz) {
  const Wave hit = Noise(0.12f, 23).Fade(0.003f);
  return Wave(hit).Ring(hertz, 0.012f) * 2 + Wave(hit).Ring(hertz * 2.6f, 0.006f);
}

Wave OpenDoor() {
  // The latch comes first and the sweep of the door after it; CloseDoor has them the other way
  // round, with a second, higher click 50 ms after the blow.
  return Latch(900) + Wave().Add(Noise(0.4f, 24).HighPass(500).LowPass(1600).Rise(0.1f).Fade(0.12f) * 0.35f, 0.06f);
}

Wave CloseDoor() { return (Noise(0.3f, 25).LowPass(1200).Fade(0.03f) * 1.2f + Latch(420)).Add(Latch(800), 0.05f); }

}  // namespace

CONTENT_GROUP() {
  AddAmbience(content, "Sea", Sea);
  AddAmbience(content, "Park", Park);
  AddAmbience(content, "Town", Town);
  AddAmbience(content, "Wind", Wind);
  AddAmbience(content, "Cave", Cave);
  AddAmbience(content, "Rooms", Rooms);
  AddAmbience(content, "Night", Night);
  AddAmbience(content, "Crowd", Crowd);

  AddSound(content, "World/Goal", Goal, -12);
  AddLoop(content, "World/Fountain", Fountain, -25);
  AddLoop(content, "World/Lift", LiftMotor, -25);
  AddEngine(content, "World/Ferry", {.firings = 14, .pipes = 330, .bright = 1800, .rough = 0.5f});
  AddSound(content, "World/Creak", Creak, -25);
  AddSound(content, "World/OpenDoor", OpenDoor, -27);
  AddSound(content, "World/CloseDoor", CloseDoor, -25);
}
