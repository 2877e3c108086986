#define CONTENT_PACK "background_music"
#include <cmath>

#include "content/sounds/Wave.h"

/// Loops of four bars, written down in letters.

namespace {

struct Song {
  const char* name;
  float beats;  // a minute
  /// The root of each bar's chord, in steps above the low A, and whether it is a minor one.
  std::array<std::pair<int, bool>, 4> chords;
  // Sixteen places a bar. Drums: x is a beat, o a soft one. Notes: 0 to 9 and a to c are steps above the root.
  const char* kick;
  const char* snare;
  const char* hat;
  const char* bass;
  std::array<const char*, 4> melody;
  float bright = 1;  // of the harmony
  float drums = 1;
};

constexpr int places = 16;
constexpr std::pair<int, bool> A{0, true}, F{8, false}, C{3, false}, G{10, false}, D{5, true}, E{7, true};

const Song songs[] = {{"Lobby",
                       92,
                       {{A, F, C, G}},
                       "x.....x...x.....",
                       "....x.......x..o",
                       "o.o.o.o.o.o.o.o.",
                       "0.....0.7...0...",
                       {"7...c...a...7...", "4...7...b.......", "7...4...7...c...", "4.......7...9..."},
                       0.8f,
                       0.6f},
                      {"City",
                       104,
                       {{A, C, G, D}},
                       "x...x...x...x...",
                       "....x.......x...",
                       "o.x.o.x.o.x.o.x.",
                       "0..0..0...0.7.0.",
                       {"c.a.7.......3...", "c.....7.4.......", "7.....4.....7...", "3...7...a......."},
                       0.9f,
                       0.8f},
                      {"Attack",
                       140,
                       {{A, A, F, G}},
                       "x..x..x.x..x..x.",
                       "....x.......x.xo",
                       "xoxoxoxoxoxoxoxo",
                       "0.00.00.0.00.073",
                       {"c.ccc.a.7.......", "c.ccc.a.3...7...", "7.4.7.c.7.4.7...", "7.4.7.c.b...c..."},
                       1.4f,
                       1},
                      {"Zombies",
                       70,
                       {{A, {1, false}, A, {1, true}}},
                       "x.......o.......",
                       "................",
                       "....o.......o...",
                       "0...............",
                       {"........c.......", "......b.........", "3...............", "......1.....0..."},
                       0.45f,
                       0.7f},
                      {"Drive",
                       122,
                       {{D, A, C, G}},
                       "x...x...x...x...",
                       "....x.......x...",
                       "..x...x...x...x.",
                       "0.0.0.0.0.0.0.0.",
                       {"7.3.0.3.7.3.0.3.", "7.3.0.3.7.3.0.3.", "7.4.0.4.7.4.0.4.", "7.4.0.4.7.4.9.b."},
                       1.1f,
                       0.9f},
                      {"Pause",
                       76,
                       {{F, C, A, G}},
                       "................",
                       "................",
                       "................",
                       "0.......7.......",
                       {"c.......7.......", "4.......7.......", "3.......7.......", "7..............."},
                       0.6f,
                       0}};

float Pitch(float steps) { return 55 * std::exp2(steps / 12); }

/// Steps above the root, or none for a rest.
std::optional<int> NoteOf(char letter) {
  if (letter >= '0' && letter <= '9') return letter - '0';
  if (letter >= 'a' && letter <= 'c') return letter - 'a' + 10;
  return std::nullopt;
}

std::vector<Wave> Play(const Song& song) {
  const float step = 60 / song.beats / 4, bar = step * places;
  Wave left, right;
  const auto add = [&](const Wave& sound, float at, float volume, float side = 0) {
    left.Add(sound, at, volume * (1 - side));
    right.Add(sound, at, volume * (1 + side));
  };
  const Wave kick = Tone(130, 0.25f, 38).Fade(0.07f) * 1.4f;
  const Wave snare = Noise(0.2f, 61).HighPass(1100).Fade(0.04f) * 0.7f + Tone(210, 0.1f, 160).Fade(0.03f) * 0.6f;
  const Wave hat = Noise(0.06f, 62).HighPass(6000).Fade(0.012f) * 0.4f;

  for (int b = 0; b < 4; ++b) {
    const float start = bar * static_cast<float>(b);
    const auto [root, isMinor] = song.chords[b];
    for (const int note : {0, isMinor ? 3 : 4, 7, 12}) {
      // Two strings a hair apart, one for each ear.
      const float hertz = Pitch(static_cast<float>(24 + root + note));
      left.Add(Buzz(hertz * 0.998f, bar * 1.1f).LowPass(700 * song.bright).Rise(0.12f).Fade(bar), start, 0.09f);
      right.Add(Buzz(hertz * 1.002f, bar * 1.1f).LowPass(700 * song.bright).Rise(0.12f).Fade(bar), start, 0.09f);
    }
    for (int i = 0; i < places; ++i) {
      const float at = start + step * static_cast<float>(i);
      const auto beat = [&](const char* pattern, const Wave& drum, float volume, float side) {
        if (pattern[i] != '.') add(drum, at, volume * song.drums * (pattern[i] == 'x' ? 1 : 0.45f), side);
      };
      beat(song.kick, kick, 0.5f, 0);
      beat(song.snare, snare, 0.45f, 0.1f);
      beat(song.hat, hat, 0.4f, -0.25f);
      if (const auto note = NoteOf(song.bass[i]))
        add(Buzz(Pitch(static_cast<float>(root + *note)), step * 2.2f).LowPass(380 * song.bright).Fade(step * 1.4f), at,
            0.42f);
      if (const auto note = NoteOf(song.melody[b][i])) {
        const float hertz = Pitch(static_cast<float>(36 + root + *note));
        const Wave pluck = Tone(hertz, step * 5).Fade(step * 1.5f) + Tone(hertz * 2, step * 5).Fade(step * 0.7f) * 0.3f;
        add(pluck, at, 0.16f, -0.2f);
        add(pluck, at + step * 3, 0.06f, 0.6f);  // comes back from the other side
      }
    }
  }
  return {left.Wrap(bar * 4), right.Wrap(bar * 4)};
}

}  // namespace

CONTENT_GROUP() {
  for (const Song& song : songs) AddMusic(content, song.name, [=] { return Play(song); }, 0.7f);
}
