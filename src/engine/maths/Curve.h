#pragma once

#include <vector>

/// A point that a curve goes through. Without slopes the curve is level there.
struct CurveKey {
  float time = 0, value = 0;
  float slopeBefore = 0, slopeAfter = 0;
};

/// A smooth curve through its keys, which stand in order of time; level before the first and behind the last.
struct Curve {
  std::vector<CurveKey> keys;

  /// 0 where there are no keys.
  float At(float time) const;
};
