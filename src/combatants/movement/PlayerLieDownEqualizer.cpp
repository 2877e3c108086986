/*
 * Leans a lying body to the ground while switched on. TurnOnEqualizer starts and stops a single
 * coroutine, which each frame averages the ground normals under a front and a back point and eases
 * _objectToRotate towards that slope.
 */
#include "combatants/movement/PlayerLieDownEqualizer.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"
#include "foundation/runtime/CoroutineRunner.h"

DESCRIBE(PlayerLieDownEqualizer, Component) {
  FIELD(_objectToRotate).Required();
  FIELD(_layerForHit);
  FIELD(_frontPoint).Required();
  FIELD(_backPoint).Required();
  FIELD(rayLength);
}

void PlayerLieDownEqualizer::TurnOnEqualizer(bool value) {
  // A second call with true must not start another coroutine, whose predecessor could no longer be
  // stopped.
  if (value == _equalizePlayer.IsRunning()) return;
  if (value) {
    _equalizePlayer = CoroutineRunner::Instance().StartRoutine(EqualizePlayer());
    return;
  }
  _equalizePlayer.Stop();
  if (_objectToRotate) _objectToRotate->SetLocalRotation(Quaternion::Identity);
}

// CoroutineRunner runs the routine, not this component, so it has to be stopped before the members
// it uses are gone.
void PlayerLieDownEqualizer::OnDestroy() { TurnOnEqualizer(false); }

Routine PlayerLieDownEqualizer::EqualizePlayer() {
  const auto lookForGround = [this](const SceneObject& from, Vector3& normal) {
    const RayHit ground = Physics::CastRay(from.Position(), from.Forward(), rayLength, _layerForHit);
    // A miss keeps the last normal, so the tilt holds over a gap.
    if (ground) normal = ground.normal;
  };
  for (;; co_await NextFrame()) {
    lookForGround(*_frontPoint, _frontNormal);
    lookForGround(*_backPoint, _backNormal);
    // On level ground, right (1, 0, 0) crossed with up (0, 1, 0) gives (0, 0, 1), straight ahead.
    const Vector3 forward = Cross(object.Right(), (_frontNormal + _backNormal) / 2);
    const Quaternion slope = Quaternion::Look(forward);
    _objectToRotate->SetRotation(Lerp(_objectToRotate->Rotation(), slope, Clock::FrameTime() * 10));
  }
}
