#pragma once

#include <functional>
#include <string>

class Tour;

/// One match that a stranger spoils, or not: by his seed, and by those of his messages that he sends.
using SpoiltMatch = std::function<void(Tour& tour, int seed, const std::function<bool(int)>& sends)>;

/// Plays it once for each seed of TOUR_SEEDS, as in TOUR_SEEDS=1-500, and leaves messages out for as long as harm is
/// still done. Each match runs in a process of its own, as a message may end that too.
void TryStrangers(const SpoiltMatch& match);
