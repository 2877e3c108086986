#pragma once

#include "benchmarks/Bench.h"

/// How long fixed work takes on this machine, as a part of what it takes where the goals were set. The game's own code
/// has no share in it: what makes that slower is seen.
struct Yardstick {
  double work = 1;     // on one core
  double drawing = 1;  // by the processor, on all of them

  /// The goal on this machine. Only times depend on it.
  double GoalOf(const Bench& bench) const;
};

/// In a process of its own, as what draws leaves threads and memory behind.
Yardstick MeasureYardstick();
