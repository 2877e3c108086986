/*
 * Carries the local player in two tweens: a short pull to the line's start, then the ride to
 * endPoint. The trigger box and the button, which finds its line through inReach, both lead to
 * Take. Hold freezes his motor and hides his stick, and later undoes both; RemoveFromZipLine is
 * the way out, whether the ride ends, is cut short or loses its rider. The flag useZipLine in
 * GameController is shared by the lines and keeps a second one from offering itself or being
 * entered.
 */
#include "world/objects/ZipLine.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/tweens/Tween.h"
#include "hud/Showing.h"
#include "hud/windows/WalkWindow.h"
#include "match/GameController.h"
#include "world/objects/Triggers.h"

DESCRIBE(ZipLine, Component) {
  FIELD(endPoint);
  FIELD(durationInSeconds);
  FIELD(curve);
  FIELD(trolley);
}

DESCRIBE(ZipLineButton, Component) { OPERATION(OnClick); }

thread_local Ref<ZipLine> ZipLine::inReach;

void ZipLineButton::OnClick() {
  if (ZipLine::inReach) ZipLine::inReach->Take();
}

void ZipLine::Start() { object.Find<BoxCollider>()->SetTrigger(true); }

void ZipLine::Update() {
  constexpr float reach = 4;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool isOffered = Input::Way() == InputWay::Keys && endPoint && me && !me->isDead() && !me->CurrentCar() &&
                         !GameController::instance->useZipLine &&
                         Distance(me->object.Position(), object.Position()) < reach;
  // A line clears inReach only if it is the one stored there, so one out of reach does not wipe
  // out another's offer.
  if (isOffered == (inReach.Get() == this)) return;
  inReach = isOffered ? Ref<ZipLine>(this) : nullptr;
  if (WalkWindow::instance) SetShown(WalkWindow::instance->butZipLine, isOffered);
}

// A respawn kills the tweens of a character: he is let go then, too.
void ZipLine::OnTriggerEnter(Collider& other) {
  if (IsOwnCharacter(other) && endPoint && !GameController::instance->useZipLine) Take();
}

void ZipLine::Take() {
  _rider = PlayerBehavior::MyPlayer();
  _stick = _rider->tController->joyScript;
  _isUnderWay = false;
  Hold(true);
  Tweens::Position(_rider->object, object.Position(), 0.3f)
      .OnComplete(this, [this] { StartMoving(); })
      .OnKill(this, [this] {
        // When the pull is complete, StartMoving has already set _isUnderWay, so the end of this
        // tween frees him only if he never got to ride.
        if (!_isUnderWay) RemoveFromZipLine();
      });
}

void ZipLine::StartMoving() {
  _isUnderWay = true;
  // The trolley may still be returning from the last ride, and that tween would pull against
  // LateUpdate.
  if (trolley) Tweens::KillAllOf(*trolley);
  Tweens::Position(_rider->object, endPoint->Position(), durationInSeconds).Ease(curve).OnKill(this, [this] {
    RemoveFromZipLine();
  });
}

void ZipLine::RemoveFromZipLine() {
  // Several ways lead here, and the first to come does the work.
  if (!_isHolding) return;
  if (_rider) {
    _rider->alreadyDontFly();
    _rider->tController->ResetFlyDown();
  }
  Hold(false);
  if (trolley) Tweens::Position(*trolley, object.Position(), durationInSeconds).Delay(1);
}

void ZipLine::LateUpdate() {
  if (!_isHolding) return;
  if (!_rider) return RemoveFromZipLine();  // he went with his connection
  if (trolley && _isUnderWay) trolley->SetPosition(_rider->object.Position());
}

void ZipLine::Hold(bool isHeld) {
  GameController::instance->useZipLine = _isHolding = isHeld;
  // Looked at apart from the rider, so that the stick comes back even if he is gone.
  if (_stick) {
    _stick->object.SetActive(!isHeld);
    _stick->ResetParameters();
  }
  if (!_rider) return;
  ThirdPersonController& motor = *_rider->tController;
  // Without gravity the motor does not drag him off the tween's path; speeds are cleared on
  // release too, so he starts from rest.
  motor.gravity = isHeld ? 0 : ThirdPersonController::usualGravity;
  motor.moveSpeed = motor.verticalSpeed = 0;
  motor.inAirVelocity = Vector3::Zero;
}
