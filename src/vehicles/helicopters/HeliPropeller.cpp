/*
 * Spins one rotor of a helicopter and passes on what its trigger strikes to the HeliController
 * above it. Starting and stopping tween ManualSpeed between 0 and 1, and PhysicsStep mixes that
 * with the engine's pull to turn the blades. The trigger callbacks set _hit and _hitForce, which
 * the following physics steps turn into a spin of the helicopter and a slowed engine.
 */
#include "vehicles/helicopters/HeliPropeller.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/tweens/Tween.h"
#include "vehicles/helicopters/HeliController.h"

DESCRIBE(HeliPropeller, Component) {
  FIELD(RotorType);
  FIELD(HeliBlades).Required();
  FIELD(HitParticles);
  FIELD(BladesBlur);
}

namespace {

constexpr float startTime = 2;
constexpr float dangerous = 0.3f;  // the share of the engine's force from which on the blades strike

}  // namespace

void HeliPropeller::Wake() { heliController = object.FindAbove<HeliController>(); }

void HeliPropeller::StartRotors() {
  if (BladesBlur) BladesBlur->SetActive(true);
  RunTo(1, startTime);
}

void HeliPropeller::StopRotors() {
  if (BladesBlur) BladesBlur->SetActive(false);
  _hit = false;
  _hitForce = 0;
  ShowHit(false);
  // At ManualSpeed 0 there is nothing to run down, so the object goes off at once. Otherwise it
  // must stay active for the 10 seconds that the run takes.
  if (ManualSpeed == 0) return object.SetActive(false);
  RunTo(0, 5 * startTime).OnComplete(this, [this] { object.SetActive(false); });
}

Tween& HeliPropeller::RunTo(float speed, float seconds) {
  // Two runs would write ManualSpeed at once, and a run-down left alive would still switch the
  // object off after a new start.
  Tweens::Kill(_run);
  Tween& run = Tweens::Value(*this, &HeliPropeller::ManualSpeed, speed, seconds);
  _run = run;
  return run;
}

void HeliPropeller::PhysicsStep() {
  constexpr float fullTurn = 600;  // degrees a second
  if (ManualSpeed == 0) return;
  const float pull = heliController->GetEngineForceValue(), time = Clock::PhysicsStep;
  if (_hitForce > 0) {
    heliController->RotateAround(_hitForce);
    // Drains 6 a second, so a hit of 10 lasts about 1.7 seconds once OnTriggerStay no longer
    // renews it.
    _hitForce -= 6 * time;
  }
  if (_hit) heliController->EngineSlowDown(0.6f);
  const bool isMain = RotorType == RotorKind::MainRotor;
  // At ManualSpeed 1 the main rotor goes from 480 degrees a second without pull to 600 at a pull
  // of 1, the tail rotor from 420 to 900.
  const float speed = isMain ? ManualSpeed * 0.8f + pull * 0.2f : ManualSpeed * 0.7f + pull * 0.8f;
  HeliBlades->SetLocalRotation(HeliBlades->LocalRotation() *
                               Quaternion::AngleAxis(time * speed * fullTurn, isMain ? Vector3::Up : Vector3::Right));
  // The blur stays invisible up to a pull of 0.2 and reaches an alpha of 0.8 at a pull of 1.
  if (const Ref<MeshRenderer> blur = BladesBlur ? BladesBlur->Find<MeshRenderer>() : nullptr)
    blur->tint = Color{1, 1, 1, std::max(pull - 0.2f, 0.0f)};
}

// --- What it strikes ---

void HeliPropeller::OnTriggerEnter(Collider& other) {
  if (!other.IsTrigger() && heliController->GetEngineForceValue() > dangerous) heliController->HeliBladesHitting = true;
}

void HeliPropeller::OnTriggerExit(Collider& other) {
  if (other.IsTrigger()) return;
  heliController->HeliBladesHitting = _hit = false;
  ShowHit(false);
}

void HeliPropeller::OnTriggerStay(Collider& other) {
  constexpr float heaviest = 10, push = 100;
  if (other.IsTrigger()) return;
  const float pull = heliController->GetEngineForceValue();
  ShowHit(pull > dangerous);
  if (pull <= dangerous) return;
  _hit = true;
  const Ref<RigidBody> body = other.object.FindAbove<RigidBody>();
  if (!body) _hitForce = heaviest;
  else if (body->mass < heaviest) _hitForce = body->mass;
  if (body) body->Push((Vector3::Up - object.Right()) * pull * push);
}

void HeliPropeller::OnCollisionEnter(const Collision& collision) {
  if (HitParticles && !collision.contacts.empty()) HitParticles->SetPosition(collision.contacts[0].point);
}

void HeliPropeller::ShowHit(bool isHit) {
  const Ref<Particles> sparks = HitParticles ? HitParticles->Find<Particles>() : nullptr;
  // OnTriggerStay calls this repeatedly, so the particles are touched only when their state
  // changes.
  if (!sparks || sparks->IsEmitting() == isHit) return;
  if (isHit) sparks->Play();
  else sparks->Stop();
}
