/*
 * Flies the helicopter by physics on the game that owns it. Update turns keys, stick, device or
 * mouse into four tilt amounts; PhysicsStep then turns these and the engine force into pushes,
 * speed and spin of the rigid body. The engine force links the parts: until it passes a fixed
 * share of its maximum, the craft neither lifts nor steers. The steps run in a set order, since
 * the engine changes the force and the height is kept for the next step's climb.
 */
#include "vehicles/helicopters/HeliController.h"

#include <algorithm>
#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/UIJoystick.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "foundation/storage/settings.h"
#include "hud/windows/FlyWindow.h"
#include "vehicles/helicopters/HeliPropeller.h"
#include "vehicles/helicopters/HeliSounds.h"
#include "vehicles/helicopters/HelicopterBehavior.h"

DESCRIBE(HeliController, Component) {
  FIELD(helisound1);
  FIELD(helisound2);
  FIELD(MouseControl);
  FIELD(MaxHeight);
  FIELD(MaxSpeed);
  FIELD(MaxAngle);
  FIELD(MaxEngineForce);
  FIELD(Acceleration);
  FIELD(RotationSpeed);
  FIELD(TiltSpeed);
  FIELD(StabilizationForce);
}

namespace {

// Indexes into tilt, so the order has to be the one that HeliControls gives.
enum TiltTo { Right, Left, Ahead, Back };

constexpr float liftingShare = 0.3f;  // of the full force, before it leaves the ground

/// The controls are away while the player has something else on his screen. A test's match has none at all.
bool AreControlsShown() { return !FlyWindow::instance || FlyWindow::instance->object.IsActive(); }
bool MayFly() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return !me || me->MayMove();
}
bool MaySteer() { return AreControlsShown() && MayFly(); }
// Controls that are away read as released, so the engine goes to idle rather than keep its last
// command.
float KeysFor(const char* axis) { return MaySteer() ? Input::Axis(axis) : 0; }
Vector2 Stick() {
  if (!MaySteer()) return {};
  const Ref<UIJoystick> stick = FlyWindow::instance ? FlyWindow::instance->joystick : nullptr;
  return stick ? stick->position : Vector2{};
}

}  // namespace

void HeliController::Wake() {
  constexpr float ballast = -3;  // it hangs upright
  _heliPivot = object.Child("HeliPivot");
  _rigidbody = object.Find<RigidBody>();
  _rigidbody->SetCenterOfMass({0, ballast, 0});
  helicopterBehavior = object.Find<HelicopterBehavior>();
}

void HeliController::Start() {
  if (!settings::offlineMode() && object.name == "Helicopter_military") MaxHeight = 90;
}

bool HeliController::IsManned() const { return helicopterBehavior->haveDriver(); }

// --- What the pilot wants ---

void HeliController::Update() {
  if (!IsManned() || !helicopterBehavior->isMine()) return;
  // Otherwise the last tilt held would go on turning it; at zero, Turn brings it level.
  if (!MaySteer()) return tilt.fill(0);
  if (MouseControl) return TiltByMouse();
  constexpr float deadZone = 0.3f;
  const float device = Input::Acceleration().x, stick = Stick().y;
  const auto set = [&](TiltTo way, const char* key, const char* digit, float amount) {
    // There is no half tilt here: an amount of 0.31 counts as fully held, 0.3 as nothing.
    tilt[way] = Input::IsHeld(key) || Input::IsHeld(digit) || amount > deadZone ? 1.0f : 0.0f;
  };
  set(Right, "L", "Keypad 6", device);
  set(Left, "J", "Keypad 4", -device);
  set(Ahead, "I", "Keypad 8", stick);
  set(Back, "K", "Keypad 2", -stick);
}

void HeliController::TiltByMouse() {
  constexpr float jump = 2;
  // A movement of 0.5 to the right sets the right tilt to 0.5, and a still mouse clears both ways.
  // A leap of 2 or more is ignored, and the amounts before it stay.
  const auto read = [&](const char* axis, TiltTo more, TiltTo less) {
    const float way = Input::Axis(axis);
    if (way == 0) tilt[more] = tilt[less] = 0;
    else if (std::abs(way) < jump) tilt[way > 0 ? more : less] = std::abs(way);
  };
  read("Mouse X", Right, Left);
  read("Mouse Y", Ahead, Back);
}

// --- The flight ---

void HeliController::PhysicsStep() {
  if (!helicopterBehavior->isMine()) return;
  // Taken before the engine runs, so that the whole step works with one answer. With a maximum of
  // 1000, the force must be above 300.
  const bool canLift = CurEngineForce > MaxEngineForce * liftingShare;
  RunEngine(canLift);
  PlacePivot();
  if (canLift) {
    Turn();
    PushByTilt();
    Settle();
  }
  // Outside the condition above, so the ceiling also holds for a craft whose engine is failing.
  KeepLow();
  _lastHeight = object.Position().y;
}

void HeliController::RunEngine(bool canLift) {
  constexpr float decline = 0.15f;
  const float time = Clock::PhysicsStep;
  if (!IsManned() || helicopterBehavior->isDead()) {
    // Without a living craft and a driver, a full engine runs down to nothing in about 3.3
    // seconds.
    CurEngineForce -= time * MaxEngineForce * liftingShare;
  } else {
    const float pedal = KeysFor("Vertical");
    // Only a fully pressed axis climbs; at 0.5 it merely hovers. Sinking has no push of its own:
    // it leaves out the lift of Hover, and gravity does the rest. If both buttons are held,
    // climbing wins.
    const bool rises = pedal == 1 || (IsFlying && MaySteer()), sinks = IsFlyingDown && MaySteer();
    if (!rises && !sinks && canLift) Hover();
    if (pedal == 0 && !rises && canLift) {
      const float idle = MaxEngineForce * 0.9f, step = time * idle;
      // Moves towards idle by one step at most, without passing it. With a maximum of 1000 and a
      // time of 0.02, idle is 900 and the step 18: 1000 becomes 982, 880 becomes 898, and 890
      // becomes 900.
      CurEngineForce = std::clamp(idle, CurEngineForce - step, CurEngineForce + step);
    }
    if (rises) Climb(canLift);
    CurEngineForce -= time * decline;
  }
  // Keeps the share that GetEngineForceValue returns between 0 and 1.
  CurEngineForce = std::clamp(CurEngineForce, 0.0f, MaxEngineForce);
}

/// A little less than its weight: it sinks slowly. While no game hears its pilot it also stops where it is, rather than
/// go on into the sea, or far from where the others see it.
void HeliController::Hover() {
  constexpr float lift = 9.75f, braking = 20;
  // Slows by 20 metres per second each second, falling included: from 40 it stands still after
  // two.
  if (!MayFly()) _rigidbody->SetVelocity(MoveToward(_rigidbody->Velocity(), {}, braking * Clock::PhysicsStep));
  CurEngineForce += Clock::PhysicsStep * 0.6f;
  _rigidbody->Push(Vector3::Up * _rigidbody->mass * lift);
}

void HeliController::Climb(bool canLift) {
  constexpr float catching = 5000;  // for each metre that it has sunk since the last step
  // Grows even while it cannot lift yet, which is how a stopped engine gets going: it passes the
  // lifting share after about 0.4 seconds.
  CurEngineForce += Clock::PhysicsStep * MaxEngineForce * 0.8f;
  if (!canLift) return;
  // Having risen counts as 0, or the catching force would press it down. Sinking by 0.02 metres
  // adds 100 to the push.
  const float sunk = std::max(_lastHeight - object.Position().y, 0.0f);
  _rigidbody->Push(Vector3::Up * (sunk * catching + CurEngineForce * 0.8f));
}

void HeliController::PlacePivot() {
  // Without x and z only the turn about the vertical is left; the result no longer has length 1
  // and must be normalized to be a rotation.
  const Quaternion turn{0, object.Rotation().y, 0, _heliPivot->Rotation().w};
  _heliPivot->SetPose(object.Position(), turn.Normalized());
}

Vector3 HeliController::Lean() const {
  const Vector3 angles = object.LocalEulerAngles();
  // An angle of 350 becomes -10, so that its sign tells the side and its size the tilt.
  const auto aroundZero = [](float angle) { return angle > 180 ? angle - 360 : angle; };
  return {aroundZero(angles.x), 0, aroundZero(angles.z)};
}

/// All that turns it pulls at its spin at once, each by its own share.
void HeliController::Turn() {
  const Vector3 forward = object.Forward(), right = object.Right(), lean = Lean();
  Vector3 spin = _rigidbody->AngularVelocity();
  // Closes a part of the gap: with a time of 0.02 and strength 1, two percent. Each pull starts
  // from what the one before left, and the body gets the result once, at the end.
  const auto pull = [&](Vector3 wanted, float strength = 1) {
    spin = Lerp(spin, wanted, Clock::PhysicsStep * strength);
  };
  // Wants the present x and z, so only the turn about y changes.
  const auto yaw = [&](float share, float strength = 1) { pull({spin.x, RotationSpeed * share, spin.z}, strength); };

  if (IsManned()) {
    const float keys = KeysFor("Horizontal"), stick = Stick().x;
    // With no key held the wanted turn is 0, and the strength becomes that of the braking.
    yaw(keys, keys == 0 ? StabilizationForce : 1);
    // Between 0.01 and 0.1 the stick neither turns nor brakes.
    if (std::abs(stick) > 0.1f) yaw(stick);
    else if (std::abs(stick) < 0.01f) yaw(0, StabilizationForce);
  }

  const auto steer = [&](Vector3 axis, float angle, TiltTo more, TiltTo less) {
    // Within the limit both pulls run even when nothing is held; they then aim at zero and damp
    // the whole spin. Beyond it the controls have no say, and it is turned back harder the further
    // it leans.
    if (std::abs(angle) < MaxAngle) {
      pull(axis * TiltSpeed * tilt[more]);
      pull(-axis * TiltSpeed * tilt[less]);
    } else if (std::abs(angle) > MaxAngle) {
      pull(-axis * angle * TiltSpeed * StabilizationForce * 0.01f);
    }
    // Levels it gently: at a lean of 20 the wanted spin is 2 the other way.
    if (tilt[more] == 0 && tilt[less] == 0) pull(-axis * angle * 0.1f);
  };
  // The first way named is the one that makes the angle grow: left for z, ahead for x.
  steer(forward, lean.z, Left, Right);
  steer(right, lean.x, Ahead, Back);
  _rigidbody->SetAngularVelocity(spin);
}

void HeliController::PushByTilt() {
  const Vector3 velocity = _rigidbody->Velocity(), lean = Lean();
  if (velocity.Length() > MaxSpeed) _rigidbody->SetVelocity(velocity.Normalized() * MaxSpeed);
  // In its own axes: nose down by 10 at an acceleration of 100 pushes 1000 forward, and a bank to
  // the left pushes left.
  _rigidbody->PushLocal(Vector3{-lean.z, 0, lean.x} * _curAcceleration);
  const bool isOnItsSide = std::abs(std::abs(lean.z) - 90) < 10;
  // Between 80 and 100 degrees of bank it loses 10 a second while the next line gives back 2, so
  // the push fades instead of driving it sideways.
  if (isOnItsSide && _curAcceleration > 0) _curAcceleration -= 10 * Clock::PhysicsStep;
  if (_curAcceleration < Acceleration) _curAcceleration += 2 * Clock::PhysicsStep;
}

void HeliController::Settle() {
  constexpr float drag = 0.2f;
  // At 10 metres per second and a time of 0.02 this takes off 0.04. It waits until no tilt is
  // held, so as not to work against the pilot.
  if (tilt == decltype(tilt){}) _rigidbody->SetVelocity(_rigidbody->Velocity() * (1 - Clock::PhysicsStep * drag));
}

void HeliController::KeepLow() {
  const float excess = object.Position().y - MaxHeight;
  // A soft ceiling: 5 metres above it, the speed is drawn towards 5 downwards, and sideways
  // movement fades as well.
  if (excess > 0) _rigidbody->SetVelocity(Lerp(_rigidbody->Velocity(), -Vector3::Up * excess, Clock::PhysicsStep));
}

// --- Rotors ---

void HeliController::StartRotors() {
  for (const Ref<HeliSounds>& sound : {helisound1, helisound2}) sound->SetEnabled(true);
  for (const Ref<HeliPropeller>& rotor : object.FindAllBelow<HeliPropeller>(Among::All)) {
    // The search takes in rotors that are switched off, so each is switched on before it starts.
    rotor->object.SetActive(true);
    rotor->StartRotors();
  }
}

void HeliController::StopRotors() {
  for (const Ref<HeliSounds>& sound : {helisound1, helisound2}) sound->SetEnabled(false);
  // The next start begins from rest, and RotateAround does nothing from here on.
  CurEngineForce = 0;
  for (const Ref<HeliPropeller>& rotor : object.FindAllBelow<HeliPropeller>()) rotor->StopRotors();
}

void HeliController::RotateAround(float force) {
  if (CurEngineForce <= 0) return;
  const Vector3 spin = _rigidbody->AngularVelocity();
  // Only the turn about y is drawn along, a little with each call, so it has to be called in every
  // physics step. At half force, a value of 6 aims at -3.
  _rigidbody->SetAngularVelocity(Lerp(spin, {spin.x, -GetEngineForceValue() * force, spin.z}, Clock::PhysicsStep));
}

void HeliController::EngineSlowDown(float value) {
  // The value is the share lost per second: 0.5 takes a full engine to three quarters in half a
  // second, where it stops acting.
  if (CurEngineForce > MaxEngineForce * 0.75f) CurEngineForce -= Clock::PhysicsStep * MaxEngineForce * value;
}

// Needs a maximum above 0, which the field does not have by default.
float HeliController::GetEngineForceValue() const { return CurEngineForce / MaxEngineForce; }
