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
inline const std::vector<KnownDifference> knownDifferences{
    {"Any member's word about the end of a round can cut it short.", "the room's EndRoundTime =", ""},
    {"Any member writes the points of a round, and so ends it.", "the room's VictoryPoint", ""},
    {"Any member writes the points of a team, and so ends the round.", "the room's One =", ""},
    {"Any member writes the points of the other team, and so ends the round.", "the room's Two =", ""},
    {"Any member says that a round has not begun.", "the room's TimerStarted =", ""}};

inline bool IsKnown(std::string_view line) {
  return std::ranges::any_of(knownDifferences,
                             [&](const KnownDifference& known) { return line.find(known.trace) != line.npos; });
}
