/*
 * Runs coroutines in segments, from one co_await to the next, and keeps their states in one list
 * per thread. Start enters a routine there and runs its first segment at once; an await that must
 * wait notes in the state what for, and Step resumes those whose frame, time or condition has
 * come. One that waits for another routine is left to End, which resumes it, or stops it if the
 * other was stopped. Ended states stay listed until Step has gone through.
 */
#include "engine/core/Routine.h"

#include <algorithm>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/Failures.h"

struct RoutineState {
  enum class Phase : uint8_t { Unstarted, Running, Waiting, Ended };

  // Owned by this state. End destroys it and clears the handle; the destructor is for one that
  // never got that far.
  std::coroutine_handle<Routine::promise_type> coroutine;
  Ref<Component> host;
  const void* hostIdentity = nullptr;
  std::vector<std::weak_ptr<RoutineState>> waiters;  // not held: one that awaits its own call holds it as `inner`
  std::shared_ptr<RoutineState> inner;               // awaited by its call, so it is stopped together with this one
  std::function<bool()> condition;
  double due = 0;
  int since = 0;  // the frame, or the end-of-frame round, in which the wait began
  Routines::Wait wait{};
  Phase phase = Phase::Unstarted;
  bool isStopped = false;  // while running: ends at the next wait

  ~RoutineState() {
    if (coroutine) coroutine.destroy();
  }
};

namespace {

using Phase = RoutineState::Phase;

struct Scheduler {
  std::vector<std::shared_ptr<RoutineState>> routines;  // in order of starting
  int endOfFrameRound = 0;
};
thread_local Scheduler scheduler;

}  // namespace

Routine Routines::Make(std::coroutine_handle<Routine::promise_type> coroutine) {
  auto state = std::make_shared<RoutineState>();
  state->coroutine = coroutine;
  coroutine.promise().state = state.get();
  return Routine(std::move(state));
}

RoutineHandle Routines::Start(Component* host, Routine routine) {
  const std::shared_ptr<RoutineState> state = std::move(routine._state);
  if (!state || state->phase != Phase::Unstarted) return RoutineHandle(state);
  // Nothing of the body runs on a dying or inactive host. It ends as stopped, so a routine that
  // awaits it is stopped as well.
  if (host && (host->IsDying() || !host->object.IsActive())) {
    End(state, true);
    return RoutineHandle(state);
  }
  if (host) host->_hasRoutines = true;
  state->host = host;
  state->hostIdentity = state->host.Identity();
  // Must be listed before it runs: WaitFor looks up the shared pointer of a waiting routine there.
  scheduler.routines.push_back(state);
  Resume(state);
  return RoutineHandle(state);
}

std::shared_ptr<RoutineState> Routines::StartInner(RoutineState& outer, Routine inner) {
  outer.inner = Start(outer.host.Get(), std::move(inner))._state;
  return outer.inner;
}

void Routines::StopAll(const Component& host) {
  if (!host._hasRoutines) return;
  const void* identity = Ref<const Component>(host).Identity();
  std::vector<std::shared_ptr<RoutineState>> own;
  std::ranges::copy_if(scheduler.routines, std::back_inserter(own),
                       [&](auto& s) { return s->hostIdentity == identity; });
  for (const auto& state : own) End(state, true);
}

int Routines::RunningCount() {
  return std::ranges::count_if(scheduler.routines, [](const auto& s) { return s->phase != Phase::Ended; });
}

void Routines::Resume(const std::shared_ptr<RoutineState>& state) {
  state->phase = Phase::Running;
  state->inner = nullptr;
  bool hasRun = false;
  Contain({state->host.Get(), "routine"}, [&] {  // it contains its own failures, but not that it starts itself for ever
    hasRun = true;
    state->coroutine.resume();
  });
  // A failure leads here too: after unhandled_exception the coroutine counts as done. It ends as
  // not stopped, so its waiters go on.
  if (!hasRun || state->coroutine.done()) End(state, false);
  else if (state->isStopped) {
    // Stopped during its own segment, it is suspended by now. End would put off a running one
    // again, hence the change of phase.
    state->phase = Phase::Waiting;
    End(state, true);
  }
}

void Routines::End(const std::shared_ptr<RoutineState>& state, bool isStopped) {
  if (state->phase == Phase::Ended) return;
  if (isStopped) state->isStopped = true;
  if (state->phase == Phase::Running && isStopped) return;  // runs on to its next wait
  // Set before anything is destroyed, so that a second End from in there returns at once, and the
  // inner routine passes over this one among its waiters.
  state->phase = Phase::Ended;
  if (const auto inner = std::exchange(state->inner, nullptr)) End(inner, true);
  std::exchange(state->coroutine, nullptr).destroy();
  state->condition = nullptr;
  for (const auto& awaits : std::exchange(state->waiters, {})) {
    const std::shared_ptr<RoutineState> waiter = awaits.lock();
    if (!waiter || waiter->phase != Phase::Waiting) continue;
    if (isStopped) End(waiter, true);
    else Resume(waiter);
  }
}

void Routines::WaitFor(RoutineState& state, Wait wait, double seconds, std::function<bool()> condition) {
  // One that follows another begins when that was due, not in the frame that came to it: else what goes on by quarters
  // of a second would be slower in a slow game.
  const double now = Clock::GameTime();
  // With frames of 0.02, a quarter second due at 1.25 and reached at 1.26 is followed by one due
  // at 1.50, not 1.51. No more than one frame is made up for: reached at 3.00, the next would
  // begin at 2.98.
  const double begin = state.wait == Wait::Time ? std::max(state.due, now - Clock::FrameTime()) : now;
  state.phase = Phase::Waiting;
  state.wait = wait;
  // An end-of-frame wait begun in round 7 is due in round 8. One begun while round 8 is stepped
  // stores 8 and has to let it pass.
  state.since = wait == Wait::EndOfFrame ? scheduler.endOfFrameRound : Clock::FrameNumber();
  state.due = begin + std::max(seconds, 0.0);
  state.condition = std::move(condition);
}

bool Routines::WaitFor(RoutineState& state, const std::shared_ptr<RoutineState>& other) {
  if (!other || other->phase == Phase::Ended) {
    // A stop is handed on: this one then ends at the await instead of going on as if the other had
    // finished.
    if (other && other->isStopped) state.isStopped = true;
    return false;
  }
  WaitFor(state, Wait::Other);
  const auto self = std::ranges::find(scheduler.routines, &state, [](const auto& s) { return s.get(); });
  other->waiters.push_back(*self);
  return true;
}

void Routines::StepFrame() { Step(false); }

void Routines::StepEndOfFrame() {
  ++scheduler.endOfFrameRound;
  Step(true);
}

void Routines::Step(bool isEndOfFrame) {
  const auto isDue = [&](const RoutineState& s) {
    if (s.phase != Phase::Waiting || (s.wait == Wait::EndOfFrame) != isEndOfFrame) return false;
    if (isEndOfFrame) return s.since < scheduler.endOfFrameRound;
    if (s.wait == Wait::Other || s.since >= Clock::FrameNumber()) return false;
    return s.wait != Wait::Time || Clock::GameTime() >= s.due;
  };
  // By position: routines that start meanwhile come behind and have run their first segment already.
  const std::size_t count = scheduler.routines.size();
  for (std::size_t i = 0; i < count; ++i) {
    if (!isDue(*scheduler.routines[i])) continue;
    const std::shared_ptr<RoutineState> state = scheduler.routines[i];
    if (state->wait == Wait::Condition) {
      std::optional<bool> isMet;
      Contain({state->host.Get(), "routine"}, [&] { isMet = state->condition(); });
      if (!isMet) End(state, false);
      if (!isMet.value_or(false)) continue;
    }
    // The condition itself may have stopped this routine, and then there is no coroutine left to
    // resume.
    if (state->phase == Phase::Waiting) Resume(state);
  }
  std::erase_if(scheduler.routines, [](const auto& s) { return s->phase == Phase::Ended; });
}

bool RoutineHandle::IsRunning() const { return _state && _state->phase != Phase::Ended; }

void RoutineHandle::Stop() {
  if (_state) Routines::End(_state, true);
}

void Routine::promise_type::unhandled_exception() { Failures::ReportCaught({state->host.Get(), "routine"}); }

Routine::promise_type::Waiting Routine::promise_type::Wait(Routines::Wait wait, double seconds) {
  Routines::WaitFor(*state, wait, seconds);
  return {false};
}

Routine::promise_type::Waiting Routine::promise_type::await_transform(Until wait) {
  // Already true means no suspension, unless a stop is pending, which needs one to take effect.
  if (wait.condition()) return {!state->isStopped};
  Routines::WaitFor(*state, Routines::Wait::Condition, 0, std::move(wait.condition));
  return {false};
}

Routine::promise_type::Waiting Routine::promise_type::await_transform(Routine other) {
  if (state->isStopped) return {false};
  // The inner routine runs to its first wait in here. If it ends on the way, this one goes on
  // without being suspended.
  const auto inner = Routines::StartInner(*state, std::move(other));
  return {!Routines::WaitFor(*state, inner) && !state->isStopped};
}

Routine::promise_type::Waiting Routine::promise_type::await_transform(const RoutineHandle& other) {
  // Not kept as `inner`, so stopping this one leaves the other running.
  return {!Routines::WaitFor(*state, other._state) && !state->isStopped};
}
