/*
 * Translates the stick's position into gas, brake, steering and tank turn in BasicInput each
 * frame. The stick is looked up on enabling and kept in a static, through which the camera zone
 * also learns which way the player steers.
 */
#include "controls/sticks/JoystickCarControll.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/UIJoystick.h"
#include "engine/core/content/Describe.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/cars/BasicInput.h"

DESCRIBE(JoystickCarControll, Component) {
  FIELD(steerThreshold);
  FIELD(tankThreshold);
  FIELD(inputModificator);
}

thread_local Ref<UIJoystick> JoystickCarControll::joystick;

Vector3 JoystickCarControll::joysticPosition() {
  return joystick ? Vector3{joystick->position.x, joystick->position.y, 0} : Vector3::Zero;
}

void JoystickCarControll::OnEnable() { joystick = object.Find<UIJoystick>(); }

void JoystickCarControll::OnDisable() { BasicInput::Forward = BasicInput::Back = 0; }

void JoystickCarControll::Update() {
  if (!joystick) return;
  const auto [x, y] = joystick->position;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool isInTank = me && me->CurrentCar() && me->CurrentCar()->Type == CarType::Tank;
  const bool turnsOnTheSpot = isInTank && std::abs(x) > tankThreshold;
  // Squaring keeps steering gentle near the middle: with the defaults, x = 0.5 gives 0.25 - 0.01 =
  // 0.24. Below the threshold the difference is negative and clamps to zero; the sign of x is put
  // back afterwards.
  const float steering = Clamp01(inputModificator * (x * x - steerThreshold * steerThreshold));
  BasicInput::tankTurn = turnsOnTheSpot ? std::copysign(1.0f, x) : 0;
  if (!turnsOnTheSpot) BasicInput::LeftRight = std::copysign(steering, x);
  // Who turns it like a wheel goes a little below its middle, too.
  const float push = turnsOnTheSpot ? 0 : joystick->position.Length();
  // The brake needs a pull more than 30 degrees below the horizontal. At (0.8, -0.3) push is about
  // 0.85 and the limit about -0.43, so it is still gas.
  const bool isPulledDown = y < -push / 2;
  BasicInput::Forward = isPulledDown ? 0 : push;
  BasicInput::Back = isPulledDown ? push : 0;
}
