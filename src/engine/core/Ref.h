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

/// A checked reference. It reads as none once its target is gone; following none throws.
/// As a key it keeps the identity of its target even then.
template <typename T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <typename U>
    requires PointsTo<U, T>
  Ref(U* target) : _target(target), _life(target ? target->_life : nullptr) {
    Hold();
  }
  template <typename U>
    requires PointsTo<U, T>
  Ref(U& target) : Ref(&target) {}
  /// To an interface of `holder`, or to another part of it.
  Ref(T* target, const Object* holder) : _target(target), _life(holder->_life) { Hold(); }
  template <typename U>
    requires PointsTo<U, T>
  Ref(const Ref<U>& other) : _target(other._target), _life(other._life) {
    Hold();
  }
  Ref(const Ref& other) : _target(other._target), _life(other._life) { Hold(); }
  Ref(Ref&& other) noexcept
      : _target(std::exchange(other._target, nullptr)), _life(std::exchange(other._life, nullptr)) {}
  ~Ref() { Release(); }
  Ref& operator=(Ref other) noexcept {
    std::swap(_target, other._target);
    std::swap(_life, other._life);
    return *this;
  }

  explicit operator bool() const { return _life && _life->object; }
  T* operator->() const { return &Target(); }
  T& operator*() const { return Target(); }
  /// The bare pointer, or none: for the length of a call, never to be kept.
  T* Get() const { return *this ? _target : nullptr; }

  template <typename U>
  bool operator==(const Ref<U>& other) const {
    return _life == other._life || (!*this && !other);
  }
  bool operator==(std::nullptr_t) const { return !*this; }

  /// Stays the same when the target dies.
  const void* Identity() const { return _life; }

  /// What a copied tree puts in the place of this reference: the target's counterpart, if it was copied too.
  void Redirect() {
    if (!*this || !_life->copy) return;
    const auto offset = reinterpret_cast<char*>(_target) - reinterpret_cast<char*>(_life->object);
    Object* copy = _life->copy;
    Release();
    _target = reinterpret_cast<T*>(reinterpret_cast<char*>(copy) + offset);
    _life = copy->_life;
    Hold();
  }

 private:
  template <typename U>
  friend class Ref;

  T& Target() const {
    if (!*this) [[unlikely]]
      ThrowFollowedNone(__PRETTY_FUNCTION__);
    return *_target;
  }
  void Hold() {
    if (_life) ++_life->references;
  }
  void Release() {
    if (_life && --_life->references == 0) delete _life;
  }

  T* _target = nullptr;
  Life* _life = nullptr;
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
