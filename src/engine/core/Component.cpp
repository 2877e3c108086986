#include "engine/core/Component.h"

#include <algorithm>

#include "engine/core/Activation.h"
#include "engine/core/DelayedCalls.h"
#include "engine/core/content/Describe.h"

DESCRIBE(Component, Object) {}

Component::Component() : object(SceneObject::BeingBuilt()) {}

bool Component::IsActive() const { return _isEnabled && object.IsActive() && !IsDying(); }

int Component::IndexOnObject() const {
  const auto all = object.Components();
  return std::ranges::find(all, this, &Ref<Component>::Get) - all.begin();
}

void Component::SetEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  Activation::Settle(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) { return Routines::Start(this, std::move(routine)); }
void Component::StopAllRoutines() { Routines::StopAll(*this); }

void Component::CallLater(std::string_view operation, float delay, float period) {
  DelayedCalls::Add(*this, operation, delay, period);
}
void Component::CancelCalls(std::string_view operation) { DelayedCalls::Cancel(*this, operation); }
void Component::CancelAllCalls() { DelayedCalls::CancelAll(*this); }
bool Component::IsCallWaiting(std::string_view operation) const { return DelayedCalls::IsWaiting(*this, operation); }
