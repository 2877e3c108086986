#pragma once

#include <array>
#include <cstdint>

/// Draws that all players repeat from one seed, so that they find the same loot. Its arithmetic and the order of the
/// draws are a format: whoever changes either plays in another world than the others.
class SharedRandom {
 public:
  explicit SharedRandom(int seed);
  /// Seeded by the room.
  static SharedRandom OfRoom();

  /// From 0 to 1.
  double Sample();
  double NextFraction() { return Sample(); }
  int NextInt();
  int NextBelow(int maxValue);
  /// Without `maxValue`. Where there is no choice, nothing is drawn.
  int NextInRange(int minValue, int maxValue);

 private:
  std::array<int32_t, 56> table{};  // from 1
  int inext = 0;
  int inextp = 31;
};
