#include "vehicles/cars/BlinkingTrigger.h"

#include <algorithm>

#include "combatants/health/Humanoid.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(BlinkingTrigger, Component) {}

void BlinkingTrigger::SetCollider(Collider& col) { triggerCollider = col; }

void BlinkingTrigger::SetTriggerActive(bool value) { triggerCollider->SetTrigger(value); }

/// The bumper also tells of a car that stands before this one.
bool BlinkingTrigger::NotEnteredCar() const {
  const Bounds own = triggerCollider->WorldBounds();
  return std::ranges::none_of(enteredCollider, [&](const Ref<Collider>& other) {
    return other && !other->IsTrigger() && other->WorldBounds().Intersects(own);
  });
}

void BlinkingTrigger::OnTriggerEnter(Collider& other) {
  // The hit boxes of its own driver would keep it a ghost for ever.
  if (other.object.FindAbove<CarBehavior>() && !other.object.FindAbove<Humanoid>()) enteredCollider.push_back(other);
}

void BlinkingTrigger::OnTriggerExit(Collider& other) { std::erase(enteredCollider, Ref(other)); }
