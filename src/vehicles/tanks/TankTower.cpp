/*
 * Turns a tank's turret and pitches its cannon. For the local driver, OnUpdate runs after the
 * camera: two pivots look at the camera's hit point, towerRot steps towards that heading, and
 * turret and cannon then take the result. For a tank that somebody else drives, Update eases both
 * parts towards newTowerRotation and newCannonRotation instead. The pivots share a parent with the
 * part they stand for, so their local angles can be compared directly.
 */
#include "vehicles/tanks/TankTower.h"

#include <algorithm>
#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/Smoothing.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(TankTower, Component) {
  FIELD(maxVertivalDownAngel);
  FIELD(maxVertivalUpAngel);
  FIELD(towerRotationSpeed);
  FIELD(cannon).Required();
}

namespace {

float SignOf(float value) { return value < 0 ? -1.0f : 1.0f; }

/// From 180 on as a negative angle.
float Unwound(float degrees) { return degrees > 180 ? degrees - 360 : degrees; }

}  // namespace

float TankTower::SignedAngle(Vector3 a, Vector3 b, Vector3 normal) {
  // With normal up and a pointing forward, the cross product points right, so b at 90 degrees to
  // the right gives -90.
  return -Angle(a, b) * SignOf(Dot(Cross(normal, a), b));
}

void TankTower::Start() {
  car = object.FindAbove<CarBehavior>();
  towerAimPivot = AddPivot("Tower_Aim_Pivot", object);
  cannonAimPivot = AddPivot("Cannon_Aim_Pivot", *cannon);
  towerRot = AddPivot("Tower_Rot", object);
  Reset();
}

SceneObject& TankTower::AddPivot(const char* name, SceneObject& original) {
  SceneObject& pivot = SceneObject::Create(name, original.Parent());
  pivot.SetPose(original.Position(), original.Rotation());
  return pivot;
}

void TankTower::Subscribe() {
  // Removing first keeps a second Subscribe from running OnUpdate twice in a frame.
  UnSubscribe();
  BaseCamera::AfterLateUpdate.Add(this, &TankTower::OnUpdate);
}

void TankTower::UnSubscribe() { BaseCamera::AfterLateUpdate.Remove(this, &TankTower::OnUpdate); }

void TankTower::Reset() {
  if (!towerRot) return;  // it has not started
  for (const Ref<SceneObject>& part : {Ref(object), cannon, towerRot, towerAimPivot, cannonAimPivot})
    part->SetLocalRotation(Quaternion::Identity);
  // Assigns only the TowerAim base, so the settings, the cannon and the pivots stay.
  static_cast<TowerAim&>(*this) = {};
  // The turret is now in line with the hull, so its forward serves for both and the next frame
  // sees no false hull turn.
  lastTankForward = lastTowerRotForward = object.Forward();
}

bool TankTower::IsDrivenHere() const {
  return car && car->haveDriver() && PlayerBehavior::IsMyCurrentVehicle(car.Get());
}

bool TankTower::IsDrivenElsewhere() const {
  return car && car->haveDriver() && PlayerBehavior::MyPlayer() && !PlayerBehavior::IsMyCurrentVehicle(car.Get());
}

void TankTower::Update() {
  constexpr float easing = 10;
  if (!IsDrivenElsewhere()) return;
  const auto ease = [](SceneObject& part, const Quaternion& wanted) {
    part.SetLocalRotation(Lerp(part.LocalRotation(), wanted, ShareInFrame(easing)));
  };
  ease(object, newTowerRotation);
  ease(*cannon, newCannonRotation);
}

// --- Aiming, once the view stands where it will be seen from ---

void TankTower::OnUpdate() {
  if (!IsDrivenHere() || !TPSCamera::instance || !towerRot) return;
  for (const Ref<SceneObject>& pivot : {towerAimPivot, cannonAimPivot})
    pivot->LookAt(TPSCamera::instance->cameraHitPoint);
  TurnTower();
  // While the view rests on something with this tag the cannon keeps its former pitch, which is
  // still applied below.
  if (TPSCamera::instance->cameraHitTag != "MyVehicle") PitchCannon();
  object.SetLocalRotation(towerRot->LocalRotation());
  cannon->SetLocalRotation(newCannonRotation);
}

void TankTower::TurnTower() {
  const SceneObject& hull = *towerRot->Parent();
  // The exchange yields the last forward and stores the new one. The angle is positive when the
  // hull has turned right.
  const float hullTurn = SignedAngle(hull.Forward(), std::exchange(lastTankForward, hull.Forward()), hull.Up());
  // At 2 degrees a second and a frame of 0.02 seconds the step is 0.04; a hull turn of 0.5 raises
  // it to 0.5, so the turret can keep up.
  const float step = std::max(towerRotationSpeed * Clock::FrameTime(), std::abs(hullTurn));
  const float yaw = towerRot->LocalEulerAngles().y, wanted = towerAimPivot->LocalEulerAngles().y;
  if (std::abs(yaw - wanted) > step) {
    // Positive when the turret points left of the aim. Yaw grows to the right, so adding it goes
    // the shorter way round.
    const float side = SignOf(SignedAngle(towerAimPivot->Forward(), towerRot->Forward(), towerRot->Up()));
    newTowerRotation = Quaternion::Euler(0, Unwound(yaw + side * step), 0);
    towerRot->SetLocalRotation(newTowerRotation);
  } else {
    towerRot->SetLocalEulerAngles({0, wanted, 0});
  }
  HoldAgainstHull(hullTurn);
  lastTowerRotForward = towerRot->Forward();
}

/// While the hull turns away from the aim, the turret keeps its heading.
void TankTower::HoldAgainstHull(float hullTurn) {
  constexpr float onTarget = 1.5f;
  const float time = Clock::FrameTime();
  tankAngelLerp = Lerp(tankAngelLerp, hullTurn, time * 5);
  const float side = SignOf(SignedAngle(towerAimPivot->Forward(), lastTowerRotForward, towerRot->Up()));
  // A hull turning right gives a positive angle, and a turret left of its aim a side of 1, so
  // unlike signs mean that the hull carries it away from the aim. The threshold, half of the
  // turret's own step, leaves out slight turns.
  const bool turnsAway = std::abs(tankAngelLerp) > towerRotationSpeed * time * 0.5f && SignOf(tankAngelLerp) != side;
  if (turnsAway && Angle(towerAimPivot->Forward(), towerRot->Forward()) > onTarget) {
    const Vector3 now = towerRot->EulerAngles();
    // Only the yaw is held in the world; pitch and roll still follow the hull.
    towerRot->SetEulerAngles({now.x, lastTowerRot.EulerAngles().y, now.z});
  } else {
    // Remembers the heading to hold, which therefore stays fixed for as long as the other branch
    // runs.
    lastTowerRot = towerRot->Rotation();
  }
}

void TankTower::PitchCannon() {
  const float step = towerRotationSpeed * Clock::FrameTime();
  const float pitch = newCannonRotation.EulerAngles().x, wanted = cannonAimPivot->LocalEulerAngles().x;
  if (std::abs(pitch - wanted) <= step) {
    newCannonRotation = Quaternion::Euler(wanted, 0, 0);
    return;
  }
  const float side = SignOf(SignedAngle(cannonAimPivot->Forward(), cannon->Forward(), cannon->Right()));
  // Pitch grows downwards, so by default the range is -30 to 10. An angle of 350 has to become -10
  // first, or the clamp would cut it to 10.
  const float next = std::clamp(Unwound(pitch + step * 0.5f * side), -maxVertivalUpAngel, maxVertivalDownAngel);
  newCannonRotation = Quaternion::Euler(next, 0, 0);
}
