/*
 * Moves a mech on its owner's side, frame by frame. With the local player aboard, Update builds
 * currentDirection from the input and view, lets the jetpack, speeds and gravity change it, and
 * turns the body; Walk then eases lerpedDirection toward it and moves the character controller.
 * The order matters, since each step changes the direction the next one reads. Without him it is
 * just pressed down to the ground.
 */
#include "vehicles/titans/TitanController.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/JoystickCarControll.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"
#include "engine/physics/CharacterController.h"
#include "foundation/Smoothing.h"
#include "hud/windows/CarWindow.h"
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
  // Update uses this and the character controller without checking for null.
  FIELD(titanBehavior).Required();
  FIELD(characterController).Required();
}

void TitanController::Update() {
  if (!titanBehavior->isMine()) return;
  if (!PlayerBehavior::IsMyCurrentVehicle(titanBehavior)) return Settle();
  // Tells how the last move ended, as this frame's move comes at the end in Walk.
  isGrounded = characterController->IsGrounded();
  currentDirection = WantedDirection();
  UseJetpack();
  currentDirection = Scaled(currentDirection, {moveSpeed, titanBehavior->jumpSpeed, moveSpeed});
  // Taken off after the scaling, so gravity is not multiplied. With thrust 10, a mech's jumpSpeed
  // of 3 and gravity 20, the climb is 10 * 3 - 20 = 10.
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

/// As the view points; only the vertical part depends on its pitch.
Vector3 TitanController::WantedDirection() const {
  if (CarWindow::instance && !CarWindow::instance->object.IsActive()) return {};  // a menu covers his controls
  if (!PlayerBehavior::MyPlayer()->MayMove()) return {};
  const Vector3 stick = JoystickCarControll::joysticPosition();
  Vector3 input{Input::Axis("Horizontal"), 0, Input::Axis("Vertical")};
  if (stick.y != 0) input.x = stick.x;
  if (stick.x != 0) input.z = stick.y;
  const Vector3 way = TPSCamera::instance->object.Rotation() * input;
  // Normalizing the level part keeps the pitch from slowing the walk. Looking 60 degrees down,
  // full forward input has a level part of 0.5, which becomes 1 again. The cap keeps two keys
  // together, length 1.41, from being faster than one.
  const Vector3 level = Vector3{way.x, 0, way.z}.Normalized() * std::min(input.Length(), 1.0f);
  return {level.x, way.y, level.z};
}

void TitanController::UseJetpack() {
  // A reference, so what is burnt here leaves the mech's own tank, which the fuel gauge shows.
  float& fuel = titanBehavior->jetpackFuel;
  if (!usingJetpack || fuel <= 0 || !PlayerBehavior::MyPlayer()->MayMove()) return;
  fuel -= titanBehavior->spendJetpackFuelWithTime * Clock::FrameTime();
  if (fuel > 1) currentDirection.y = jumpSpeed;
}

void TitanController::TurnTop() {
  SceneObject& top = *titanBehavior->topTitanPart;
  const Quaternion heading = Quaternion::Euler(0, TPSCamera::instance->object.EulerAngles().y, 0);
  top.SetRotation(Lerp(top.Rotation(), heading, ShareInFrame(topPartRotationSpeed)));
}

/// They turn before they walk.
void TitanController::TurnLegs() {
  currentRotation = 0;
  // In the air the legs keep their heading and the direction stays as it is, so the mech can drift
  // sideways without turning them first.
  if (!isGrounded || (currentDirection.x == 0 && currentDirection.z == 0)) return;
  SceneObject& legs = *titanBehavior->bottomTitanPart;
  const float heading = Quaternion::Look(currentDirection).EulerAngles().y;
  currentRotation = DeltaAngle(heading, legs.EulerAngles().y);
  legs.SetRotation(Lerp(legs.Rotation(), Quaternion::Euler(0, heading, 0), ShareInFrame(bottomPartRotationSpeed)));
  // Measured again after this frame's turn. With a limit of 15, legs still 40 degrees off hold the
  // mech in place, while at 15 it walks. The vertical part stays, so gravity still works.
  if (std::abs(DeltaAngle(heading, legs.EulerAngles().y)) > angelEpsilon) currentDirection.x = currentDirection.z = 0;
}

void TitanController::AimArms() {
  const Ref<SceneObject>&left = titanBehavior->leftArmTransform, &right = titanBehavior->rightArmTransform;
  if (!left || !right) return;
  const Quaternion aim = titanBehavior->TargetDetector().GetQuaternionXToTarget() * titanBehavior->initialArmsRotation;
  left->SetLocalRotation(TurnToward(left->LocalRotation(), aim, armRotateSpeed));
  // Copied rather than turned separately, so both arms stay parallel.
  right->SetLocalRotation(left->LocalRotation());
}

void TitanController::Walk() {
  // Must be read before the vertical part is changed below.
  const bool rises = currentDirection.y >= lerpedDirection.y;
  const float aside = ShareInFrame(directionLerp);
  lerpedDirection.x = Lerp(lerpedDirection.x, currentDirection.x, aside);
  lerpedDirection.z = Lerp(lerpedDirection.z, currentDirection.z, aside);
  // Upward changes take hold almost at once, while falling builds up at a third of the sideways
  // rate, about 1.7 for a directionLerp of 5.
  lerpedDirection.y = Lerp(lerpedDirection.y, currentDirection.y, ShareInFrame(rises ? 100 : directionLerp / 3));
  characterController->Move(lerpedDirection * Clock::FrameTime());
}
