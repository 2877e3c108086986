#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Collider;
class Finger;

/// Something that a finger lifts, carries and drops. Derive from it to say what a drop does.
///
/// A carried item hangs above everything else with its collider off, so that the finger is over what lies beneath.
class DragDropItem : public Component {
 public:
  float holdDelay = 0;  // real seconds that a finger has to rest on it first

  // --- Kept by OnPress and Update, or by what a derived class does instead of them ---
  Ref<Finger> touch;            // that holds it
  double liftTime = 0;          // from then on it can be lifted, in Clock::RealTime
  bool isInteractable = false;  // it can be lifted now
  void Forget();
  bool IsCarried() const { return bool(_carrier); }

  void Update() override;
  void LateUpdate() override;
  void OnDisable() override;
  virtual void OnPress(bool isPressed);
  void OnDrag(Vector2 movement);

 protected:
  virtual void OnLift();
  /// In units of the item's parent.
  virtual void OnCarry(Vector2 way);
  /// Puts the item back where it was and has its grid laid out; call it first. `target` is what lies beneath the
  /// finger, or none.
  virtual void OnDropped(Ref<SceneObject> target);

 private:
  void PutBack();
  Vector3 HeldPoint(const Finger& finger) const;

  Ref<Finger> _carrier;
  Vector3 _held;  // where the finger has it, in the world
  Ref<SceneObject> _home;
  int _place = 0;
  Vector3 _position;
  Ref<Collider> _collider;
};
