// Makes the short tunes and clicks of the interface, of the sleigh and of a match. `Bell` and
// `Horns` turn steps of the scale into hertz; `Bells` sets bells at even distances, while horns
// carry their own times and so can form chords. `Tick` and `Till` are noises of their own. The
// content group at the end gives each sound its notes, name and loudness.
#define CONTENT_PACK START_PACK
#include <cmath>

#include "content/sounds/Wave.h"

/// Buttons, rewards and notices.

namespace {

/// A struck bar, some steps of the scale above the middle A.
Wave Bell(float steps, float seconds = 0.5f) {
  // Twelve steps double the pitch: 0 is 440 hertz, 12 is 880. Steps may be negative or broken.
  const float hertz = 440 * std::exp2(steps / 12);
  // The overtone of a struck bar is no whole multiple of its pitch, and it dies sooner: of half a
  // second, the fades are 0.15 and 0.04.
  return Tone(hertz, seconds).Fade(seconds * 0.3f) + Tone(hertz * 2.76f, seconds).Fade(seconds * 0.08f) * 0.35f;
}

Wave Bells(std::initializer_list<float> steps, float apart, float seconds = 0.5f) {
  Wave all;
  float at = 0;
  // The first bell starts at 0 and `at` moves on after it. When `apart` is shorter than `seconds`,
  // bells ring into one another.
  for (const float step : steps) all.Add(Bell(step, seconds), at), at += apart;
  return all;
}

/// Brass: so many steps above the middle A, from one moment to another.
struct Blown {
  // In seconds from the start of the tune; `to` must lie after `from`. Notes whose times overlap
  // sound together.
  float steps, from, to;
};
Wave Horns(std::initializer_list<Blown> notes) {
  Wave all;
  for (const auto& [steps, from, to] : notes) {
    const float hertz = 440 * std::exp2(steps / 12), seconds = to - from;
    // Two buzzes a little out of tune beat against each other and sound like several players: 440
    // and 442.6 hertz beat between two and three times a second.
    const Wave horn = Buzz(hertz, seconds) + Buzz(1.006f * hertz, seconds);
    // The filter moves with the note, so high and low notes have the same colour: 440 hertz is cut
    // above 2200.
    all.Add(Wave(horn).LowPass(5 * hertz).LowPass(5 * hertz).Rise(0.03f).Close(0.12f), from);
  }
  return all.Echo(0.13f, 0.25f);
}

/// A drawer with money that springs open.
Wave Till() {
  const Wave latch = Noise(0.05f, 53).Fade(0.004f);
  // The latch clicks at 0, the drawer slides from 0.05 and the bell strikes at 0.07 seconds.
  return (Wave(latch).Ring(1300, 0.01f) * 3 + Wave(latch).HighPass(2500) * 0.5f)
      .Add(Bell(27, 0.7f), 0.07f)
      .Add(Noise(0.2f, 54).HighPass(900).LowPass(3000).Rise(0.05f).Fade(0.06f) * 0.3f, 0.05f);
}

Wave Tick(float hertz) {
  return Tone(hertz, 0.06f, hertz * 0.7f).Fade(0.012f) + Noise(0.02f, 51).HighPass(3000).Fade(0.003f) * 0.3f;
}

}  // namespace

CONTENT_GROUP() {
  AddSound(content, "Interface/Press", [] { return Tick(760); }, -31);
  AddSound(content, "World/SleighRide", [] { return Bells({19, 19, 24, 19, 19, 24, 22, 19}, 0.16f, 0.18f); }, -19);
  AddSound(content, "World/SleighStop", [] { return Bells({12, 7}, 0.7f, 1.6f); }, -18);
  // Open and Close are the same two bells in opposite order, so a change to one belongs in the
  // other.
  AddSound(content, "Interface/Open", [] { return Bells({0, 7}, 0.05f, 0.2f); }, -26);
  AddSound(content, "Interface/Close", [] { return Bells({7, 0}, 0.05f, 0.2f); }, -26);
  AddSound(content, "Interface/Refuse", [] { return Bells({3, 2}, 0.1f, 0.25f); }, -22);
  AddSound(content, "Interface/Money", [] { return Bells({19, 24, 26, 31}, 0.045f, 0.3f); }, -19);
  AddSound(content, "Interface/Reward", [] { return Bells({3, 7, 10, 15, 19}, 0.08f, 0.9f).Echo(0.19f, 0.3f); }, -16);
  AddSound(
      content, "Interface/LevelUp", [] { return Bells({-5, 0, 4, 7, 12, 16, 19}, 0.09f, 1.2f).Echo(0.21f, 0.35f); },
      -16);
  AddSound(content, "Interface/SpinBlink", [] { return Bell(12, 0.12f); }, -27);
  // The last two bells lie a twentieth of a step apart, about 880 and 882.5 hertz, so the end
  // shimmers.
  AddSound(
      content, "Interface/SpinFinal", [] { return Bells({0, 4, 7, 12, 12.05f}, 0.11f, 1.4f).Echo(0.17f, 0.35f); }, -15);
  AddSound(content, "Interface/Hit", [] { return Tick(1900); }, -30);
  AddSound(content, "Interface/Kill", [] { return Bells({12, 19}, 0.06f, 0.35f); }, -20);
  AddSound(content, "Interface/Notice", [] { return Bells({7, 12}, 0.09f, 0.4f); }, -27);
  AddSound(content, "Interface/Gate", [] { return Bells({14, 19, 26}, 0.05f, 0.35f); }, -22);
  AddSound(content, "Interface/Clock", [] { return Tick(1250); }, -30);
  AddSound(content, "Interface/Bought", Till, -19);

  // Of a match. What is good rises, what is bad falls.
  AddSound(content, "Interface/Count", [] { return Horns({{0, 0, 0.16f}}); }, -22);
  AddSound(content, "Interface/Go", [] { return Horns({{12, 0, 0.6f}, {7, 0, 0.6f}}); }, -18);
  // The last two notes share their times and end the tune as a chord held for one second.
  AddSound(
      content, "Interface/Victory",
      [] { return Horns({{3, 0, 0.14f}, {3, 0.16f, 0.3f}, {8, 0.32f, 0.6f}, {12, 0.6f, 1.6f}, {15, 0.6f, 1.6f}}); },
      -15);
  AddSound(
      content, "Interface/Defeat",
      [] { return Horns({{5, 0, 0.35f}, {4, 0.38f, 0.73f}, {1, 0.76f, 1.1f}, {-4, 1.1f, 2}, {-7, 1.1f, 2}}); }, -18);
  AddSound(
      content, "Interface/RoundOver", [] { return Horns({{3, 0, 0.3f}, {3, 0.34f, 1.1f}, {-4, 0.34f, 1.1f}}); }, -18);
  // Won and lost begin with the same note; the second tells them apart, seven steps up or six
  // down.
  AddSound(content, "Interface/FlagWon", [] { return Horns({{5, 0, 0.14f}, {12, 0.15f, 0.5f}}); }, -20);
  AddSound(content, "Interface/FlagLost", [] { return Horns({{5, 0, 0.14f}, {-1, 0.15f, 0.6f}}); }, -19);
  // Ten and four lie half an octave apart, a harsh interval, and take turns twice.
  AddSound(
      content, "Interface/Danger",
      [] { return Horns({{10, 0, 0.18f}, {4, 0.2f, 0.38f}, {10, 0.4f, 0.58f}, {4, 0.6f, 0.78f}}); }, -20);
}
