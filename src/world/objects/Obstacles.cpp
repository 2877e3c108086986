/*
 * Reacts to vehicles through physics callbacks. DestroyableObstacle compares the impact with two
 * speeds in its trigger, hides mesh and colliders and lets a shared runner time the pooled
 * particles. ObjectFalls is frozen, loosened by its trigger, knocked over by the solid contact and
 * hidden by a routine; its OnEnable needs the place that Wake has stored. SpringboardScript pushes
 * the body and then bounds its velocity.
 */
#include "world/objects/Obstacles.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/GameLayers.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/runtime/PoolManager.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(DestroyableObstacle, Component) {
  FIELD(smallParticleName);
  FIELD(smallParticleLifeTime);
  FIELD(largeParticleName);
  FIELD(largeParticleLifeTime);
  FIELD(hitSpeed);
  FIELD(destroySpeed);
  FIELD(meshRenderer);
}

DESCRIBE(ObjectFalls, Component) {
  FIELD(rigidbody).Required();
  FIELD(colliders);
  FIELD(meshRenderer).Required();
  FIELD(wires);
}

DESCRIBE(SpringboardScript, Component) {
  FIELD(forceJump);
  FIELD(vectorForward);
  FIELD(maxVelocity);
  FIELD(layerName);
}

// --- Barriers ---

namespace {

/// What it hits with, in km/h. One that stands against something gains no speed, however it pulls.
float ImpactOf(const EntityBehavior& vehicle) {
  constexpr float pull = 5;
  const auto* car = dynamic_cast<const CarBehavior*>(&vehicle);
  // A pulling car at a standstill counts as 5, so it breaks a barrier whose destroySpeed is 5 or
  // less.
  return std::max(vehicle.GetCurrentSpeed(), car && car->kitCarController->IsPulling() ? pull : 0);
}

}  // namespace

void DestroyableObstacle::OnEnable() {
  if (!meshRenderer) meshRenderer = object.FindBelow<MeshRenderer>();
  colliders = object.FindAllBelow<Collider>();
  TurnOnOff(true);
}

void DestroyableObstacle::TurnOnOff(bool isOn) {
  _stands = isOn;
  if (meshRenderer) meshRenderer->SetEnabled(isOn);
  for (const Ref<Collider>& collider : colliders) collider->SetEnabled(isOn);
}

void DestroyableObstacle::OnTriggerEnter(Collider& other) {
  const Ref<EntityBehavior> vehicle = other.object.FindAbove<EntityBehavior>();
  if (!vehicle) return;
  // With 50 and 80, an impact of 60 only splinters; 90 skips this and goes on to OnTriggerStay.
  if (const float impact = ImpactOf(*vehicle); impact >= hitSpeed && impact < destroySpeed)
    CoroutineRunner::Instance().StartRoutine(ShowParticle(smallParticleName, smallParticleLifeTime));
  OnTriggerStay(other);
}

/// Also one that has stood before it, or against it, and starts only now.
void DestroyableObstacle::OnTriggerStay(Collider& other) {
  const Ref<EntityBehavior> vehicle = other.object.FindAbove<EntityBehavior>();
  if (!_stands || !vehicle || ImpactOf(*vehicle) < destroySpeed) return;
  CoroutineRunner::Instance().StartRoutine(ShowParticle(largeParticleName, largeParticleLifeTime));
  // Clearing _stands keeps the vehicle's other colliders from setting off the large effect again.
  TurnOnOff(false);
}

/// It may be switched off meanwhile.
Routine DestroyableObstacle::ShowParticle(std::string poolName, float seconds) {
  // The name is needed again after the wait, hence the parameter by value: a reference might have
  // lost its string by then.
  const Ref<SceneObject> effect = CreateParticle(poolName);
  co_await Seconds(seconds);
  if (effect) PoolManager::instance->ReturnToPool(poolName, effect);
}

Ref<SceneObject> DestroyableObstacle::CreateParticle(const std::string& poolName) {
  const Ref<SceneObject> effect = PoolManager::instance->TakeFromPool(poolName, &object);
  if (!effect) return nullptr;
  effect->SetLocalRotation(Quaternion::Identity);
  effect->SetLocalPosition({0, 2, 0});
  effect->SetActive(true);
  return effect;
}

// --- Posts ---

void ObjectFalls::Wake() {
  startPos = object.LocalPosition();
  startRot = object.LocalRotation();
  rigidbody->mass = 50;
  for (const Ref<BoxCollider>& box : colliders)
    if (box->IsTrigger()) box->SetSize({2, 10, 2});
  object.SetLayer(GameLayers::Streetlight);
}

void ObjectFalls::OnEnable() {
  object.SetLocalPosition(startPos);
  object.SetLocalRotation(startRot);
  Show(true);
  ShowWires(true);
  isFalls = false;
}

bool ObjectFalls::IsKnockedBy(const Collider& other) const { return !isFalls && other.object.tag == "MyVehicle"; }

void ObjectFalls::OnTriggerEnter(Collider& other) {
  if (!IsKnockedBy(other)) return;
  // A kinematic body does not give way to a hit, so it is loosened on approach; without gravity it
  // stays up until then.
  rigidbody->SetKinematic(false);
  rigidbody->usesGravity = false;
}

void ObjectFalls::OnTriggerExit(Collider& other) {
  // Passed without a hit, it is frozen again. Once it falls, IsKnockedBy is false and leaving the
  // trigger does not stop it.
  if (IsKnockedBy(other)) rigidbody->SetKinematic(true);
}

void ObjectFalls::OnCollisionEnter(const Collision& collision) {
  if (!IsKnockedBy(*collision.collider)) return;
  rigidbody->usesGravity = true;
  rigidbody->Push(collision.impulse);
  // From here on further contacts are ignored, so one fall starts one Vanish.
  isFalls = true;
  ShowWires(false);
  StartRoutine(Vanish());
}

Routine ObjectFalls::Vanish() {
  co_await Seconds(5);
  Show(false);
}

void ObjectFalls::Show(bool isShown) {
  // Frozen in both cases: a shown post has to stand, and a hidden one without colliders would fall
  // on.
  rigidbody->SetKinematic(true);
  meshRenderer->SetEnabled(isShown);
  for (const Ref<BoxCollider>& box : colliders) box->SetEnabled(isShown);
}

void ObjectFalls::ShowWires(bool areShown) {
  for (const Ref<SceneObject>& wire : wires)
    if (wire) wire->SetActive(areShown);
}

// --- Springboards ---

void SpringboardScript::Start() { object.SetLayer(Layers::Number(layerName)); }

void SpringboardScript::OnTriggerEnter(Collider& other) {
  if (other.object.tag != "MyVehicle") return;
  // While the flag is set the first start position is kept, though the push below still happens.
  if (const Ref<CarBehavior> car = other.object.FindAbove<CarBehavior>(); car && !car->onSpringboardJump) {
    car->onSpringboardJump = true;
    car->springboardJumpStartPos = object.Position();
  }
  const Ref<RigidBody> body = other.object.FindAbove<RigidBody>();
  if (!body) return;
  body->Push(other.object.Forward() * vectorForward + Vector3::Up * forceJump, PushKind::Acceleration);
  const auto bounded = [&](float speed) { return std::clamp(speed, -maxVelocity, maxVelocity); };
  const Vector3 velocity = body->Velocity();
  // Bounded axis by axis, which can turn the direction: 30, 4, -40 becomes 25, 4, -25.
  body->SetVelocity({bounded(velocity.x), bounded(velocity.y), bounded(velocity.z)});
}
