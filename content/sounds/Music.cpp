#define CONTENT_PACK "background_music"
#include <cmath>

#include "content/sounds/Families.h"

/// Loops of 16 bars, written down in letters: a theme, the theme with another end, a bridge without its kick drum, and
/// the theme again, higher.

namespace {

struct Chord {
  int root;  // steps above the low A
  bool isMinor;
};

/// Four bars.
struct Phrase {
  std::array<Chord, 4> chords;
  std::array<const char*, 4> melody;
};

struct Song {
  const char* name;
  float beats;  // a minute
  // Sixteen places a bar. Drums: x is a beat, o a soft one. Notes: 0 to 9 and a to c are steps above the root.
  const char* kick;
  const char* snare;
  const char* hat;
  const char* bass;
  Phrase theme;
  const char* answer;  // the last bar of the theme, the second time
  Phrase bridge;
  float bright = 1;  // of the harmony
  float drums = 1;
};

constexpr int places = 16, bars = 16;
constexpr Chord A{0, true}, F{8, false}, C{3, false}, G{10, false}, D{5, true}, E{7, true}, B{1, false}, Bm{1, true};

const Song songs[] = {
    {"Lobby",
     92,
     "x.....x...x.....",
     "....x.......x..o",
     "o.o.o.o.o.o.o.o.",
     "0.....0.7...0...",
     {{A, F, C, G}, {"7...c...a...7...", "4...7...b.......", "7...4...7...c...", "4.......7...9..."}},
     "c...b...7...4...",
     {{D, F, E, G}, {"7.......3...0...", "7...4...........", "3...7...a...7...", "4...7...c......."}},
     0.8f,
     0.6f},
    {"City",
     104,
     "x...x...x...x...",
     "....x.......x...",
     "o.x.o.x.o.x.o.x.",
     "0..0..0...0.7.0.",
     {{A, C, G, D}, {"c.a.7.......3...", "c.....7.4.......", "7.....4.....7...", "3...7...a......."}},
     "a...7...3.......",
     {{F, G, A, E}, {"4...7.......c...", "7.....4.........", "3.....7.....a...", "7...3..........."}},
     0.9f,
     0.8f},
    {"Attack",
     140,
     "x..x..x.x..x..x.",
     "....x.......x.xo",
     "xoxoxoxoxoxoxoxo",
     "0.00.00.0.00.073",
     {{A, A, F, G}, {"c.ccc.a.7.......", "c.ccc.a.3...7...", "7.4.7.c.7.4.7...", "7.4.7.c.b...c..."}},
     "c.b.7.4.7.b.c...",
     {{D, D, E, E}, {"7...3...7...a...", "c.......a.......", "7...3...7...a...", "c...c...c.c.cccc"}},
     1.4f,
     1},
    {"Zombies",
     70,
     "x.......o.......",
     "................",
     "....o.......o...",
     "0...............",
     {{A, B, A, Bm}, {"........c.......", "......b.........", "3...............", "......1.....0..."}},
     "......3.....1...",
     {{D, Bm, F, E}, {"0.......1.......", "........7...8...", "b...............", "....a.......8..."}},
     0.45f,
     0.7f},
    {"Drive",
     122,
     "x...x...x...x...",
     "....x.......x...",
     "..x...x...x...x.",
     "0.0.0.0.0.0.0.0.",
     {{D, A, C, G}, {"7.3.0.3.7.3.0.3.", "7.3.0.3.7.3.0.3.", "7.4.0.4.7.4.0.4.", "7.4.0.4.7.4.9.b."}},
     "c.b.7.4.c.b.7.4.",
     {{F, C, G, A}, {"c.....b.....7...", "c.....b.....7...", "4.....7.....c...", "a...7...3...7..."}},
     1.1f,
     0.9f},
    {"Pause",
     76,
     "................",
     "................",
     "................",
     "0.......7.......",
     {{F, C, A, G}, {"c.......7.......", "4.......7.......", "3.......7.......", "7..............."}},
     "b.......7.......",
     {{D, G, C, E}, {"3.......a.......", "7.......4.......", "7.......c.......", "a.......7......."}},
     0.6f,
     0}};

float Pitch(float steps) { return 55 * std::exp2(steps / 12); }

/// Steps above the root, or none for a rest.
std::optional<int> NoteOf(char letter) {
  if (letter >= '0' && letter <= '9') return letter - '0';
  if (letter >= 'a' && letter <= 'c') return letter - 'a' + 10;
  return std::nullopt;
}

/// One of the 16, with what is played in it.
struct Bar {
  Chord chord;
  const char* melody;
  bool isBridge;
  bool isFill;  // the drums lead into what comes next
  int higher;   // steps
};

Bar BarOf(const Song& song, int number) {
  const int phrase = number / 4, bar = number % 4;
  const bool isBridge = phrase == 2;
  const Phrase& played = isBridge ? song.bridge : song.theme;
  const bool isAnswer = phrase == 1 && bar == 3;
  return {played.chords[bar], isAnswer ? song.answer : played.melody[bar], isBridge, number % 8 == 7,
          phrase == 3 ? 12 : 0};
}

class Player {
 public:
  explicit Player(const Song& song) : _song(song) {}

  std::vector<Wave> Play() {
    for (int b = 0; b < bars; ++b) {
      const Bar bar = BarOf(_song, b);
      const float start = _bar * static_cast<float>(b);
      PlayChord(bar.chord, start);
      PlayDrums(bar, start);
      PlayNotes(bar, start);
    }
    return {_left.Wrap(_bar * bars), _right.Wrap(_bar * bars)};
  }

 private:
  static constexpr float end = 0.03f;  // seconds in which a note that ends dies away

  void Add(const Wave& sound, float at, float volume, float side = 0) {
    _left.Add(sound, at, volume * (1 - side));
    _right.Add(sound, at, volume * (1 + side));
  }

  /// Its notes lie within one octave, so that voices move by small steps from chord to chord.
  void PlayChord(Chord chord, float start) {
    constexpr int lowest = 28;
    for (const int note : {0, chord.isMinor ? 3 : 4, 7}) {
      const int height = lowest + (24 + chord.root + note - lowest) % 12;
      // Two strings a hair apart, one for each ear.
      const float hertz = Pitch(static_cast<float>(height));
      const auto string = [&](float tuning) {
        return Buzz(hertz * tuning, _bar * 1.1f).LowPass(700 * _song.bright).Rise(0.12f).Fade(_bar).Close(_bar * 0.1f);
      };
      _left.Add(string(0.998f), start, 0.11f);
      _right.Add(string(1.002f), start, 0.11f);
    }
  }

  void PlayDrums(const Bar& bar, float start) {
    for (int i = 0; i < places; ++i) {
      const auto beat = [&](const char* pattern, const Wave& drum, float volume, float side) {
        if (pattern[i] != '.')
          Add(drum, start + _step * static_cast<float>(i), volume * _song.drums * (pattern[i] == 'x' ? 1 : 0.45f),
              side);
      };
      if (!bar.isBridge) beat(_song.kick, _kick, 0.5f, 0);
      beat(bar.isFill && i >= places / 2 ? "........o.xoxxxx" : _song.snare, _snare, 0.45f, 0.1f);
      beat(_song.hat, _hat, 0.4f, -0.25f);
    }
  }

  void PlayNotes(const Bar& bar, float start) {
    for (int i = 0; i < places; ++i) {
      const float at = start + _step * static_cast<float>(i);
      if (const auto note = NoteOf(_song.bass[i])) {
        const float hertz = Pitch(static_cast<float>(bar.chord.root + *note));
        Add(Buzz(hertz, _step * 2.2f).LowPass(600 * _song.bright).Fade(_step * 1.4f).Close(end), at, 0.27f);
      }
      if (const auto note = NoteOf(bar.melody[i])) {
        const float hertz = Pitch(static_cast<float>(36 + bar.chord.root + *note + bar.higher));
        const Wave pluck =
            Tone(hertz, _step * 5).Fade(_step * 1.5f) + Tone(hertz * 2, _step * 5).Fade(_step * 0.7f) * 0.3f;
        const float volume = bar.higher ? 0.11f : 0.16f;
        Add(Wave(pluck).Close(end), at, volume, -0.2f);
        Add(Wave(pluck).Close(end), at + _step * 3, volume * 0.4f, 0.6f);  // comes back from the other side
      }
    }
  }

  const Song& _song;
  const float _step = 60 / _song.beats / 4, _bar = _step * places;
  const Wave _kick = Tone(130, 0.25f, 38).Fade(0.07f) * 1.2f + Noise(0.03f, 63).HighPass(900).Fade(0.005f) * 0.6f;
  const Wave _snare = Noise(0.2f, 61).HighPass(1100).Fade(0.04f) * 0.7f + Tone(210, 0.1f, 160).Fade(0.03f) * 0.6f;
  const Wave _hat = Noise(0.06f, 62).HighPass(6000).Fade(0.012f) * 0.4f;
  Wave _left, _right;
};

}  // namespace

CONTENT_GROUP() {
  for (const Song& song : songs) AddMusic(content, song.name, [&song] { return Player(song).Play(); }, Loud::Music);
  // In the ears, after a blast.
  AddMusic(content, "Ringing", [] { return std::vector{Tone(3100, 2).Rise(0.05f).Fade(0.7f).Close(0.3f)}; }, -23);
}
