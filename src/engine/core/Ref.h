#pragma once

#include <concepts>
#include <cstddef>
#include <functional>
#include <utility>

#include "engine/core/Object.h"

[[noreturn]] void ThrowFollowedNone(const char* function);

/// std::convertible_to says the same, but costs the compiler several templates for each pair of classes.
template <typename From, typename To>
concept PointsTo = requires(From* from, void take(To*)) { take(from); };

/// What all references have in common: it is compiled once, not for each type.
class AnyRef {
 public:
  AnyRef() = default;
  AnyRef(const AnyRef& other) : AnyRef(other._life) {}
  AnyRef(AnyRef&& other) noexcept : _life(std::exchange(other._life, nullptr)) {}
  ~AnyRef() {
    if (_life && --_life->references == 0) delete _life;
  }
  AnyRef& operator=(AnyRef other) noexcept {
    std::swap(_life, other._life);
    return *this;
  }

  explicit operator bool() const { return _life && _life->object; }
  bool operator==(const AnyRef& other) const { return _life == other._life || (!*this && !other); }
  bool operator==(std::nullptr_t) const { return !*this; }

  /// Stays the same when the target dies.
  const void* Identity() const { return _life; }

 protected:
  explicit AnyRef(Life* life) : _life(life) {
    if (_life) ++_life->references;
  }

  Life* _life = nullptr;
};

/// A checked reference. It reads as none once its target is gone; following none throws.
/// As a key it keeps the identity of its target even then.
template <typename T>
class Ref : public AnyRef {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <typename U>
    requires PointsTo<U, T>
  Ref(U* target) : AnyRef(target ? target->_life : nullptr), _target(target) {}
  template <typename U>
    requires PointsTo<U, T>
  Ref(U& target) : Ref(&target) {}
  /// To an interface of `holder`, or to another part of it.
  Ref(T* target, const Object* holder) : AnyRef(holder->_life), _target(target) {}
  template <typename U>
    requires PointsTo<U, T>
  Ref(const Ref<U>& other) : AnyRef(other), _target(other._target) {}

  T* operator->() const { return &Target(); }
  T& operator*() const { return Target(); }
  /// The bare pointer, or none: for the length of a call, never to be kept.
  T* Get() const { return *this ? _target : nullptr; }

  /// What a copied tree puts in the place of this reference: the target's counterpart, if it was copied too.
  void Redirect() {
    if (!*this || !_life->copy) return;
    const auto offset = reinterpret_cast<char*>(_target) - reinterpret_cast<char*>(_life->object);
    Object* copy = _life->copy;
    *this = Ref(reinterpret_cast<T*>(reinterpret_cast<char*>(copy) + offset), copy);
  }

 private:
  template <typename U>
  friend class Ref;

  T& Target() const {
    if (!*this) [[unlikely]]
      ThrowFollowedNone(__PRETTY_FUNCTION__);
    return *_target;
  }

  T* _target = nullptr;
};

template <typename T>
Ref(T&) -> Ref<T>;
template <typename T>
Ref(T*) -> Ref<T>;
template <typename T>
Ref(const Ref<T>&) -> Ref<T>;

template <typename T>
struct std::hash<Ref<T>> {
  std::size_t operator()(const Ref<T>& ref) const { return std::hash<const void*>()(ref.Identity()); }
};
template <typename T>
struct std::equal_to<Ref<T>> {
  bool operator()(const Ref<T>& a, const Ref<T>& b) const { return a.Identity() == b.Identity(); }
};
