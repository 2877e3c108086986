/*
 * Splits looking from turning: the KeepLooking routine fetches a direction from the subclass at
 * intervals, and Update turns the object toward the last one frame by frame. Enable starts both
 * and Disable ends both.
 */
#include "npc/navigation/LoockAt.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "foundation/ZAVUtils.h"

DESCRIBE(LoockAt, Component) {
  FIELD(lerpParam);
  FIELD(getDirecionFrequency);
  FIELD(ignoreY);
}

DESCRIBE(LoockAtDirecion, LoockAt) {}

DESCRIBE(LoockAtTarget, LoockAt) { FIELD(target); }

void LoockAt::Enable() {
  if (!getDirecionCoroutine.IsRunning()) getDirecionCoroutine = StartRoutine(KeepLooking());
  isActive = true;
  SetEnabled(true);
}

void LoockAt::Disable() {
  getDirecionCoroutine.Stop();
  isActive = false;
  SetEnabled(false);
}

Routine LoockAt::KeepLooking() {
  for (;; co_await ZAVUtils::WaitForRealSeconds(getDirecionFrequency)) newForward = GetDirecion();
}

void LoockAt::Update() {
  if (!isActive || !CanTurn()) return;
  if (ignoreY) newForward.y = 0;
  // At 60 frames a second and a lerpParam of 2 this goes a thirtieth of the way each frame, so the
  // turn slows toward its end.
  object.SetForward(Lerp(object.Forward(), newForward, Clock::FrameTime() * lerpParam));
}

void LoockAtDirecion::Enable() {
  // Has to come before the routine starts, or its first look would measure from an old place.
  lastPosition = object.Position();
  LoockAt::Enable();
}

// Each call moves lastPosition on, so a call from elsewhere would cut short the stretch that the
// routine measures.
Vector3 LoockAtDirecion::GetDirecion() { return object.Position() - std::exchange(lastPosition, object.Position()); }

void LoockAtDirecion::SetDirection(Vector3 point) { object.SetForward(Scaled(point - object.Position(), {1, 0, 1})); }

Vector3 LoockAtTarget::GetDirecion() {
  return target ? (target->Position() - object.Position()).Normalized() : Vector3::Zero;
}
