/*
 * Keeps two kinds of actions and runs them in turn: operations that content names, looked up in
 * the target's class on each run, and functions added by code. Both run through Contain, which is
 * told the target and a name.
 */
#include "engine/widgets/controls/ActionList.h"

#include "engine/core/Failures.h"
#include "engine/core/content/Class.h"
#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(NamedAction) {
  FIELD(target);
  FIELD(operation);
}

DESCRIBE_RECORD(ActionList) { FIELD(authored); }

ActionList& ActionList::operator=(const ActionList& other) {
  authored = other.authored;
  // Functions that this list had before go, too, and those of the other are not taken over.
  _callbacks.clear();
  return *this;
}

void ActionList::Add(const Ref<Object>& target, std::function<void()> callback) {
  _callbacks.push_back({target, std::move(callback)});
}

void ActionList::Add(std::function<void()> callback) { _callbacks.push_back({std::nullopt, std::move(callback)}); }

void ActionList::Clear() {
  authored.clear();
  _callbacks.clear();
}

void ActionList::Run() const {
  const std::vector<NamedAction> actions = authored;
  const std::vector<Callback> callbacks = _callbacks;
  for (const NamedAction& action : actions) {
    if (!action.target) continue;
    Contain({action.target.Get(), action.operation}, [&] {
      const Operation* operation = action.target->GetClass().Find(action.operation, {});
      // Thrown inside Contain, so that a wrong name does not keep the later actions from running.
      if (!operation) throw std::invalid_argument("there is no such operation without arguments");
      operation->call(*action.target, operation->member, {}, {});
    });
  }
  // No target at all means that the function runs as long as the list lives; a target that is set
  // but lost skips it.
  for (const Callback& callback : callbacks)
    if (!callback.target || *callback.target)
      Contain({callback.target ? callback.target->Get() : nullptr, "action"}, callback.run);
}
