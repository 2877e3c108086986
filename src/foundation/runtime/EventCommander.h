#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/content/Value.h"

/// Base of components that raise events by name. A derived class declares its names in Init; others listen:
///
///   car.AddEventListener(*this, "OnExplode", &Garage::OnExplode);
///   void Garage::OnExplode(const Ref<Object>& sender, const ValueList& args);
///
/// Unlike an Event, a raise reaches listeners that are added while it runs, and drops those that fail.
class EventCommander : public Component {
 public:
  using GameEventDelegate = Handler;

  /// Overrides call this one first, and then InitEvents.
  virtual void Init();
  /// Overrides of these two call them.
  void Wake() override;
  void Start() override;

  /// Names that were declared before keep their listeners.
  void InitEvents(const std::vector<std::string>& names);

  /// The same function of the same receiver has one entry. A weak one is called once. An undeclared name gets none.
  template <typename T, typename C>
  void AddEventListener(T& receiver, std::string_view eventName,
                        void (C::*callback)(const Ref<Object>&, const ValueList&), bool isWeak = false) {
    Add(eventName, GameEventDelegate(&receiver, callback), isWeak);
  }
  /// Whether there was one. An undeclared name is an error here.
  template <typename T, typename C>
  bool RemoveEventListener(T& receiver, std::string_view eventName,
                           void (C::*callback)(const Ref<Object>&, const ValueList&)) {
    return Remove(eventName, GameEventDelegate(&receiver, callback));
  }
  bool RemoveEventListener(const Ref<Object>& receiver, std::string_view eventName);
  /// Under every name.
  template <typename T, typename C>
  void RemoveEventListener(T& receiver, void (C::*callback)(const Ref<Object>&, const ValueList&)) {
    RemoveEverywhere(GameEventDelegate(&receiver, callback));
  }
  void RemoveAllEventListeners(const Ref<Object>& receiver);
  void RemoveAllEventListeners(std::string_view eventName);
  void RemoveAllEventsListeners();

  /// Calls them at once, in order.
  void RiseEvent(const Ref<Object>& sender, std::string_view eventName, const ValueList& args = {});

 private:
  struct GameEvent {
    GameEventDelegate callback;
    bool isWeak;
  };
  using Listeners = std::vector<std::shared_ptr<GameEvent>>;

  void Add(std::string_view eventName, GameEventDelegate callback, bool isWeak);
  bool Remove(std::string_view eventName, const GameEventDelegate& callback);
  void RemoveEverywhere(const GameEventDelegate& callback);
  Listeners& ListenersOf(std::string_view eventName);

  std::map<std::string, Listeners, std::less<>> _existingEvents;  // empty until Init
};
