/*
 * Times one frame of a crowd whose stick turns by 0.02 radians each time.
 */
#include "benchmarks/Bench.h"
#include "benchmarks/Crowd.h"

BENCH("20 characters who walk about the island, per frame", "ms", 3) {
  const Crowd crowd;
  float turn = 0;
  return Milliseconds([&] {
    turn += 0.02f;
    crowd.stick->position = {std::sin(turn), std::cos(turn)};
    Frame::Step(1 / 60.0f);
  });
}
