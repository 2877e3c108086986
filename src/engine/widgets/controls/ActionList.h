#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

/// An operation of an object, by its name.
struct NamedAction {
  Ref<Object> target;
  std::string operation;
};

/// What a button, a slider or a field runs: first what content names, then what code has added.
/// It runs over a copy, for an action may refill the list that it runs from. Lost targets are skipped, and an action
/// that fails stops no other. Copied objects take over what content put there, not what code added.
class ActionList {
 public:
  std::vector<NamedAction> authored;

  ActionList() = default;
  ActionList(const ActionList& other) : authored(other.authored) {}
  ActionList& operator=(const ActionList& other);

  /// For as long as the target lives.
  template <typename T, typename C>
  void Add(T* target, void (C::*function)()) {
    Add(Ref<Object>(target), [target, function] { (target->*function)(); });
  }
  void Add(const Ref<Object>& target, std::function<void()> callback);
  /// For as long as the list lives.
  void Add(std::function<void()> callback);
  /// Drops what content put there, too.
  void Clear();
  int Count() const { return static_cast<int>(authored.size() + _callbacks.size()); }
  void Run() const;

 private:
  struct Callback {
    std::optional<Ref<Object>> target;
    std::function<void()> run;
  };
  std::vector<Callback> _callbacks;
};
