#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

/// A fault that is known and not mended yet. The tours that look for faults by themselves, Twins and Stranger, pass
/// over what it explains, and fail once it no longer shows: then its line goes.
struct KnownDifference {
  std::string_view what;   // in one sentence
  std::string_view trace;  // stands in each line that a tour tells of it
  std::string_view shown;  // the shortest way to see it, as the tour that found it takes it: "Twins …" or "Stranger …"
};

/// All of them. Whoever adds one says so in an issue, too.
inline const std::vector<KnownDifference> knownDifferences{};

inline bool IsKnown(std::string_view line) {
  return std::ranges::any_of(knownDifferences,
                             [&](const KnownDifference& known) { return line.find(known.trace) != line.npos; });
}
