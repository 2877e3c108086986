#pragma once

#include <coroutine>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/core/Ref.h"

class Component;
class RoutineHandle;
struct RoutineState;

/// A task that goes on over many frames: a member function that returns Routine and uses co_await.
///
///   Routine Door::Swing(float angle) {
///     while (Turn(angle)) co_await NextFrame();
///     co_await Seconds(2);
///     co_await Close();           // another routine, which ends together with this one
///   }
///
/// Nothing runs before StartRoutine or co_await. A failed routine counts as ended.
class [[nodiscard]] Routine {
 public:
  struct promise_type;

  Routine() = default;
  Routine(Routine&&) noexcept = default;
  Routine& operator=(Routine&&) noexcept = default;

 private:
  friend class Routines;
  explicit Routine(std::shared_ptr<RoutineState> state) : _state(std::move(state)) {}
  std::shared_ptr<RoutineState> _state;
};

/// A started routine. Stays set after the routine's end; stopping an ended one does nothing.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool IsRunning() const;
  void Stop();
  explicit operator bool() const { return _state != nullptr; }

 private:
  friend class Routines;
  friend struct Routine::promise_type;
  explicit RoutineHandle(std::shared_ptr<RoutineState> state) : _state(std::move(state)) {}
  std::shared_ptr<RoutineState> _state;
};

// --- What a routine can wait for ---

struct NextFrame {};
/// After drawing, headless too.
struct EndOfFrame {};
/// Game time; at least until the next frame. Several in a row take together as long as they say.
struct Seconds {
  explicit Seconds(double seconds) : seconds(seconds) {}
  double seconds;
};
/// Asked once per frame, now included.
struct Until {
  std::function<bool()> condition;

  /// GCC 12 destroys twice what a closure captures inside of co_await. So one that captures more than numbers and
  /// pointers gets a name first: `const std::function<bool()> isOpen = [door] { … }; co_await Until{isOpen};`
  template <typename Condition>
  Until(Condition condition) : condition(std::move(condition)) {
    static_assert(std::is_same_v<Condition, std::function<bool()>> || std::is_trivially_destructible_v<Condition>,
                  "give the condition a name outside of co_await");
  }
};

/// Starts routines and keeps them going.
class Routines {
 public:
  /// Without a host it runs until it ends or is stopped.
  static RoutineHandle Start(Component* host, Routine routine);
  static void StopAll(const Component& host);
  static int RunningCount();

 private:
  friend class Frame;
  friend class RoutineHandle;
  friend struct Routine::promise_type;
  friend struct RoutineState;
  enum class Wait : uint8_t { Frame, EndOfFrame, Time, Condition, Other };

  static Routine Make(std::coroutine_handle<Routine::promise_type> coroutine);
  static void WaitFor(RoutineState& state, Wait wait, double seconds = 0, std::function<bool()> condition = nullptr);
  /// False when the other has ended already.
  static bool WaitFor(RoutineState& state, const std::shared_ptr<RoutineState>& other);
  static std::shared_ptr<RoutineState> StartInner(RoutineState& outer, Routine inner);
  static void StepFrame();
  static void StepEndOfFrame();
  static void Step(bool isEndOfFrame);
  static void Resume(const std::shared_ptr<RoutineState>& state);
  static void End(const std::shared_ptr<RoutineState>& state, bool isStopped);
};

struct Routine::promise_type {
  struct Waiting {
    bool isReady;
    bool await_ready() const noexcept { return isReady; }
    void await_suspend(std::coroutine_handle<>) const noexcept {}
    void await_resume() const noexcept {}
  };

  RoutineState* state = nullptr;

  Routine get_return_object() { return Routines::Make(std::coroutine_handle<promise_type>::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception();

  Waiting await_transform(NextFrame) { return Wait(Routines::Wait::Frame); }
  Waiting await_transform(EndOfFrame) { return Wait(Routines::Wait::EndOfFrame); }
  Waiting await_transform(Seconds wait) { return Wait(Routines::Wait::Time, wait.seconds); }
  Waiting await_transform(Until wait);
  Waiting await_transform(Routine other);
  Waiting await_transform(const RoutineHandle& other);
  /// Anything with an `isDone`, such as a scene that is being loaded.
  template <typename Operation>
    requires requires(const Operation& o) {
      { o.isDone } -> std::convertible_to<bool>;
    }
  Waiting await_transform(std::shared_ptr<Operation> operation) {
    const std::function<bool()> isDone = [operation = std::move(operation)] { return bool(operation->isDone); };
    return await_transform(Until{isDone});
  }

 private:
  Waiting Wait(Routines::Wait wait, double seconds = 0);
};

/// A routine outlives the call that started it. So it takes its arguments by value, and what it runs on, its first
/// argument where it is a member function, must be an Object: not a closure, whose captures would be gone.
template <typename First, typename... Arguments>
struct std::coroutine_traits<Routine, First, Arguments...> {
  using Host = std::remove_cvref_t<First>;
  static_assert(!std::is_lvalue_reference_v<First> || std::is_base_of_v<Object, Host> || std::is_empty_v<Host>,
                "a routine is a member function of an Object, or takes its arguments by value");
  static_assert((!std::is_lvalue_reference_v<Arguments> && ...), "a routine takes its arguments by value");
  using promise_type = Routine::promise_type;
};
