#pragma once

#include <functional>

class Tour;
struct StrangersOrder;

/// A match with a stranger in it, which throws where the honest players cannot play on.
using SpoiltMatch = std::function<void(Tour&, const StrangersOrder&)>;

/// Plays it with strangers of several seeds, and tells the shortest list of messages that does harm:
///
///   ./test Tour.StrangerInTeams                         // a few seeds; TOUR_SEEDS=1-500 takes those
///   STRANGER='7: 12 40' ./test Tour.StrangerInTeams     // these two messages of seed 7
///
/// Each match runs in a process of its own, as a message may end that too.
void TryStrangers(const SpoiltMatch& match);
