/*
 * Carries a change of switches through a tree of objects to the handlers of their components.
 * Update first sets the flags of the whole tree and gathers the components, then disables, wakes
 * and enables them in that order. Settle compares what a component should be with what it was last
 * told, and queues it for RunStarts or lists it for callbacks.
 */
#include "engine/core/Activation.h"

#include <algorithm>
#include <array>

#include "engine/core/Callbacks.h"
#include "engine/core/Failures.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Class.h"

namespace {
thread_local std::vector<Ref<Component>> waitingForStart;
}

void Activation::Update(SceneObject& root) { Update(std::array{&root}); }

void Activation::Update(std::span<SceneObject* const> roots) {
  std::vector<Component*> wentOff, cameOn;
  const auto update = [&](const auto& self, SceneObject& o) -> void {
    const bool isActive =
        o._isActiveSelf && o._scene && o._scene->isOpen && !o.IsDying() && (!o._parent || o._parent->_isActive);
    // An object that stays as it was changes nothing for its children, so the walk ends here.
    if (isActive == o._isActive) return;
    o._isActive = isActive;
    for (const auto& c : o._components) (isActive ? cameOn : wentOff).push_back(c.get());
    for (const auto& child : o._children) self(self, *child);
  };
  for (SceneObject* root : roots) update(update, *root);

  for (Component* c : wentOff) {
    Settle(*c);
    c->StopAllRoutines();
  }
  WakeAndEnable(cameOn);
}

void Activation::Update(Component& component) {
  std::vector<Component*> batch{&component};
  if (component.object._isActive) WakeAndEnable(batch);
}

void Activation::WakeAndEnable(std::vector<Component*>& batch) {
  // Low wake orders go first; equal ones keep the order of the tree.
  std::ranges::stable_sort(batch, {}, [](const Component* c) { return c->GetClass().wakeOrder; });
  // All wake before the first is enabled, so OnEnable can rely on its neighbours in the batch. The
  // switches are asked again because an earlier Wake may have changed them.
  for (Component* c : batch)
    if (!c->_hasWoken && !c->_isWaking && !c->IsDying() && c->object._isActive) Wake(*c);
  for (Component* c : batch) Settle(*c);
}

void Activation::Wake(Component& component) {
  component._isWaking = true;
  Contain({&component, "Wake"}, [&] { component.Wake(); });
  component._isWaking = false;
  // Set only now, so that a Settle from within Wake does not enable a component that is half
  // awake.
  component._hasWoken = true;
}

void Activation::Settle(Component& c) {
  const bool isEnabled = c._hasWoken && c._isEnabled && c.object._isActive && !c.IsDying();
  if (isEnabled == c._wasEnabled) return;
  // Noted before the handler runs, so that a Settle from inside it does not repeat the same
  // change.
  c._wasEnabled = isEnabled;
  if (isEnabled) {
    if (c._hasStarted) Callbacks::Add(c);
    else waitingForStart.push_back(c);
    Contain({&c, "OnEnable"}, [&] { c.OnEnable(); });
  } else {
    Callbacks::Remove(c);
    Contain({&c, "OnDisable"}, [&] { c.OnDisable(); });
  }
}

void Activation::RunStarts() {
  // By position: what a start handler creates starts in the same round.
  for (std::size_t i = 0; i < waitingForStart.size(); ++i) {
    const Ref<Component> c = waitingForStart[i];
    // A component switched off and on again before this round waits twice; _hasStarted lets the
    // second entry pass.
    if (!c || !c->_wasEnabled || c->_hasStarted || c->IsDying()) continue;
    c->_hasStarted = true;
    Callbacks::Add(*c);
    Contain({c.Get(), "Start"}, [&] { c->Start(); });
  }
  waitingForStart.clear();
}
