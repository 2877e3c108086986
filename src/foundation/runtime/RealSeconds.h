#pragma once

#include "engine/core/Clock.h"
#include "engine/core/Routine.h"

/// For co_await: a time that passes as fast as ever while the game runs slower or stands still.
inline Until RealSeconds(double seconds) {
  return {[end = Clock::RealTime() + seconds] { return Clock::RealTime() >= end; }};
}
