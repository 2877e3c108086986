#include "vehicles/titans/TitanController.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/JoystickCarControll.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/physics/CharacterController.h"
#include "foundation/Smoothing.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanTargetDetector.h"

DESCRIBE(TitanController, Component) {
  FIELD(moveSpeed);
  FIELD(armRotateSpeed);
  FIELD(jumpSpeed);
  FIELD(directionLerp);
  FIELD(gravity);
  FIELD(topPartRotationSpeed);
  FIELD(bottomPartRotationSpeed);
  FIELD(angelEpsilon);
  FIELD(titanBehavior).Required();
  FIELD(characterController).Required();
}

void TitanController::Update() {
  if (!titanBehavior->isMine()) return;
  if (!PlayerBehavior::IsMyCurrentVehicle(titanBehavior)) return Settle();
  isGrounded = characterController->IsGrounded();
  currentDirection = WantedDirection();
  UseJetpack();
  currentDirection = Scaled(currentDirection, {moveSpeed, titanBehavior->jumpSpeed, moveSpeed});
  currentDirection.y -= gravity;
  TurnTop();
  TurnLegs();
  AimArms();
  Walk();
}

void TitanController::Settle() {
  characterController->Move({0, titanBehavior->isDead() ? -0.25f : -0.05f, 0});
  isGrounded = characterController->IsGrounded();
}

/// As the view points, with its pitch.
Vector3 TitanController::WantedDirection() const {
  const Vector3 stick = JoystickCarControll::joysticPosition();
  Vector3 way{Input::Axis("Horizontal"), 0, Input::Axis("Vertical")};
  if (stick.y != 0) way.x = stick.x;
  if (stick.x != 0) way.z = stick.y;
  return TPSCamera::instance->object.Rotation() * way;
}

void TitanController::UseJetpack() {
  float& fuel = titanBehavior->jetpackFuel;
  if (!usingJetpack || fuel <= 0) return;
  fuel -= titanBehavior->spendJetpackFuelWithTime * Clock::FrameTime();
  if (fuel > 1) currentDirection.y = jumpSpeed;
}

void TitanController::TurnTop() {
  SceneObject& top = *titanBehavior->topTitanPart;
  const Quaternion heading = Quaternion::Euler(0, TPSCamera::instance->object.EulerAngles().y, 0);
  top.SetRotation(Lerp(top.Rotation(), heading, ShareInFrame(topPartRotationSpeed)));
}

/// They turn before they walk. Compass readings are compared as they are: on its way through north it finishes the
/// turn.
void TitanController::TurnLegs() {
  constexpr float thereAlready = 1;
  currentRotation = 0;
  if (!isGrounded || (currentDirection.x == 0 && currentDirection.z == 0)) return;
  SceneObject& legs = *titanBehavior->bottomTitanPart;
  const Quaternion heading = Quaternion::Euler(0, Quaternion::Look(currentDirection).EulerAngles().y, 0);
  const auto wayLeft = [&] { return legs.EulerAngles().y - heading.EulerAngles().y; };
  currentRotation = wayLeft();
  const bool isThere = Angle(legs.Rotation(), heading) < thereAlready;
  legs.SetRotation(isThere ? heading : Lerp(legs.Rotation(), heading, ShareInFrame(bottomPartRotationSpeed)));
  if (std::abs(wayLeft()) > angelEpsilon) currentDirection.x = currentDirection.z = 0;
}

void TitanController::AimArms() {
  const Ref<SceneObject>&left = titanBehavior->leftArmTransform, &right = titanBehavior->rightArmTransform;
  if (!left || !right) return;
  const Quaternion aim = titanBehavior->TargetDetector().GetQuaternionXToTarget() * titanBehavior->initialArmsRotation;
  left->SetLocalRotation(TurnToward(left->LocalRotation(), aim, armRotateSpeed));
  right->SetLocalRotation(left->LocalRotation());
}

void TitanController::Walk() {
  const bool rises = currentDirection.y >= lerpedDirection.y;
  const float aside = ShareInFrame(directionLerp);
  lerpedDirection.x = Lerp(lerpedDirection.x, currentDirection.x, aside);
  lerpedDirection.z = Lerp(lerpedDirection.z, currentDirection.z, aside);
  lerpedDirection.y = Lerp(lerpedDirection.y, currentDirection.y, ShareInFrame(rises ? 100 : directionLerp / 3));
  characterController->Move(lerpedDirection * Clock::FrameTime());
}
