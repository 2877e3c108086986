#pragma once

#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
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

/// What is called for one target: a member function, or a closure that ends with it.
template <typename... Parameters>
class Handler {
 public:
  template <typename T, typename C>
  Handler(T* target, void (C::*function)(Parameters...))
      : target(Ref<Object>(target)), _call([target, function](Parameters... p) { (target->*function)(p...); }) {
    static_assert(sizeof(function) <= sizeof(_function));
    std::memcpy(_function.data(), &function, sizeof(function));
  }
  Handler(const Ref<Object>& target, std::function<void(Parameters...)> closure)
      : target(target), _call(std::move(closure)) {}

  Subscriber target;

  void operator()(Parameters... parameters) const { _call(parameters...); }
  /// The same function of the same target; a closure equals none.
  bool operator==(const Handler& other) const {
    return target.Identity() == other.target.Identity() && _function == other._function && _function != Function{};
  }

 private:
  using Function = std::array<unsigned char, 2 * sizeof(void*)>;  // the bytes of a member pointer
  Function _function{};
  std::function<void(Parameters...)> _call;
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
    Append({target, function});
  }
  /// From now on the only handler.
  template <typename T, typename C>
  void Set(T* target, void (C::*function)(Parameters...)) {
    Clear();
    Add(target, function);
  }
  /// Takes the last equal one; an absent one is no error.
  template <typename T, typename C>
  void Remove(T* target, void (C::*function)(Parameters...)) {
    const auto last = std::find(_handlers.rbegin(), _handlers.rend(), Handler<Parameters...>(target, function));
    if (last != _handlers.rend()) _handlers.erase(std::next(last).base());
  }
  /// For as long as the target lives; RemoveAll takes it back.
  void Add(const Ref<Object>& target, std::function<void(Parameters...)> closure) {
    Append({target, std::move(closure)});
  }
  void RemoveAll(const Ref<Object>& target) {
    std::erase_if(_handlers, [&](const auto& h) { return h.target.Identity() == target.Identity(); });
  }
  void Clear() { _handlers.clear(); }
  /// Handlers whose target still lives.
  int Count() const {
    return std::count_if(_handlers.begin(), _handlers.end(), [](const auto& h) { return bool(h.target); });
  }

  void operator()(Parameters... parameters) {
    Purge();
    const std::vector<Handler<Parameters...>> handlers = _handlers;
    for (const auto& h : handlers)
      if (h.target && !h.target->IsDying()) Contain({h.target.Get(), "event handler"}, [&] { h(parameters...); });
  }

 private:
  void Append(Handler<Parameters...> handler) {
    if (_handlers.size() == _handlers.capacity()) Purge();  // an event that is never raised must not grow for ever
    _handlers.push_back(std::move(handler));
  }
  void Purge() {
    std::erase_if(_handlers, [](const auto& h) { return !h.target; });
  }

  std::vector<Handler<Parameters...>> _handlers;
};
