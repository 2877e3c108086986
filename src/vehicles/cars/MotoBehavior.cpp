/*
 * Raises "Crush" with an amount of damage when the bike lies over, when a rider leaves it at speed
 * or in water, and when a collision hurts it at speed. MotoTilt works apart from that and only
 * leans the body, by smoothed steering and speed.
 */
#include "vehicles/cars/MotoBehavior.h"

#include "combatants/health/Humanoid.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/physics/vehicles/Wheel.h"
#include "foundation/Smoothing.h"

DESCRIBE(MotoBehavior, CarBehavior) {
  FIELD(minSpeedToCrush);
  FIELD(angleForCrush);
  FIELD(demageOnSpeedExit);
  FIELD(minDemagueForCrush);
}

DESCRIBE(MotoTilt, Component) { FIELD(maxTiltAngel); }

void MotoBehavior::Update() {
  CarBehavior::Update();
  // The difference to 0 is signed, so a z of 350 degrees is a tilt of 10, not of 350.
  if (isMine() && std::abs(DeltaAngle(0, object.LocalEulerAngles().z)) > angleForCrush)
    RiseEvent(this, "Crush", {demageOnSpeedExit});
}

bool MotoBehavior::ThrowsWhoLeaves(const Humanoid& player) const {
  return (GetCurrentSpeed() > minSpeedToCrush || inWater) && !player.isDead();
}

Ref<SceneObject> MotoBehavior::GetOut(Humanoid& player, bool withAnim) {
  // Who has left the room says nothing any more.
  if (player.IsDying() && ThrowsWhoLeaves(player)) RiseEvent(this, "Crush", {demageOnSpeedExit});
  CarBehavior::GetOut(player, withAnim);
  return object;
}

void MotoBehavior::DemageOnCollision(int resultDamage, int idKiller) {
  CarBehavior::DemageOnCollision(resultDamage, idKiller);
  // Both limits must be passed: a hard hit on a slow bike throws nobody.
  if (resultDamage > minDemagueForCrush && GetCurrentSpeed() > minSpeedToCrush)
    RiseEvent(this, "Crush", {resultDamage});
}

void MotoTilt::Start() { kitCar = object.FindAbove<CarController>(); }

void MotoTilt::Update() {
  constexpr float fullLeanSpeed = 120;
  if (!kitCar->IsEnabled()) return;
  steerAng1 = Lerp(steerAng1, kitCar->FrontRight().steerAngle, ShareInFrame(5));
  steerAng2 = Lerp(steerAng2, kitCar->steerLimit, ShareInFrame(5));
  // The smoothed limit starts at 0, which must not divide. At full lock and a speed of 60 the lean
  // is 45 * 0.5 = 22.5 degrees.
  const float currentSteer = steerAng2 > 0 ? std::clamp(steerAng1 / steerAng2, -1.0f, 1.0f) : 0;
  currentTiltAngel = maxTiltAngel * Clamp01(kitCar->speed / fullLeanSpeed) * currentSteer;
  object.SetLocalEulerAngles({0, 0, -currentTiltAngel});
}
