/*
 * Evaluates a curve by finding the two keys around a time and joining them with a cubic Hermite
 * piece.
 */
#include "engine/maths/Curve.h"

#include <algorithm>

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(CurveKey) {
  FIELD(time);
  FIELD(value);
  FIELD(slopeBefore);
  FIELD(slopeAfter);
}
DESCRIBE_RECORD(Curve) { FIELD(keys); }

float Curve::At(float time) const {
  // The first key later than `time`. The one before it is not later, so `length` below is above 0
  // even where keys share a time.
  const auto next = std::ranges::upper_bound(keys, time, {}, &CurveKey::time);
  if (keys.empty()) return 0;
  if (next == keys.begin()) return next->value;
  if (next == keys.end()) return keys.back().value;

  const CurveKey &a = *std::prev(next), &b = *next;
  const float length = b.time - a.time;
  const float t = (time - a.time) / length;
  const float rise = t * t * (3 - 2 * t);
  return a.value + (b.value - a.value) * rise + length * t * (1 - t) * (a.slopeAfter * (1 - t) - b.slopeBefore * t);
}
