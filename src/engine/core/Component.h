#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class Collider;
class SceneObject;
struct Collision;
struct Value;

/// A piece of behaviour on a scene object. Derive from it, override what you need, DESCRIBE it in the .cpp.
///
/// A failure inside a callback is logged and ends that callback only. A disabled component still wakes and
/// gets messages, contacts and remote calls; its routines and delayed calls go on.
class Component : public Object {
 public:
  Component();

  /// Once in a life, the first time the object is active in its tree. All of a batch wake before any is enabled.
  virtual void Wake() {}
  virtual void OnEnable() {}
  /// Pairs with OnEnable, and comes before OnDestroy.
  virtual void OnDisable() {}
  /// Once, before the first step or frame of an enabled component.
  virtual void Start() {}
  /// Every 0.02 s of game time.
  virtual void PhysicsStep() {}
  virtual void Update() {}
  /// After routines, tweens and animation.
  virtual void LateUpdate() {}
  virtual void OnDestroy() {}
  /// The application goes to the background, or returns from it.
  virtual void OnPause([[maybe_unused]] bool isPaused) {}
  virtual void OnSceneLoaded([[maybe_unused]] const std::string& activeScene) {}

  virtual void OnTriggerEnter(Collider&) {}
  virtual void OnTriggerStay(Collider&) {}
  virtual void OnTriggerExit(Collider&) {}
  virtual void OnCollisionEnter(const Collision&) {}
  virtual void OnCollisionStay(const Collision&) {}
  virtual void OnCollisionExit(const Collision&) {}
  /// Some camera sees the renderer on this object, or none does any more.
  virtual void OnBecameVisible() {}
  virtual void OnBecameInvisible() {}

  /// The object that this component sits on.
  SceneObject& object;

  /// The component's own switch; see IsActive for what comes of it.
  bool IsEnabled() const { return _isEnabled; }
  void SetEnabled(bool isEnabled);
  /// Enabled, on an object that is active in its tree, and not dying.
  bool IsActive() const;
  /// Its place among the components of its object.
  int IndexOnObject() const;

  /// Runs the first segment at once and the rest frame by frame, until the object is switched off or destroyed.
  RoutineHandle StartRoutine(Routine routine);
  /// Of this component only, not of its neighbours.
  void StopAllRoutines();

  /// Calls an operation after some game time, next frame at the earliest, and then every `period` seconds if one is
  /// given.
  void CallLater(std::string_view operation, float delay, float period = 0);
  /// Drops every waiting call of that operation.
  void CancelCalls(std::string_view operation);
  void CancelAllCalls();
  bool IsCallWaiting(std::string_view operation) const;

 private:
  friend class Activation;
  friend class Callbacks;
  friend class DelayedCalls;
  friend class Destruction;
  friend class Routines;
  friend class TreeBuilder;
  friend class SceneObject;

  bool _isEnabled = true;
  bool _hasWoken = false;
  bool _isWaking = false;
  bool _wasEnabled = false;  // OnEnable came, OnDisable is still due
  bool _hasStarted = false;
  bool _isListed = false;     // among the per-frame callbacks
  bool _isCalled = false;     // and wants them now
  bool _hasRoutines = false;  // or had
  bool _hasCalls = false;
};
