#include "engine/outside/OutsideServices.h"

#include "engine/core/Routine.h"

namespace {

constexpr std::size_t mostCalls = 1000;

struct State {
  std::vector<std::string> calls;
  std::optional<double> delay = 0;
};
thread_local State state;

Routine Later(double seconds, std::function<void()> answer) {
  co_await Seconds(seconds);
  answer();
}

}  // namespace

const std::vector<std::string>& OutsideServices::Calls() { return state.calls; }

void OutsideServices::SetDelay(std::optional<double> seconds) { state.delay = seconds; }

void OutsideServices::Answer(std::function<void()> answer) {
  if (state.delay) Routines::Start(nullptr, Later(*state.delay, std::move(answer)));
}

void OutsideServices::Add(std::string call) {
  if (state.calls.size() == mostCalls) state.calls.erase(state.calls.begin());
  state.calls.push_back(std::move(call));
}
