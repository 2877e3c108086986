#pragma once

#include <algorithm>
#include <vector>

template <typename Entry>
int TotalWeight(const std::vector<Entry>& entries, int Entry::* weight) {
  int total = 0;
  for (const Entry& entry : entries) total += entry.*weight;
  return total;
}

/// The first at which the weights add up to the drawn number, or else the end.
template <typename Entry>
auto EntryAtWeight(const std::vector<Entry>& entries, int Entry::* weight, int drawn) {
  int sum = 0;
  return std::ranges::find_if(entries, [&](const Entry& entry) { return (sum += entry.*weight) >= drawn; });
}
