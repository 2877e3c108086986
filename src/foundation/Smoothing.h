#pragma once

#include <cmath>

#include "engine/core/Clock.h"

/// For what closes in on its goal by `rate` of the rest a second: the share that it closes in this frame, as the factor
/// of a Lerp. After a second it stands at the same place whatever the frame rate was.
inline float ShareInFrame(float rate) { return 1 - std::exp(-rate * Clock::FrameTime()); }
