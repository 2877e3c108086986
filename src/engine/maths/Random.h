#pragma once

#include <cstdint>
#include <stdexcept>
#include <vector>

#include "engine/maths/Vector.h"

/// A seedable source; the same seed gives the same numbers on every device.
class Random {
 public:
  explicit Random(uint64_t seed = 1) { Seed(seed); }
  void Seed(uint64_t seed);

  /// In [from, to); `from` where the range is empty.
  int Range(int from, int to);
  /// In [from, to], both ends included.
  float Range(float from, float to);
  /// In [0, 1], both ends included.
  float Value() { return Range(0.0f, 1.0f); }
  Vector3 InUnitBall();

  template <typename T>
  T& Pick(std::vector<T>& list) {
    if (list.empty()) throw std::out_of_range("picking from an empty list");
    return list[Range(0, static_cast<int>(list.size()))];
  }
  template <typename T>
  const T& Pick(const std::vector<T>& list) {
    return Pick(const_cast<std::vector<T>&>(list));
  }

  /// The source that all game code of this client shares.
  static Random& Shared();

 private:
  uint32_t Next();
  uint64_t _state = 0;
};
