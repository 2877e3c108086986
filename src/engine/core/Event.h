#pragma once

#include <cstring>
#include <functional>
#include <type_traits>
#include <vector>

#include "engine/core/Failures.h"
#include "engine/core/Ref.h"

/// All subscriptions of living targets in this client, to find those that a scene left behind.
int SubscriptionCount();

/// The target of one subscription.
class Subscriber : public Ref<Object> {
 public:
  Subscriber(const Ref<Object>& target) : Ref(target) { Count(1); }
  Subscriber(const Subscriber& other) : Ref(other) { Count(1); }
  Subscriber(Subscriber&&) noexcept = default;
  Subscriber& operator=(Subscriber other) noexcept {
    std::swap<Ref<Object>>(*this, other);
    return *this;
  }
  ~Subscriber() { Count(-1); }

 private:
  void Count(int change);
};

/// A list of handlers that are called in order of subscription.
///
///   GameEvents::roundEnd.Add(this, &Door::OnRoundEnd);
///   GameEvents::roundEnd();
///
/// A subscription ends with its target. A raise walks the handlers that stood there when it began; one that fails
/// stops neither the others nor the raiser.
template <typename... Parameters>
class Event {
 public:
  /// Added twice, it runs twice.
  template <typename T, typename C>
  void Add(T* target, void (C::*function)(Parameters...)) {
    Append({Ref<Object>(target), KeyOf(function), [target, function](Parameters... p) { (target->*function)(p...); }});
  }
  /// Takes the last equal one; an absent one is no error.
  template <typename T, typename C>
  void Remove(T* target, void (C::*function)(Parameters...)) {
    const Key key = KeyOf(function);
    const void* identity = Ref<Object>(target).Identity();
    for (auto i = _handlers.rbegin(); i != _handlers.rend(); ++i)
      if (i->target.Identity() == identity && i->key == key) return void(_handlers.erase(std::next(i).base()));
  }
  /// For as long as the target lives; RemoveAll takes it back.
  void Add(const Ref<Object>& target, std::function<void(Parameters...)> handler) {
    Append({target, {}, std::move(handler)});
  }
  void RemoveAll(const Ref<Object>& target) {
    std::erase_if(_handlers, [&](const Handler& h) { return h.target.Identity() == target.Identity(); });
  }
  void Clear() { _handlers.clear(); }
  /// Handlers whose target still lives.
  int Count() const {
    int count = 0;
    for (const Handler& h : _handlers) count += bool(h.target);
    return count;
  }

  void operator()(Parameters... parameters) {
    Purge();
    const std::vector<Handler> handlers = _handlers;
    for (const Handler& h : handlers)
      if (h.target && !h.target->IsDying()) Contain({h.target.Get(), "event handler"}, [&] { h.call(parameters...); });
  }

 private:
  struct Key {  // the bytes of a member pointer
    unsigned char bytes[2 * sizeof(void*)]{};
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct Handler {
    Subscriber target;
    Key key;
    std::function<void(Parameters...)> call;
  };

  template <typename C>
  static Key KeyOf(void (C::*function)(Parameters...)) {
    static_assert(sizeof(function) <= sizeof(Key));
    Key key;
    std::memcpy(key.bytes, &function, sizeof(function));
    return key;
  }

  void Append(Handler handler) {
    if (_handlers.size() == _handlers.capacity()) Purge();  // an event that is never raised must not grow for ever
    _handlers.push_back(std::move(handler));
  }
  void Purge() {
    std::erase_if(_handlers, [](const Handler& h) { return !h.target; });
  }

  std::vector<Handler> _handlers;
};
