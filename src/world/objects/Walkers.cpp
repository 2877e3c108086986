/*
 * Drives the animator parameter "SpeedStraight" from three sources: whether the object has moved,
 * the speed of a car, or a fixed number set on enabling.
 */
#include "world/objects/Walkers.h"

#include "engine/animation/AnimationMachine.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/vehicles/CarController.h"

DESCRIBE(DearMover, Component) {
  FIELD(speed);
  FIELD(dearMoversAnims);
}

DESCRIBE(SleighDeerContoller, Component) {
  FIELD(kitCar).Required();
  FIELD(deerAnimators);
}

DESCRIBE(AnimatorWalkEnabler, Component) {
  FIELD(overrideController);
  FIELD(speed);
}

void DearMover::Start() { prevPos = object.Position(); }

void DearMover::Update() {
  // A frame without time would divide by zero below; prevPos stays, so the way counts in the next
  // one.
  if (Clock::FrameTime() == 0) return;
  const float way = Distance(std::exchange(prevPos, object.Position()), object.Position());
  // Running begins above a tenth of the usual speed: with speed 1, 0.05 in a frame of 0.02 s gives
  // 2.5, which is running.
  const bool isMoving = way / speed / Clock::FrameTime() > 0.1f;
  if (isMoving == std::exchange(isRun, isMoving)) return;
  StopAllRoutines();  // else a late one runs on before a sleigh that stands
  for (const Ref<Animator>& deer : dearMoversAnims) StartRoutine(ChangeMoveState(deer, isRun));
}

Routine DearMover::ChangeMoveState(Ref<Animator> animator, bool isRunning) {
  // Each deer sets off after its own delay, so they do not run in step; they stop without one.
  if (isRunning) co_await Seconds(Random::Shared().Range(0.0f, 0.7f));
  animator->SetFloat("SpeedStraight", isRunning ? 1 : 0);
}

void SleighDeerContoller::Update() {
  for (const Ref<Animator>& deer : deerAnimators) deer->SetFloat("SpeedStraight", kitCar->speed);
}

void AnimatorWalkEnabler::Wake() {
  _animator = object.Find<Animator>();
  if (_animator && overrideController) _animator->animations = overrideController;
}

void AnimatorWalkEnabler::OnEnable() {
  if (_animator) _animator->SetFloat("SpeedStraight", speed);
}
