/*
 * Produces a repeatable sequence from a table of 55 numbers, each draw replacing one entry by its
 * difference to another. The constructor spreads the seed over the table, and the other draws all
 * go through Sample, which moves both cursors on.
 */
#include "inventory/generation/SharedRandom.h"

#include <stdexcept>

#include "engine/network/Room.h"
#include "net/properties/TypeCustomProperties.h"

namespace {

constexpr int32_t MBIG = 2147483647;
constexpr int32_t MSEED = 161803398;

// Subtracts without sign, because overflow of signed numbers is undefined. This also covers
// negating the smallest seed.
int32_t WrappedDifference(int32_t a, int32_t b) { return static_cast<uint32_t>(a) - static_cast<uint32_t>(b); }

int32_t LiftedDifference(int32_t a, int32_t b) {
  const int32_t difference = WrappedDifference(a, b);
  // Brings negative results back into range: 3 minus 5 becomes 2147483645.
  return difference < 0 ? difference + MBIG : difference;
}

}  // namespace

SharedRandom::SharedRandom(int seed) {
  int32_t mj = WrappedDifference(MSEED, seed < 0 ? WrappedDifference(0, seed) : seed);
  int32_t mk = 1;
  table[55] = mj;
  for (int i = 1; i < 55; ++i) {
    // 21 and 55 share no factor, so slots 1 to 54 are each filled once, beginning with 21, 42, 8.
    table[21 * i % 55] = mk;
    mj = std::exchange(mk, LiftedDifference(mj, mk));
  }
  for (int pass = 0; pass < 4; ++pass)
    for (int i = 1; i <= 55; ++i) table[i] = LiftedDifference(table[i], table[1 + (i + 30) % 55]);
}

SharedRandom SharedRandom::OfRoom() {
  return SharedRandom(Room::Get<int32_t>(ToText(TypeCustomProperties::TimeStartRoom)));
}

double SharedRandom::Sample() {
  inext = inext % 55 + 1;
  inextp = inextp % 55 + 1;
  table[inext] = LiftedDifference(table[inext], table[inextp]);
  return table[inext] * (1.0 / MBIG);
}

int SharedRandom::NextInt() { return static_cast<int>(Sample() * MBIG); }

int SharedRandom::NextBelow(int maxValue) {
  if (maxValue < 0) throw std::invalid_argument("nothing can be drawn below a negative number");
  return static_cast<int>(Sample() * maxValue);
}

int SharedRandom::NextInRange(int minValue, int maxValue) {
  if (maxValue < minValue) throw std::invalid_argument("a range to draw from ends before it begins");
  // Counted in 64 bits, as the span between two ints may not fit into one. For 2 and 5 the range
  // is 3, and a sample of 0.5 gives 3.
  const int64_t range = int64_t{maxValue} - minValue;
  return range < 2 ? minValue : static_cast<int>(minValue + static_cast<int64_t>(Sample() * range));
}
