#include "world/objects/ZipLine.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/tweens/Tween.h"
#include "match/GameController.h"
#include "world/objects/Triggers.h"

DESCRIBE(ZipLine, Component) {
  FIELD(endPoint);
  FIELD(durationInSeconds);
  FIELD(curve);
}

void ZipLine::Start() { object.Find<BoxCollider>()->SetTrigger(true); }

// A respawn kills the tweens of a character: he is let go then, too.
void ZipLine::OnTriggerEnter(Collider& other) {
  if (!IsOwnCharacter(other) || !endPoint || GameController::instance->useZipLine) return;
  _rider = PlayerBehavior::MyPlayer();
  _isUnderWay = false;
  Hold(true);
  Tweens::Position(_rider->object, object.Position(), 0.3f)
      .OnComplete(this, [this] { StartMoving(); })
      .OnKill(this, [this] {
        if (!_isUnderWay) RemoveFromZipLine();
      });
}

void ZipLine::StartMoving() {
  _isUnderWay = true;
  Tweens::Position(_rider->object, endPoint->Position(), durationInSeconds).Ease(curve).OnKill(this, [this] {
    RemoveFromZipLine();
  });
}

void ZipLine::RemoveFromZipLine() {
  if (!_rider) return;
  _rider->alreadyDontFly();
  _rider->tController->ResetFlyDown();
  Hold(false);
  _rider = nullptr;
}

void ZipLine::Update() {
  if (_isHolding && !_rider) GameController::instance->useZipLine = _isHolding = false;  // he went with his connection
}

void ZipLine::Hold(bool isHeld) {
  GameController::instance->useZipLine = _isHolding = isHeld;
  ThirdPersonController& motor = *_rider->tController;
  motor.gravity = isHeld ? 0 : 20;
  motor.moveSpeed = motor.verticalSpeed = 0;
  motor.inAirVelocity = Vector3::Zero;
  if (!motor.joyScript) return;
  motor.joyScript->object.SetActive(!isHeld);
  motor.joyScript->position = {};
}
