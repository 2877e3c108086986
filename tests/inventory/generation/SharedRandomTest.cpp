/*
 * Pins the exact numbers drawn for three seeds, because players who share a seed must draw alike;
 * seeds 1 and -1 give the same row.
 */
#include <gtest/gtest.h>

#include "inventory/generation/SharedRandom.h"

TEST(SharedRandom, DrawsWhatAllOtherPlayersDraw) {
  const std::pair<int, std::vector<int>> cases[] = {
      {0, {92, 25, 99, 15, 12, 62, 78, 69}},
      {1, {36, 20, 95, 25, 90, 36, 75, 60}},
      {-1, {36, 20, 95, 25, 90, 36, 75, 60}},
  };
  for (const auto& [seed, draws] : cases) {
    SharedRandom random(seed);
    for (const int draw : draws) {
      // A range with one possible value must not advance the generator, or the draws after it
      // would shift.
      EXPECT_EQ(random.NextInRange(5, 6), 5) << "and nothing is drawn for it";
      EXPECT_EQ(random.NextInRange(0, 100), draw);
    }
  }
}
