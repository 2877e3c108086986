#include "engine/core/DelayedCalls.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Failures.h"
#include "engine/core/Log.h"
#include "engine/core/content/Class.h"

namespace {

struct Call {
  Ref<Component> target;
  std::string operation;
  double due;
  float period;
  int since;  // its frame: a call is never made in the frame that asked for it
  bool isCancelled = false;

  bool IsOf(const Component& component, std::string_view name) const {
    return !isCancelled && target.Get() == &component && operation == name;
  }
};
thread_local std::vector<Call> calls;  // in order of asking

}  // namespace

void DelayedCalls::Add(Component& target, std::string_view operation, float delay, float period) {
  if (target.IsDying()) return;
  if (!target.GetClass().Find(operation, {}))
    return Log::Warning(target.GetClass().name, " has no operation \"", operation, "\" to call later");
  target._hasCalls = true;
  calls.push_back(
      {target, std::string(operation), Clock::GameTime() + std::max(delay, 0.0f), period, Clock::FrameNumber()});
}

void DelayedCalls::Cancel(const Component& target, std::string_view operation) {
  for (Call& call : calls)
    if (call.IsOf(target, operation)) call.isCancelled = true;
}

void DelayedCalls::CancelAll(const Component& target) {
  if (!target._hasCalls) return;
  for (Call& call : calls)
    if (call.target.Get() == &target) call.isCancelled = true;
}

bool DelayedCalls::IsWaiting(const Component& target, std::string_view operation) {
  return std::ranges::any_of(calls, [&](const Call& call) { return call.IsOf(target, operation); });
}

void DelayedCalls::Step() {
  // By position: calls asked for meanwhile come behind and wait for the next frame.
  const std::size_t count = calls.size();
  for (std::size_t i = 0; i < count; ++i) {
    if (calls[i].isCancelled || !calls[i].target) continue;
    if (calls[i].due > Clock::GameTime() || calls[i].since >= Clock::FrameNumber()) continue;
    const Ref<Component> target = calls[i].target;
    const std::string operation = calls[i].operation;
    if (calls[i].period > 0) calls[i].due += calls[i].period;
    else calls[i].isCancelled = true;
    Contain({target.Get(), operation}, [&] {
      const Operation& o = *target->GetClass().Find(operation, {});
      o.call(*target, o.member, {}, {});
    });
  }
  std::erase_if(calls, [](const Call& call) { return call.isCancelled || !call.target; });
}
