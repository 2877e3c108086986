/*
 * Runs the timers of a game on a thread of their own, in step with the game. Start files an alarm
 * under its due time; Step hands over the game time and blocks until the thread has posted what
 * elapsed to the game's mailbox. One mutex guards alarms and time, and one condition variable
 * signals both ways.
 */
#include "engine/core/Timer.h"

#include <algorithm>
#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/core/Clock.h"
#include "engine/core/Mailbox.h"

namespace {

class TimerThread {
 public:
  struct Alarm {
    double seconds;
    bool repeats;
    std::weak_ptr<const std::function<void()>> tick;  // what it holds is the game's: only that thread may lock it
  };

  void Add(Alarm alarm) {
    const std::lock_guard lock(_mutex);
    _alarms.emplace(Clock::GameTime() + alarm.seconds, std::move(alarm));
  }

  void AdvanceTo(double now) {
    std::unique_lock lock(_mutex);
    _now = now;
    if (!HasElapsed()) return;
    _changed.notify_all();
    _changed.wait(lock, [this] { return !HasElapsed(); });
  }

 private:
  bool HasElapsed() const { return !_alarms.empty() && _alarms.begin()->first < _now; }

  void Run(const std::stop_token& gameHasEnded) {
    std::unique_lock lock(_mutex);
    while (_changed.wait(lock, gameHasEnded, [this] { return HasElapsed(); })) {
      while (HasElapsed()) PostEarliest();
      _changed.notify_all();
    }
  }

  void PostEarliest() {
    // A copy, since the entry itself is erased next.
    const auto [due, alarm] = *_alarms.begin();
    _alarms.erase(_alarms.begin());
    if (alarm.tick.expired()) return;
    _game->Post([tick = alarm.tick] {
      if (const auto running = tick.lock()) (*running)();
    });
    // Missed ticks are dropped, not caught up: due at 1.0 and repeating every 0.5, at time 3.0 it
    // is filed under max(1.5, 3.0) = 3.0, which is not below `_now`, so Run's inner loop ends.
    if (alarm.repeats) _alarms.emplace(std::max(due + alarm.seconds, _now), alarm);
  }

  const std::shared_ptr<Mailbox> _game = Mailbox::Mine();
  std::mutex _mutex;
  std::condition_variable_any _changed;
  std::multimap<double, Alarm> _alarms;  // by the game time at which they elapse
  double _now = 0;
  std::jthread _thread{[this](const std::stop_token& stop) { Run(stop); }};  // the last to come, the first to go
};

thread_local std::optional<TimerThread> timerThread;  // from the game's first timer on

}  // namespace

void Timer::Start(double seconds, bool repeats, std::function<void()> tick) {
  if (!timerThread) timerThread.emplace();
  // Replacing the pointer lets the former alarm's weak one expire, so a restarted timer does not
  // tick for both.
  _tick = std::make_shared<const std::function<void()>>(std::move(tick));
  timerThread->Add({std::max(seconds, 0.0), repeats, _tick});
}

void Timer::Step() {
  if (timerThread) timerThread->AdvanceTo(Clock::GameTime());
}
