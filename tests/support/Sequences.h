#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "support/Tour.h"

/// What has gone wrong, a line each. Lines that agree up to ": " are about the same.
using Differences = std::set<std::string>;

/// TOUR_SEEDS=7 or 1000-1499; else a tour takes its own.
struct Seeds {
  int first, last;
  static std::optional<Seeds> Wanted();
};

/// A tour that needs no ideas: it lives through random sequences of moments, and tells the shortest way to each fault.
///
///   TOUR_SEEDS=1000-1499 ./test Tour.TwinsInTheCity          // other sequences than the usual ones
///   TOUR_MOMENTS='fires, dies' ./test Tour.TwinsInTheCity    // just this one, with a picture of each screen
struct Sequences {
  using Moments = std::vector<std::string>;  // by their names

  std::function<Moments(Random&)> draw;
  /// Throws for a moment that there is not, and where somebody cannot go on. Those that did not come about may be
  /// taken out.
  std::function<Differences(Tour&, Moments&)> live;
  std::vector<std::string> kept = {};  // sequences that have shown a fault, to be played each time
  Seeds seeds = {1, 3};                // unless others are wanted
};
void TrySequences(const Sequences& sequences);

/// Leaves out what it can, larger pieces first, until each entry that is left is needed. `shows` may leave out some,
/// too.
template <typename Entry>
std::vector<Entry> Shorten(std::vector<Entry> entries, const std::function<bool(std::vector<Entry>&)>& shows) {
  for (std::size_t piece = std::max<std::size_t>(entries.size() / 2, 1); piece > 0;) {
    const std::size_t before = entries.size();
    for (std::size_t from = 0; from < entries.size();) {
      std::vector<Entry> fewer = entries;
      const auto first = fewer.begin() + static_cast<std::ptrdiff_t>(from);
      fewer.erase(first, first + static_cast<std::ptrdiff_t>(std::min(piece, entries.size() - from)));
      if (shows(fewer)) entries = std::move(fewer);
      else from += piece;
    }
    if (piece > 1 || entries.size() == before) piece /= 2;
  }
  return entries;
}
