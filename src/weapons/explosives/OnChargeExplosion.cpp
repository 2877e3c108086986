/*
 * Flies a grenade or shell and ends it in a blast. AddForce gives it a velocity and ThrowGrenade
 * leads it along a path; both go through StartTimer, which finds the body and sets the time for
 * BlowUp. MoveGrenade shifts the object with StepToward until the path ends or a contact calls
 * LeavePath; from then on the physics moves it. Explosion swells the collider into a trigger, and
 * OnTriggerEnter deals the damage. IsSwollen reads that state and so keeps contacts and blast
 * apart.
 */
#include "weapons/explosives/OnChargeExplosion.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"

DESCRIBE(OnChargeExplosion, ExplodingCharge) {
  FIELD(distanceForEnableGravity);
  FIELD(strengthOfThrow);
  FIELD(immediatelyExplosionOnCollision);
  FIELD(immediatelyExplosionFlatSurface);
  FIELD(layerForEnableIcon);
  FIELD(distToEnableRebound);
  FIELD(_reboundSpeed);
  OPERATION(BlowUp);
}

// --- The launch ---

void OnChargeExplosion::StartTimer() {
  rigid = object.Find<RigidBody>();
  startPos = object.Position();
  CallLater("BlowUp", lifeTime);
}

void OnChargeExplosion::AddForce(Vector3 velocity) {
  StartTimer();
  rigid->SetVelocity(velocity * speed);
  Spin();
}

void OnChargeExplosion::ThrowGrenade(const std::vector<Vector3>& path, bool withRebound) {
  StartTimer();
  endPos = path.empty() ? Vector3::Forward : path.back();
  _needRebound = withRebound;
  rigid->SetKinematic(false);
  if (!_moveGrenade.IsRunning()) _moveGrenade = StartRoutine(MoveGrenade(path, withRebound));
}

void OnChargeExplosion::Spin() const {
  const auto turn = [] { return static_cast<float>(Random::Shared().Range(-1, 1)); };
  rigid->SetAngularVelocity({turn(), turn(), turn()});
}

void OnChargeExplosion::Start() {
  ExplodingCharge::Start();
  if (rigid) rigid->usesGravity = false;
}

// --- The flight ---

Routine OnChargeExplosion::UpdateCharge() {
  while (!rigid || Distance(object.Position(), startPos) <= distanceForEnableGravity) co_await NextFrame();
  // The loop above also waits for StartTimer to find the body. A distance above 0 cuts the speed
  // to a fifth, so 30 becomes 6 as the fall begins.
  rigid->usesGravity = true;
  if (distanceForEnableGravity > 0) rigid->SetVelocity(rigid->Velocity() * 0.2f);
}

// Takes the path by value, since the routine runs on for many frames after the caller's list may
// be gone. What a frame has left at a point goes to the next one: speed 10 and 0.05 s give 0.5, a
// point 0.3 away uses 0.3, and 0.2 remain.
Routine OnChargeExplosion::MoveGrenade(std::vector<Vector3> path, bool withRebound) {
  constexpr float near = 0.21f;
  float left = 0;  // of this frame's way: it goes on to the next point
  for (const Vector3 point : path)
    while (Distance(object.Position(), point) > near) {
      if (left <= 0) {
        co_await NextFrame();
        left = strengthOfThrow * Clock::FrameTime();
      }
      left -= StepToward(point, left);
    }
  co_await NextFrame();
  rigid->Push(currentDirection * strengthOfThrow);
  EnableGrenadePhysics(withRebound);
}

// Casts a ray over the step, so that a fast grenade does not jump through a thin wall. On a hit it
// is put 0.02 into the surface, where the physics can report the contact that OnCollisionEnter
// needs.
float OnChargeExplosion::StepToward(Vector3 point, float way) {
  constexpr float depth = 0.02f;
  if (_touches) return way;  // from in there a ray would not see it
  const Vector3 from = object.Position(), to = MoveToward(from, point, way);
  currentDirection = (point - from).Normalized();
  for (const RayHit& hit : Physics::CastRayThrough(from, currentDirection, Distance(from, to), surfaceLayers)) {
    if (hit.collider->IsTrigger() || (objCollider && objCollider->Ignores(*hit.collider))) continue;
    object.SetPosition(hit.point + currentDirection * depth);
    _touches = true;
    return way;
  }
  object.SetPosition(to);
  return std::min(way, Distance(from, point));
}

void OnChargeExplosion::PhysicsStep() {
  ExplodingCharge::PhysicsStep();
  // Until this is cleared StepToward stands still. If the contact did not end the path, the flight
  // goes on.
  _touches = false;
}

void OnChargeExplosion::LeavePath() {
  // With the default of 5, something hit 8 before the end throws it back even if no rebound was
  // asked for; 3 before the end it just drops.
  EnableGrenadePhysics(_needRebound || Distance(object.Position(), endPos) > distToEnableRebound);
}

void OnChargeExplosion::EnableGrenadePhysics(bool withRebound) {
  // A pushed grenade has no path and keeps its velocity here, and a second contact does not throw
  // a thrown one back again.
  if (!_moveGrenade.IsRunning()) return;
  _moveGrenade.Stop();
  rigid->SetKinematic(false);
  rigid->usesGravity = true;
  if (!withRebound) return rigid->Push(-Vector3::Up, PushKind::Impulse);
  rigid->SetVelocity(-currentDirection * strengthOfThrow * _reboundSpeed);
  Spin();
}

void OnChargeExplosion::EndFlight() {
  _moveGrenade.Stop();
  Freeze();
}

// --- What it touches ---

bool OnChargeExplosion::IsSwollen() const { return objCollider && objCollider->IsTrigger(); }

void OnChargeExplosion::OnCollisionEnter(const Collision& collision) {
  if (IsSwollen() || !isMine()) return;
  const Ref<Mortal> touched = collision.collider->object.FindAbove<Mortal>();
  if (touched && (Spares(touched) || (touched == PlayerBehavior::MyPlayer() && !_isComputers))) return;
  if (PlayerBehavior::IsTeammate(collision.collider->object.FindAbove<PlayerBehavior>())) return LeavePath();
  // Merely armed here: after a hit on a wall, Update keeps trying until there is ground below that
  // is flat enough.
  if (immediatelyExplosionFlatSurface) tryExplodeOnFlatSurface = true;
  if (!ExplodeOnContact(touched)) LeavePath();
}

bool OnChargeExplosion::ExplodeOnContact(const Ref<Mortal>& touched) {
  if (!immediatelyExplosionOnCollision && !(touched && immidiateDestroyIfMortall)) return false;
  Freeze();
  // Must come before BlowUp, which starts the Explosion routine; the other way round the blast
  // itself would be stopped.
  StopAllRoutines();
  BlowUp();
  return true;
}

void OnChargeExplosion::Update() {
  if (tryExplodeOnFlatSurface && LiesFlat()) {
    tryExplodeOnFlatSurface = false;
    StopAllRoutines();
    BlowUp();
  }
  if (!_grenadeIcon) WarnIfNear();
}

bool OnChargeExplosion::LiesFlat() const {
  constexpr float steepest = 60;
  const RayHit ground = Physics::CastRay(object.Position() + Vector3::Up * 0.25f, -Vector3::Up, 0.7f, surfaceLayers);
  return ground && Angle(ground.normal, Vector3::Up) < steepest;
}

void OnChargeExplosion::WarnIfNear() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || me->isDead() || !PointerController::instance) return;
  if (Distance(me->object.Position(), object.Position()) >= explosionRadius) return;
  if (!Physics::CastRay(object.Position(), -Vector3::Up, 0.25f, layerForEnableIcon)) return;
  _grenadeIcon = PointerController::instance->AddPointer(
      object, {.iconSpriteName = "Kill_Grenades", .arrowSpriteName = "IconMap_Location", .color = Color()}, true,
      explosionRadius, 46, 46);
  _grenadeIcon->object.SetActive(true);
}

// --- The blast ---

void OnChargeExplosion::BlowUp() {
  ShakeCamera();
  StartRoutine(Explosion());
}

Routine OnChargeExplosion::Explosion() {
  co_await Seconds(0.05f);
  LeaveZone();
  if (objCollider) {
    // The path stops first, or MoveGrenade could go on shifting the swollen trigger. The 0.1 s
    // then give the physics time to report those inside to OnTriggerEnter.
    EndFlight();
    Swell(explosionRadius);
    co_await Seconds(0.1f);
    ExplosionForce();
  }
  Vanish();
}

void OnChargeExplosion::OnTriggerEnter(Collider& other) {
  if (!IsSwollen() || !isMine()) return;
  LeavePath();
  HurtIfInSight(other, damage);
}
