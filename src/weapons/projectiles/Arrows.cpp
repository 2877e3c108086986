/*
 * Moves two kinds of arrow and settles what they hit. The first is pushed once, turns along its
 * velocity and counts up its depth; at its first collision it freezes and sinks into the wall, or
 * into the body part that a ray finds. The second checks for friends and heads, sends its damage
 * and vanishes, or stays in the wall without its flying parts. Hits are decided only on the
 * owner's device, and the arrow must hang on its part before the others are told, since the
 * message carries the parent's name and the local place.
 */
#include "weapons/projectiles/Arrows.h"

#include <algorithm>

#include "combatants/health/Mortal.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/Trail.h"
#include "engine/sound/AudioSource.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "weapons/projectiles/BaseCharge.h"

DESCRIBE(OnChargeArrow_v2, FlyingCharge) {
  FIELD(Damage);
  FIELD(minDepthOfPenetration);
  FIELD(maxDepthOfPenetration);
  FIELD(impulseStepPerFrame);
}

DESCRIBE(OnChargeArrow, OnChargeExplosionAdhesive) { FIELD(hideForWeakDevice); }

namespace {

/// All games hang it where it hangs here.
void AnnounceArrow(const FlyingCharge& arrow, const Mortal& victim) {
  const SceneObject& object = arrow.object;
  if (arrow.netView() && victim.netView())
    victim.netView()->Call("AttachArrow", To::All, object.Parent()->name, object.LocalPosition(),
                           object.LocalRotation(), arrow.viewId());
}

}  // namespace

// --- The one that stays in people ---

Routine OnChargeArrow_v2::UpdateCharge() {
  constexpr float longestFlight = 20;
  object.SetParent(nullptr);
  // On the other devices the arrow is only set free from its parent; the push and the time limit
  // are the owner's.
  if (!isMine()) co_return;
  rigid->Push(object.Forward() * speed, PushKind::Impulse);
  CallLater("Vanish", longestFlight);
}

void OnChargeArrow_v2::Update() {
  if (!flying || !isMine() || !rigid) return;
  object.SetForward(rigid->Velocity());
  // Counted in frames, not seconds: at 0.001 a frame the depth stays at the minimum of 0.1 for the
  // first 100 frames and reaches the maximum of 1 after 1000.
  currentImpulse += impulseStepPerFrame;
}

void OnChargeArrow_v2::OnCollisionEnter(const Collision& collision) {
  // Ownership is asked first, so `flying` is cleared only on the owner's device. Later collisions
  // end here.
  if (!isMine() || !std::exchange(flying, false)) return;
  Freeze();
  // The step may have made it glance off already.
  if (!collision.contacts.empty()) object.SetPosition(collision.contacts.front().point - object.Forward() * 0.05f);
  // The limit of the flight would otherwise take the arrow away before its `lifeTime` in the
  // target is over.
  CancelCalls("Vanish");
  CallLater("Vanish", lifeTime);
  if (const Ref<Mortal> victim = collision.collider->object.FindAbove<Mortal>()) Pierce(*victim);
  else Penetrate();
}

void OnChargeArrow_v2::Penetrate() {
  // Switched off first, so that moving the arrow inwards causes no further collision.
  objCollider->SetEnabled(false);
  object.Move(object.Forward() * std::clamp(currentImpulse, minDepthOfPenetration, maxDepthOfPenetration));
}

void OnChargeArrow_v2::Pierce(Mortal& victim) {
  constexpr float back = 1;  // at arm's length it starts within him
  const auto hits =
      Physics::CastRayThrough(object.Position() - object.Forward() * back, object.Forward(), 10, surfaceLayers);
  // Others on the line are passed over; only a part of the one who was touched counts.
  const auto first = std::ranges::find_if(
      hits, [&](const RayHit& hit) { return hit.collider->object.FindAbove<Mortal>().Get() == &victim; });
  if (first == hits.end()) return;
  const RayHit& hit = *first;
  SendDamage(victim, Damage, hit.point, false);
  object.SetParent(&NamedPart(hit.collider->object, victim.object));
  // The depth has to be final before the announcement, which sends the local position.
  Penetrate();
  AnnounceArrow(*this, victim);
}

// --- The one that only wounds ---

void OnChargeArrow::Wake() {
  OnChargeExplosionAdhesive::Wake();
  // The owner's own arrow stays visible even on a weak device.
  if (!hideForWeakDevice || isMine() || !Device::isWeakDevice()) return;
  if (const Ref<MeshRenderer> shaft = object.FindBelow<MeshRenderer>()) shaft->SetEnabled(false);
}

void OnChargeArrow::OnDisable() {
  if (settings::offlineMode()) Destroy(object);
}

void OnChargeArrow::OnCollisionEnter(const Collision& collision) {
  const Ref<Mortal> victim = collision.collider->object.FindAbove<Mortal>();
  // A friend does not use up the hit: `_hasHit` stays false, and the arrow can still wound the
  // next one. Arrows of the computer skip the test for friends.
  if (!isMine() || _hasHit || (victim && !_isComputers && BaseCharge::IsFriend(*victim))) return;
  _hasHit = true;
  if (victim) return Wound(*victim, *collision.collider);
  RemoveAllComponnents();
  CallLater("Vanish", lifeTime);
}

void OnChargeArrow::Wound(Mortal& victim, const Collider& touched) {
  // A player's capsule covers his head.
  const RayHit within = BaseCharge::CastShot(object.Position(), object.Forward(), 1, surfaceLayers);
  // The collider itself may be the head, or the head lies within 1 ahead of the arrow and belongs
  // to the same victim.
  const bool isHead = touched.object.tag == "ShootHead" || (within && within.collider->object.tag == "ShootHead" &&
                                                            within.collider->object.IsBelow(victim.object));
  if (isHead) {
    victim.ShowCriticalDamage();
    // A damage of 10 becomes 20 in Brawlfields and 17 elsewhere.
    damage *= GameController::IsPlaying(TypeGame::Brawlfields) ? 2 : 1.7f;
  }
  SendDamage(victim, damage, Nowhere, isHead);
  if (!settings::offlineMode()) {
    object.SetParent(&NamedPart(NearestPart(victim.object), victim.object));
    AnnounceArrow(*this, victim);
  }
  Vanish();
}

SceneObject& OnChargeArrow::NearestPart(SceneObject& whole) const {
  // Goes through the whole tree and compares the origins of the parts, not their surfaces. The
  // root is the answer when nothing below is strictly nearer.
  SceneObject* nearest = &whole;
  for (const Ref<SceneObject>& child : whole.Children()) {
    SceneObject& part = NearestPart(*child);
    if (Distance(part.Position(), object.Position()) < Distance(nearest->Position(), object.Position()))
      nearest = &part;
  }
  return *nearest;
}

void OnChargeArrow::RemoveAllComponnents() {
  // The flight is ended before the parts that it may use are destroyed.
  EndFlight();
  Destroy(objCollider);
  Destroy(object.Find<Trail>());
  Destroy(object.Find<AudioSource>());
}
