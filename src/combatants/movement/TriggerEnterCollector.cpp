/*
 * Keeps a list of the colliders inside a trigger and tells listeners when entering, leaving or
 * clearing changes it. Physics callbacks add and remove entries, and Counts decides by name and
 * layer who is admitted. A routine that Wake starts on request sweeps out entries for which no
 * exit is reported.
 */
#include "combatants/movement/TriggerEnterCollector.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/text/Text.h"
#include "foundation/GameLayers.h"
#include "foundation/runtime/CoroutineRunner.h"

DESCRIBE(TriggerEnterCollector, Component) {
  FIELD(layersToIgnore);
  FIELD(ignorNameGO);
  FIELD(_trigger);
  FIELD(_needToCheckCollidersEnable);
  FIELD(_workOnlyWithDefaultLayer);
  FIELD(_ignoreDoors);
}

void TriggerEnterCollector::Wake() {
  if (!_trigger) _trigger = object.Find<Collider>();
  if (_needToCheckCollidersEnable)
    _checkCollidersInsideEnabled = CoroutineRunner::Instance().StartRoutine(CheckCollidersInsideEnabled());
}

// The routine runs on the shared CoroutineRunner, not on this component, so it has to be stopped
// here.
void TriggerEnterCollector::OnDestroy() { _checkCollidersInsideEnabled.Stop(); }

void TriggerEnterCollector::SetCollidersToIgnore(std::vector<Ref<Collider>> colliders) {
  _collidersToIgnore = std::move(colliders);
  for (const Ref<Collider>& c : _collidersToIgnore) Physics::Ignore(_trigger, c);
  // Starts from an empty list, so that nobody who is ignored from now on stays counted.
  ClearCollidersInside();
}

void TriggerEnterCollector::TurnOnCollider(bool value) {
  _trigger->SetEnabled(value);
  if (!value) ClearCollidersInside();
}

void TriggerEnterCollector::ClearCollidersInside() {
  _collidersInside.clear();
  OnChangeAmountCollidersInside();
}

// --- Who is inside ---

void TriggerEnterCollector::OnTriggerEnter(Collider& other) {
  // Name and layer are judged on entry only: a collider that changes its layer while inside stays
  // listed.
  if (std::ranges::count(_collidersInside, Ref(other)) || !Counts(other)) return;
  _collidersInside.push_back(other);
  OnChangeAmountCollidersInside();
}

void TriggerEnterCollector::OnTriggerExit(Collider& other) {
  // Colliders that Counts refused were never listed, so their exit raises no event.
  if (std::erase(_collidersInside, Ref(other))) OnChangeAmountCollidersInside();
}

bool TriggerEnterCollector::Counts(const Collider& other) const {
  const std::string name = LowerCase(other.object.name);
  // Case does not matter: "Door" matches an object named "garagedoor_2". An empty entry would
  // match every name.
  const auto isInName = [&](const std::string& part) { return name.find(LowerCase(part)) != std::string::npos; };
  if (_ignoreDoors && std::ranges::any_of(ignorNameGO, isInName)) return false;
  const int layer = other.object.Layer();
  // With `_workOnlyWithDefaultLayer` set, `layersToIgnore` has no effect.
  return _workOnlyWithDefaultLayer ? layer == GameLayers::Default : !Layers::Has(layersToIgnore, layer);
}

/// What is switched off or destroyed inside a trigger never leaves it.
Routine TriggerEnterCollector::CheckCollidersInsideEnabled() {
  for (;; co_await Seconds(1))
    if (_trigger && _trigger->IsActive())
      std::erase_if(_collidersInside, [](const Ref<Collider>& c) { return !c || !c->IsActive(); });
}
