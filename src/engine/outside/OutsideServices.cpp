/*
 * Keeps the log of calls and delivers the answers of the simulated services, each in a routine
 * that waits for the set delay.
 */
#include "engine/outside/OutsideServices.h"

#include "engine/core/Routine.h"

namespace {

constexpr std::size_t mostCalls = 1000;

struct OutsideServicesState {
  std::vector<std::string> calls;
  std::optional<double> delay = 0;
};
thread_local OutsideServicesState outsideServices;

// Both parameters are taken by value, so they live in the coroutine while it waits.
Routine Later(double seconds, std::function<void()> answer) {
  co_await Seconds(seconds);
  answer();
}

}  // namespace

const std::vector<std::string>& OutsideServices::Calls() { return outsideServices.calls; }

void OutsideServices::SetDelay(std::optional<double> seconds) { outsideServices.delay = seconds; }

void OutsideServices::Answer(std::function<void()> answer) {
  // The delay is read now, so a later SetDelay does not change answers under way. Without a delay
  // the answer is dropped, not queued.
  if (outsideServices.delay) Routines::Start(nullptr, Later(*outsideServices.delay, std::move(answer)));
}

void OutsideServices::Add(std::string call) {
  if (outsideServices.calls.size() == mostCalls) outsideServices.calls.erase(outsideServices.calls.begin());
  outsideServices.calls.push_back(std::move(call));
}
