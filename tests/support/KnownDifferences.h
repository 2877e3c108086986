#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

/// A fault that is known and not mended yet. The tours that look for faults by themselves, Twins and Stranger, pass
/// over what it explains, and fail once it no longer shows: then its lines go.
struct KnownDifference {
  std::string_view what;   // in one sentence
  std::string_view trace;  // stands in each line that a tour tells of it
  std::string_view shown;  // the tour and the shortest sequence that show it; none for a further trace of the one above
};

/// All of them. Whoever adds one says so in an issue, too.
inline const std::vector<KnownDifference> knownDifferences;

inline bool IsKnown(std::string_view line) {
  return std::ranges::any_of(knownDifferences,
                             [&](const KnownDifference& known) { return line.find(known.trace) != line.npos; });
}
