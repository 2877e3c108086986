#pragma once

#include <algorithm>

#include "engine/core/Clock.h"

/// The time between two shots. In a burst it counts from the end of the last one, so that a weapon is as fast at every
/// frame rate.
class Cadence {
 public:
  void Begin(float seconds) {
    const double now = Clock::GameTime();
    const bool followsAtOnce = _end > 0 && now - _end < Clock::FrameTime();
    _end = (followsAtOnce ? std::min(_end, now) : now) + seconds;
  }

  bool IsRunning() const {
    constexpr double rounding = 1e-4;
    return Clock::GameTime() < _end - rounding;
  }

 private:
  double _end = 0;  // in game time
};
