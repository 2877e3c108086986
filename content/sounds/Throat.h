#pragma once

#include "content/sounds/Wave.h"

/// Voices without words. A throat buzzes and breathes, and the sound passes through a mouth that moves:
///
///   Utter(man, {{.at = 0, .pitch = 2, .mouth = Ah}, {.at = 0.3f, .pitch = 1.2f, .mouth = Uh, .voice = 0}}, seed);

/// The three lowest resonances of the mouth, in hertz, for a tall man.
struct Mouth {
  float first, second, third;
};
inline constexpr Mouth Ah{780, 1250, 2550}, Eh{590, 1800, 2550}, Ee{310, 2250, 3000}, Oh{520, 900, 2450},
    Uh{620, 1180, 2400}, Mm{270, 1050, 2200};

struct Throat {
  float hertz;       // at rest
  float height = 1;  // of the resonances: smaller heads have higher ones
  float breath = 0.1f;
  float rough = 0.02f;  // how much one beat of the throat differs from the next
};

/// All between two points glides.
struct VoicePoint {
  float at = 0;     // seconds
  float pitch = 1;  // times that at rest
  Mouth mouth = Ah;
  float voice = 1;
  float breath = 1;  // times that of the throat
};
/// Lasts until the last point.
Wave Utter(const Throat& throat, const std::vector<VoicePoint>& points, uint64_t seed);
