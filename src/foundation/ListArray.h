#pragma once

#include <vector>

/// A buffer of fixed size that is filled anew again and again. What does not fit is dropped.
template <typename T>
class ListArray {
 public:
  explicit ListArray(int size) : array(size) {}

  std::vector<T> array;
  int curIndex = 0;  // the next free place

  void Add(const T& item) {
    if (curIndex < static_cast<int>(array.size())) array[curIndex++] = item;
  }
  void Clear() { curIndex = 0; }
  /// The whole buffer, with what earlier fills left behind curIndex.
  std::vector<T>& ToArray() { return array; }
};
