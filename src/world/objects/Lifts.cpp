/*
 * Moves platforms and animations between two ends. lift chains tweens and stops its rider in their
 * steps. BaseAnimatedValue advances a percentage in each frame, hands it to ApplyPercent of the
 * derived class and streams it with its direction; the writing game decides on the automatic
 * turns, while the others run the same sum and correct themselves. AutomaticElevator turns the
 * percentage into a place and events, AnimationOnTrigger into a blend.
 */
#include "world/objects/Lifts.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/tweens/Tween.h"
#include "world/objects/Triggers.h"

DESCRIBE(lift, Component) {
  FIELD(downPoint);
  FIELD(topPoint);
  FIELD(speedMove);
  FIELD(timeDalay);
}

DESCRIBE(BaseAnimatedValue, Component) {
  FIELD(speed);
  FIELD(toOne);
  FIELD(autoLoop);
  FIELD(waitInState);
  OPERATION(ToOne);
  OPERATION(ToZero);
}

DESCRIBE(AutomaticElevator, BaseAnimatedValue) {
  FIELD(startPoint);
  FIELD(endPoint);
  FIELD(OnFirstPoint);
  FIELD(OnSecondPoint);
  FIELD(OnTheWay);
  FIELD(secondToSendOnTheWay);
  OPERATION(SendOnTheWay);
}

DESCRIBE(AnimationOnTrigger, BaseAnimatedValue) { FIELD(animator); }

// --- In each game by itself ---

void lift::Start() {
  object.SetLocalPosition(downPoint);
  Run(true);
}

void lift::Run(bool isUp) {
  // Only the height sets the time: 10 m at speed 5 take 2 seconds. topPoint has to be the higher
  // one, and speedMove above 0.
  const float timeMove = (topPoint.y - downPoint.y) / speedMove;
  Tweens::LocalPosition(object, isUp ? topPoint : downPoint, timeMove)
      .Delay(timeDalay)
      .OnStep(this, [this] { HoldRider(); })
      .OnComplete(this, [this, isUp] { Run(!isUp); });
}

/// Who dies or boards a vehicle has his collider switched off, of which no trigger is told.
void lift::Update() {
  if (_rider && !_rider->IsEnabled()) _rider = nullptr;
}

void lift::HoldRider() {
  if (!_rider) return;
  ThirdPersonController& motor = *PlayerBehavior::MyPlayer()->tController;
  motor.inAirVelocity = Vector3::Zero;
  motor.verticalSpeed = motor.moveSpeed = 0;
}

void lift::OnTriggerEnter(Collider& other) {
  if (IsOwnCharacter(other)) _rider = other;
}

void lift::OnTriggerExit(Collider& other) {
  if (IsOwnCharacter(other)) _rider = nullptr;
}

// --- Alike in all games ---

void BaseAnimatedValue::SetPercent(float percent) { _percent = Clamp01(percent); }

bool BaseAnimatedValue::isWriting() const {
  const Ref<NetView> view = object.Find<NetView>();
  return !view || view->IsMine();
}

void BaseAnimatedValue::Update() {
  ApplyPercent();
  float step = speed * Clock::FrameTime();
  if (!isWriting()) {
    step += step * static_cast<float>(Network::RoundTripTime()) / 1000;  // it heard of the start late
  } else if (autoLoop && IsAtAnEnd()) {
    if (akkum > waitInState) {
      akkum = 0;
      // The clamp in SetPercent leaves exactly 0 or 1 at the ends, so comparing floats for
      // equality holds here.
      if (_percent == 0) ToOne();
      else ToZero();
    } else {
      akkum += Clock::FrameTime();
    }
  }
  SetPercent(_percent + (toOne ? step : -step));
}

void BaseAnimatedValue::WriteState(StateWriter& state) { state.Write(_percent, toOne); }

void BaseAnimatedValue::ReadState(StateReader& state) {
  const float owners = state.Read<float>();
  toOne = state.Read<bool>();
  // Small differences stay, so that the value does not jerk: 0.5 against 0.6 runs on, 0.5 against
  // 0.8 jumps. The direction is taken over in either case.
  if (std::abs(owners - _percent) > 0.2f) SetPercent(owners);
}

void AutomaticElevator::ApplyPercent() {
  object.SetLocalPosition(Lerp(startPoint, endPoint, Percent()));
  // Passes only in the first frame at an end; a value that starts at 0 counts as such an arrival
  // too.
  if (std::exchange(_wasAtAnEnd, IsAtAnEnd()) || !IsAtAnEnd()) return;
  CallLater("SendOnTheWay", waitInState - secondToSendOnTheWay);
  (Percent() == 1 ? OnSecondPoint : OnFirstPoint).Run();
}

void AnimationOnTrigger::Start() {
  if (!animator) animator = object.Find<Animator>();
}

void AnimationOnTrigger::ApplyPercent() { animator->SetFloat("Blend", Percent()); }
