/*
 * The steps of a blast that the charges derived from this one share. Swell turns the collider into
 * a trigger, HurtIfInSight deals with one collider at a time and remembers in damaged whom it has
 * hurt, and ExplosionForce throws loose bodies about. Damage needs a free line of sight, while the
 * push goes by distance alone.
 */
#include "weapons/explosives/ExplodingCharge.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "foundation/GameLayers.h"
#include "match/GameController.h"

DESCRIBE(ExplodingCharge, FlyingCharge) {
  FIELD(explosionRadius);
  FIELD(explosionForce);
  FIELD(explosionUpForce);
  FIELD(maxCameraShakeDistance);
  FIELD(zoneEffectName);
  FIELD(isZombieGrenade);
  FIELD(immidiateDestroyIfMortall);
}

// --- What is felt of it ---

/// The other games learn of the blast only now, and each has a camera and dolls of its own.
SceneObject& ExplodingCharge::InstantiateEffect() {
  if (!isMine()) {
    ShakeCamera();
    ExplosionForce(GameLayers::BodyMask);
  }
  return FlyingCharge::InstantiateEffect();
}

void ExplodingCharge::ShakeCamera() const {
  if (CameraModeControl::instance) CameraModeControl::instance->ShakeCameraExplosion(object, maxCameraShakeDistance);
}

void ExplodingCharge::LeaveZone() const {
  // An empty name means that this charge leaves nothing on the ground.
  if (zoneEffectName.empty() || !GameController::instance) return;
  GameController::instance->SetZone(zoneEffectName, object.Position(), {_shooterView, _weaponId});
}

void ExplodingCharge::ExplosionForce(LayerMask layers) const {
  for (const Ref<Collider>& collider : Physics::OverlapSphere(object.Position(), explosionRadius, layers)) {
    const Ref<RigidBody> body = collider->object.Find<RigidBody>();
    if (!body || !Pushes(*body)) continue;
    const Vector3 way = body->object.Position() - object.Position();
    // The push fades evenly with distance: at a radius of 7, a body 3.5 away gets half of it. A
    // collider can touch the sphere while its body's origin lies outside, and the lower limit
    // keeps that from becoming a pull.
    const float share = std::max(0.0f, 1 - way.Length() / explosionRadius);
    // The sideways part loses its height, so lift comes from explosionUpForce alone.
    const Vector3 push = Scaled(way.Normalized(), {1, 0, 1}) * explosionForce + Vector3::Up * explosionUpForce;
    // Applied a step ahead of the body's origin, which makes it tumble as well as fly.
    body->PushAt(push * share, body->object.Position() + body->object.Forward(), PushKind::Impulse);
  }
}

// --- Whom it hurts ---

void ExplodingCharge::Swell(float radius) const {
  Freeze();
  objCollider->SetEnabled(false);  // so that whoever it touches already enters anew
  objCollider->SetTrigger(true);
  if (auto* sphere = dynamic_cast<SphereCollider*>(objCollider.Get())) sphere->SetRadius(radius);
  objCollider->SetEnabled(true);
  IgnoreShooter(false);
}

bool ExplodingCharge::Spares(const Ref<Mortal>& mortal) const {
  const auto* player = dynamic_cast<const PlayerBehavior*>(mortal.Get());
  return isZombieGrenade && player && player->isZombie;
}

bool ExplodingCharge::HurtIfInSight(const Collider& collider, float amount) {
  const Ref<Mortal> mortal = collider.object.FindAbove<Mortal>();
  // A mortal has many colliders, and damaged lets only one of them count. Whoever is out of sight
  // is not entered, so another of his colliders may still be tried.
  if (!mortal || Spares(mortal) || HasDamaged(mortal)) return false;
  const std::optional<Vector3> point = PointInSight(*mortal, collider);
  if (!point) return false;
  damaged.push_back(mortal);
  SendDamage(mortal, amount, *point, false);
  return true;
}

bool ExplodingCharge::Belongs(const Collider& part, const Mortal& mortal) {
  return &part.object == &mortal.object || part.object.IsBelow(mortal.object);
}

std::optional<Vector3> ExplodingCharge::PointInSight(const Mortal& mortal, const Collider& collider) const {
  constexpr float reach = 10;
  // Raised a little, so that the ground on which the charge lies does not block the view.
  const Vector3 eye = object.Position() + Vector3::Up * 0.5f;
  if (object.IsBelow(mortal.object)) return object.Position();  // a ray does not see what it starts in
  const auto lookAt = [&](Vector3 point) { return Physics::CastRay(eye, point - eye, reach, surfaceLayers); };
  const auto* player = dynamic_cast<const PlayerBehavior*>(&mortal);
  RayHit hit = lookAt(player ? player->headCollider->Position() : collider.WorldBounds().center);
  // The second look, at the body, is only for a ray to the head that met nothing. If a wall
  // stopped the first, he counts as covered.
  if (!hit && player) hit = lookAt(player->mainCollider->object.Position());
  if (!hit || !Belongs(*hit.collider, mortal)) return std::nullopt;
  return hit.point;
}
