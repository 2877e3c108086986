/*
 * Measures how far what is shown of a runner, a car and a ball strays from the truth, at round
 * trips of 60, 150 and 300 ms. Each benchmark makes its own Witness and gives it the round trip in
 * seconds.
 */
#include "benchmarks/Bench.h"
#include "support/Witness.h"

// What a player sees of another one, with 30 ms of jitter and 2 % loss on both links.

BENCH("a runner is shown late, with round trips of 60 ms", "ms late", 150) {
  // The lateness comes in seconds: 0.12 becomes 120 ms.
  return Witness(0.06).RunnerIsLate(20) * 1000;
}
BENCH("a runner is shown late, with round trips of 150 ms", "ms late", 220) {
  return Witness(0.15).RunnerIsLate(20) * 1000;
}
BENCH("a runner is shown late, with round trips of 300 ms", "ms late", 380) {
  return Witness(0.3).RunnerIsLate(20) * 1000;
}

// Already in metres, so there is no factor here.
BENCH("a car is shown apart from its place, with round trips of 60 ms", "m", 1) { return Witness(0.06).CarIsApart(24); }
BENCH("a car is shown apart from its place, with round trips of 150 ms", "m", 1.5) {
  return Witness(0.15).CarIsApart(24);
}
BENCH("a car is shown apart from its place, with round trips of 300 ms", "m", 3) { return Witness(0.3).CarIsApart(24); }

BENCH("a ball is shown apart from its place, with round trips of 60 ms", "m", 0.4) {
  return Witness(0.06).BallIsApart(30);
}
BENCH("a ball is shown apart from its place, with round trips of 150 ms", "m", 0.6) {
  return Witness(0.15).BallIsApart(30);
}
BENCH("a ball is shown apart from its place, with round trips of 300 ms", "m", 1) {
  return Witness(0.3).BallIsApart(30);
}
