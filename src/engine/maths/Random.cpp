#include "engine/maths/Random.h"

#include <algorithm>

void Random::Seed(uint64_t seed) { _state = seed * 0x9E3779B97F4A7C15u + 0x632BE59BD9B4E019u; }

uint32_t Random::Next() {
  // A 64-bit counter, well mixed.
  uint64_t z = _state += 0x9E3779B97F4A7C15u;
  z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
  z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
  return static_cast<uint32_t>((z ^ (z >> 31)) >> 32);
}

int Random::Range(int from, int to) {
  if (to <= from) return from;
  const auto size = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
  return static_cast<int>(from + static_cast<int64_t>(Next() * size >> 32));
}

float Random::Range(float from, float to) {
  constexpr float steps = 16777215;  // as many as a float holds exactly, so that both ends occur
  const float value = from + (to - from) * (static_cast<float>(Next() >> 8) / steps);
  return std::clamp(value, std::min(from, to), std::max(from, to));  // the sum may round past an end
}

Vector3 Random::InUnitBall() {
  for (;;) {
    const Vector3 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
    if (point.SquaredLength() <= 1) return point;
  }
}

Random& Random::Shared() {
  thread_local Random shared;
  return shared;
}
