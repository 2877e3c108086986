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
inline const std::vector<KnownDifference> knownDifferences{
    {"Who joins after the one who made the room has lost his link knows one chest only.", "knows chest",
     "TwinsInDeathmatch: is alone as the link of Bob breaks"},
    {"Who joins within seconds of a grenade's throw sees the weapon that was in the hand before.", "knows weapon of",
     ""},
    {"Any member's word about the end of a round can cut it short.", "the room's EndRoundTime =", ""},
    {"Suspected, not shown: any member writes the points of a round, and so ends it.", "the room's VictoryPoint", ""},
    {"Suspected, not shown: any member writes the points of a team, and so ends the round.", "the room's One =", ""},
    {"Suspected, not shown: the same with the points of the other team.", "the room's Two =", ""},
    {"Whoever dies says himself how many points that was worth, and so ends the round.", "\"One\" 1000", ""},
    {"Suspected, not shown: any member says that a round has not begun.", "the room's TimerStarted =", ""},
};

inline bool IsKnown(std::string_view line) {
  return std::ranges::any_of(knownDifferences,
                             [&](const KnownDifference& known) { return line.find(known.trace) != line.npos; });
}
