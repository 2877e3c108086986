#pragma once

#include <deque>
#include <optional>
#include <utility>

#include "engine/core/Clock.h"

/// What waits to be downloaded, and how much of it may run at once: more after each success, less after each failure.
template <typename Item>
class DownloadQueue {
 public:
  static constexpr double pauseAfterFailure = 1;  // seconds

  bool IsEmpty() const { return _waiting.empty(); }
  void Add(Item item) { _waiting.push_back({std::move(item), 0}); }
  /// Comes back after all others, and not at once.
  void AddFailed(Item item) { _waiting.push_back({std::move(item), Clock::RealTime() + pauseAfterFailure}); }

  /// What may start now, if anything.
  std::optional<Item> Next(std::size_t running) {
    if (_waiting.empty() || running >= _limit || Clock::RealTime() < _waiting.front().notBefore) return std::nullopt;
    std::optional<Item> next = std::move(_waiting.front().item);
    _waiting.pop_front();
    return next;
  }

  void SpeedUp() { ++_limit; }
  /// False when only one at a time runs already: then nothing comes through any more.
  bool SlowDown() {
    if (_limit == 1) return false;
    --_limit;
    return true;
  }

  template <typename Predicate>
  bool Any(Predicate fits) const {
    for (const Waiting& waiting : _waiting)
      if (fits(waiting.item)) return true;
    return false;
  }

 private:
  struct Waiting {
    Item item;
    double notBefore;
  };
  std::deque<Waiting> _waiting;
  std::size_t _limit = 5;
};
