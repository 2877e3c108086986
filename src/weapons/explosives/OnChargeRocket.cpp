/*
 * Drives a rocket by one push and then watches, in its owner's game, for a reason to explode: a
 * contact, its time or its distance. Each of them leads to BlowUp, whose `blow` flag lets one
 * blast through. Explosion then swells the collider, and OnTriggerEnter hurts those inside with
 * Damage.
 */
#include "weapons/explosives/OnChargeRocket.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(OnChargeRocket, ExplodingCharge) {
  FIELD(Damage);
  FIELD(immediateExplosionOnCollision);
  FIELD(stickyBomb);
  FIELD(distanceDeactivate);
  FIELD(explosionAfterDeactivate);
  FIELD(forceDown);
  FIELD(speedLerp);
}

// --- The flight ---

void OnChargeRocket::InitCharge(Vector3 startPoint, Vector3 endPoint, float shotDamage,
                                const std::vector<Ref<Collider>>& shooter, LayerMask layers,
                                const Ref<BaseWeapon>& weapon) {
  // A weapon tuned from 40 to 60 raises 10 to 15. Each call multiplies again, so a rocket is to be
  // set up once.
  if (weapon && weapon->damageSource > 0) Damage *= weapon->damage / weapon->damageSource;
  ExplodingCharge::InitCharge(startPoint, endPoint, shotDamage, shooter, layers, weapon);
}

Routine OnChargeRocket::UpdateCharge() {
  // Freed from its parent, or it would go on moving along with it.
  object.SetParent(nullptr);
  if (isMine() && rigid) rigid->Push(object.Forward() * speed, PushKind::Impulse);
  co_return;
}

void OnChargeRocket::Start() {
  ExplodingCharge::Start();
  startPosition = object.Position();
}

bool OnChargeRocket::IsSpent() const {
  return distanceDeactivate > 0 && Distance(object.Position(), startPosition) > distanceDeactivate;
}

void OnChargeRocket::Update() {
  if (!isMine()) return;
  detonateTimer += Clock::FrameTime();
  if (detonateTimer >= lifeTime || (explosionAfterDeactivate && IsSpent())) BlowUp();
}

/// By steps, so that it sinks alike at every rate of frames.
void OnChargeRocket::PhysicsStep() {
  ExplodingCharge::PhysicsStep();
  if (!isMine() || explosionAfterDeactivate || !rigid || !IsSpent()) return;
  // Each step closes a share of the gap: 0.02 s at speedLerp 1 adds 2% of what is missing, so the
  // pull sets in gently.
  currentForce = Lerp(currentForce, forceDown, Clock::FrameTime() * speedLerp);
  rigid->Push(currentForce);
}

void OnChargeRocket::OnCollisionEnter(const Collision& collision) {
  if (!isMine() || blow) return;
  // A sticky one does not explode here even if the other flags are set; its time still runs in
  // Update.
  if (stickyBomb) Freeze();
  else if (immediateExplosionOnCollision || (immidiateDestroyIfMortall && HurtIfInSight(*collision.collider, Damage)))
    BlowUp();
}

// --- The blast ---

void OnChargeRocket::BlowUp() {
  if (std::exchange(blow, true)) return;
  ShakeCamera();
  StartRoutine(Explosion());
}

Routine OnChargeRocket::Explosion() {
  LeaveZone();
  if (objCollider) {
    Swell(explosionRadius);
    co_await Seconds(0.01f);
    ExplosionForce();
  }
  Vanish();
}

void OnChargeRocket::OnTriggerEnter(Collider& other) {
  if (!isMine() || !objCollider || !objCollider->IsTrigger()) return;
  // Serves two phases: before the blast the first one hurt sets it off, and during it BlowUp has
  // no further effect.
  if ((blow || immidiateDestroyIfMortall) && HurtIfInSight(other, Damage)) BlowUp();
}

bool OnChargeRocket::Pushes(const RigidBody& body) const { return !body.object.Find<OnChargeObj>(); }
