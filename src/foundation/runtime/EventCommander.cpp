/*
 * Keeps a list of listeners for each declared event name and calls them when the name is raised.
 * Names have to be declared through Init before anything can listen or be raised; an undeclared
 * name is logged when adding or raising, but throws when removing. Entries are shared pointers, so
 * a listener may remove itself or others in the middle of a raise.
 */
#include "foundation/runtime/EventCommander.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/content/Describe.h"
#include "foundation/ZAVDebug.h"

DESCRIBE(EventCommander, Component) {}

namespace {

constexpr std::string_view category = "EventDispatcher";

template <typename Listeners, typename Fits>
bool RemoveFirst(Listeners& listeners, const Fits& fits) {
  const auto found = std::ranges::find_if(listeners, fits);
  if (found == listeners.end()) return false;
  listeners.erase(found);
  return true;
}

}  // namespace

// --- Declaring ---

void EventCommander::Init() {
  // These two names also make the map non-empty, which InitEvents and the removing methods take as
  // the sign that Init has run.
  for (const char* name : {"OnStart", "OnAwake"}) _existingEvents.try_emplace(name);
}

void EventCommander::Wake() {
  // Init is virtual, so the names of a derived class are declared before the first raise.
  Init();
  RiseEvent(this, "OnAwake");
}

void EventCommander::Start() { RiseEvent(this, "OnStart"); }

void EventCommander::InitEvents(const std::vector<std::string>& names) {
  if (_existingEvents.empty()) return ZAVDebug::LogError("cant rize event! First call Init() function", category);
  for (const std::string& name : names) _existingEvents.try_emplace(name);
}

// --- Listening ---

void EventCommander::Add(std::string_view eventName, GameEventDelegate callback, bool isWeak) {
  const auto event = _existingEvents.find(eventName);
  if (event == _existingEvents.end())
    return ZAVDebug::LogError(Join("event which name '", eventName, "' does not exist on this object"), category);
  const auto same = std::ranges::find_if(event->second, [&](const auto& e) { return e->callback == callback; });
  // Adding the same callback again changes only its weak flag; it keeps its place in the order.
  if (same != event->second.end()) (*same)->isWeak = isWeak;
  else event->second.push_back(std::make_shared<GameEvent>(GameEvent{std::move(callback), isWeak}));
}

// Throws for an unknown name. Callers check for an empty map first, so removing before Init
// quietly does nothing.
EventCommander::Listeners& EventCommander::ListenersOf(std::string_view eventName) {
  const auto event = _existingEvents.find(eventName);
  if (event == _existingEvents.end()) throw std::out_of_range(Join("there is no event \"", eventName, "\""));
  return event->second;
}

bool EventCommander::Remove(std::string_view eventName, const GameEventDelegate& callback) {
  return !_existingEvents.empty() &&
         RemoveFirst(ListenersOf(eventName), [&](const auto& e) { return e->callback == callback; });
}

// A receiver with two functions under this name loses only the one that was added first.
// RemoveAllEventListeners takes out all of them, under every name.
bool EventCommander::RemoveEventListener(const Ref<Object>& receiver, std::string_view eventName) {
  return !_existingEvents.empty() && RemoveFirst(ListenersOf(eventName), [&](const auto& e) {
    return e->callback.target.Identity() == receiver.Identity();
  });
}

void EventCommander::RemoveEverywhere(const GameEventDelegate& callback) {
  for (auto& [name, listeners] : _existingEvents)
    RemoveFirst(listeners, [&](const auto& e) { return e->callback == callback; });
}

void EventCommander::RemoveAllEventListeners(const Ref<Object>& receiver) {
  for (auto& [name, listeners] : _existingEvents)
    std::erase_if(listeners, [&](const auto& e) { return e->callback.target.Identity() == receiver.Identity(); });
}

void EventCommander::RemoveAllEventListeners(std::string_view eventName) {
  if (!_existingEvents.empty()) ListenersOf(eventName).clear();
}

void EventCommander::RemoveAllEventsListeners() {
  for (auto& [name, listeners] : _existingEvents) listeners.clear();
}

// --- Raising ---

void EventCommander::RiseEvent(const Ref<Object>& sender, std::string_view eventName, const ValueList& args) {
  const auto event = _existingEvents.find(eventName);
  if (event == _existingEvents.end())
    return ZAVDebug::LogError(Join("cant rize event ", eventName, " ! First call Init() function"), category);

  // Listeners that are added meanwhile are reached too, but nobody twice.
  Listeners& listeners = event->second;
  // Holds what was already called, which both prevents a second call and keeps an entry alive
  // after it has been removed from the list.
  Listeners called;
  const auto isWaiting = [&](const auto& entry) {
    return std::ranges::none_of(called, [&](const auto& other) { return other->callback == entry->callback; });
  };
  // Each step searches again from the front, because the call may have changed the vector and made
  // its iterators invalid. If A and B listen and A adds C, the order is A, B, C. If A removes and
  // adds itself, it is not called again, since entries are compared by callback.
  for (auto next = listeners.begin(); next != listeners.end(); next = std::ranges::find_if(listeners, isWaiting)) {
    const std::shared_ptr<GameEvent> entry = called.emplace_back(*next);
    const Subscriber& receiver = entry->callback.target;
    // Stays false when the receiver is gone or dying, or when the callback fails before it
    // returns.
    bool isServed = false;
    if (receiver && !receiver->IsDying())
      Contain({receiver.Get(), eventName}, [&] {
        entry->callback.Call<const Ref<Object>&, const ValueList&>(sender, args);
        isServed = true;
      });
    // Erases by pointer, so an equal callback that was added anew during the call stays. A weak
    // listener that was served is removed under every name, not just this one.
    if (!isServed) std::erase(listeners, entry);
    else if (entry->isWeak) RemoveEverywhere(entry->callback);
  }
}
