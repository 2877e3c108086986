#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

/// Glides its object to a place among its siblings, fast at first and ever slower, in real time. Scrolls the scroll
/// view that sits on the same object.
class SpringMover : public Component {
 public:
  float strength = 10;
  Event<> onArrived;

  /// The object gets a mover if it has none.
  static SpringMover& Move(SceneObject& object, Vector3 localPlace, float strength);
  /// A new place takes the old one's.
  void MoveTo(Vector3 localPlace);
  void Stop() { _isMoving = false; }
  bool IsMoving() const { return _isMoving; }

  void LateUpdate() override;

 private:
  Vector3 _place;
  bool _isMoving = false;
};
