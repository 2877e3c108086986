/*
 * Each move only stores a target, and every LateUpdate then covers a share of what is left, until
 * the rest is snapped and onArrived fires once.
 */
#include "engine/widgets/layout/SpringMover.h"

#include "engine/core/Clock.h"
#include "engine/widgets/layout/ScrollView.h"

DESCRIBE(SpringMover, Component) { FIELD(strength); }

SpringMover& SpringMover::Move(SceneObject& object, Vector3 localPlace, float strength) {
  const auto own = object.Find<SpringMover>();
  SpringMover& mover = own ? *own : object.Add<SpringMover>();
  mover.strength = strength;
  mover.SetEnabled(true);
  mover.MoveTo(localPlace);
  return mover;
}

void SpringMover::MoveTo(Vector3 localPlace) {
  _place = localPlace;
  _isMoving = true;
}

void SpringMover::LateUpdate() {
  if (!_isMoving) return;
  constexpr float near = 0.1f;
  const Vector3 way = _place - object.LocalPosition();
  const bool arrives = way.Length() < near;
  // The share fits the frame time: at strength 10, 0.1 s covers 63 percent of the way, as two
  // frames of 0.05 s would.
  const Vector3 step = arrives ? way : way * (1 - std::exp(-strength * Clock::RealFrameTime()));
  if (const auto view = object.Find<ScrollView>()) view->MoveBy(step);
  else object.SetLocalPosition(object.LocalPosition() + step);
  if (!arrives) return;
  // Cleared before the event, so that a handler may call MoveTo and start the next glide.
  _isMoving = false;
  onArrived();
}
