#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

/// Turns its object smoothly toward a direction, which it looks up some times a second.
class LoockAt : public Component {
 public:
  float lerpParam = 2;
  float getDirecionFrequency = 0.1f;  // seconds of real time between two looks
  bool ignoreY = true;

  bool isActive = false;

  virtual void Enable();
  void Disable();
  void Update() override;

 protected:
  /// Zero where there is none.
  virtual Vector3 GetDirecion() = 0;
  virtual bool CanTurn() const { return true; }

 private:
  Routine KeepLooking();

  RoutineHandle getDirecionCoroutine;
  Vector3 newForward;
};

/// To where it moves.
class LoockAtDirecion : public LoockAt {
 public:
  void Enable() override;
  /// Faces that point at once.
  void SetDirection(Vector3 point);

 private:
  Vector3 GetDirecion() override;

  Vector3 lastPosition;
};

class LoockAtTarget : public LoockAt {
 public:
  Ref<SceneObject> target;

 private:
  Vector3 GetDirecion() override;
  bool CanTurn() const override { return bool(target); }
};
