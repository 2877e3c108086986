#pragma once

#include <functional>
#include <memory>
#include <utility>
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

/// What is called for one target: a member function, or a closure that ends with it. Only the event knows the
/// parameters, so that the lists of all events are of one type, which is compiled once.
class Handler {
 public:
  template <typename T, typename C, typename... Parameters>
  Handler(T* target, void (C::*function)(Parameters...)) : target(Ref<Object>(target)) {
    void (T::*own)(Parameters...) = function;
    _function = reinterpret_cast<Function>(static_cast<void (Object::*)(Parameters...)>(own));
  }
  template <typename... Parameters>
  Handler(const Ref<Object>& target, std::function<void(Parameters...)> closure)
      : target(target), _closure(std::make_shared<std::function<void(Parameters...)>>(std::move(closure))) {}

  Subscriber target;

  template <typename... Parameters>
  void Call(Parameters... parameters) const {
    if (_closure) (*static_cast<std::function<void(Parameters...)>*>(_closure.get()))(parameters...);
    else (target.Get()->*reinterpret_cast<void (Object::*)(Parameters...)>(_function))(parameters...);
  }
  /// The same function of the same target; a closure equals none.
  bool operator==(const Handler& other) const {
    return target.Identity() == other.target.Identity() && _function && _function == other._function;
  }

 private:
  using Function = void (Object::*)();
  Function _function = nullptr;  // its true type is known to Call
  std::shared_ptr<void> _closure;
};

/// The handlers of one event.
class HandlerList {
 public:
  void RemoveAll(const Ref<Object>& target);
  void Clear() { _handlers.clear(); }
  /// Handlers whose target still lives.
  int Count() const;

 protected:
  void Append(Handler handler);
  void RemoveLast(const Handler& handler);
  /// As they stand now, however the list changes while they are called.
  std::vector<Handler> Living();

 private:
  void Purge();
  std::vector<Handler> _handlers;
};

/// A list of handlers that are called in order of subscription.
///
///   GameEvents::roundEnd.Add(this, &Door::OnRoundEnd);
///   GameEvents::roundEnd();
///
/// A subscription ends with its target. A raise walks the handlers that stood there when it began; one that fails
/// stops neither the others nor the raiser.
template <typename... Parameters>
class Event : public HandlerList {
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
    RemoveLast({target, function});
  }
  /// For as long as the target lives; RemoveAll takes it back.
  void Add(const Ref<Object>& target, std::function<void(Parameters...)> closure) {
    Append({target, std::move(closure)});
  }

  void operator()(Parameters... parameters) {
    for (const Handler& h : Living())
      if (h.target && !h.target->IsDying())
        Contain({h.target.Get(), "event handler"}, [&] { h.Call<Parameters...>(parameters...); });
  }
};
