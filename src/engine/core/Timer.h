#pragma once

#include <functional>
#include <memory>

/// Ticks after some game time, so never while the game stands still. It elapses on a thread that each game has for its
/// timers; the tick comes through the game's mailbox, and runs only if the timer has not been stopped or replaced.
class Timer {
 public:
  /// One that repeats ticks once in a frame at most.
  void Start(double seconds, bool repeats, std::function<void()> tick);
  void Stop() { _tick = nullptr; }

  /// Tells the timers' thread the time and waits for what it posts, so that a game always takes the same course.
  static void Step();

 private:
  std::shared_ptr<const std::function<void()>> _tick;
};
