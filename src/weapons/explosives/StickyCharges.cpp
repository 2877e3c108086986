/*
 * Fixes charges to what they hit and repeats the attachment in the other games of a match. The
 * owner's contact ends the flight, StickTo chooses a carrier, and AttachToParent finds it
 * elsewhere by a view number, a part's name and a local pose. The detonator charge and the mine
 * enter the local player's lists in Start and leave them in OnDestroy. The mine uses its trigger
 * twice, first to sense somebody and then to hurt.
 */
#include "weapons/explosives/StickyCharges.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/TransformView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/projectiles/BaseCharge.h"

DESCRIBE(OnChargeExplosionAdhesive, OnChargeExplosion) { REMOTE(AttachToParent, From::Owner); }

DESCRIBE(OnChargeExplosionWidhDetonator, OnChargeExplosionAdhesive) {}

DESCRIBE(OnChargeMine, OnChargeExplosionAdhesive) { FIELD(responseRadius); }

// --- Sticking ---

namespace {

/// What is turned below it would be skewed.
bool IsStretched(const SceneObject& object) {
  // Measured against x alone: (2, 2, 2) passes, while (1, 1, 1.5) is off by 0.5 and counts as
  // stretched.
  const Vector3 scale = object.WorldScale();
  return Distance(scale, Vector3::One * scale.x) > 0.01f;
}

}  // namespace

void OnChargeExplosionAdhesive::OnCollisionEnter(const Collision& collision) {
  constexpr float gap = 0.03f;  // its rays begin outside of the surface
  if (!isMine() || rigid->IsKinematic()) return;
  EndFlight();
  objCollider->SetEnabled(false);
  HideTrail();
  if (!collision.contacts.empty()) {
    const ContactPoint& contact = collision.contacts.front();
    object.SetPose(contact.point + contact.normal * gap, Quaternion::Look(contact.normal));
  }
  StickTo(*collision.object);
}

void OnChargeExplosionAdhesive::StickTo(SceneObject& touched) {
  SceneObject* carrier = &touched;
  while (carrier && IsStretched(*carrier)) carrier = carrier->Parent();
  // With no evenly scaled carrier it simply stays in place. A carrier below the charge itself
  // would close a ring of parents.
  if (!carrier || carrier->IsBelow(object)) return;  // two that meet in the air: the other sticks to this one
  if (settings::offlineMode()) return object.SetParent(carrier);

  // The view's number is how the other games find the carrier; on things without one the charge
  // stays unparented.
  const Ref<NetView> view = carrier->FindAbove<NetView>();
  if (!view) return;
  // Has to come before the call, as the local pose sent there is measured from the new parent.
  object.SetParent(&NamedPart(*carrier, view->object));
  RPC("AttachToParent", To::AllKept, view->number, object.Parent()->name, object.LocalPosition(),
      object.LocalRotation());
}

void OnChargeExplosionAdhesive::AttachToParent(int setId, const std::string& parentName, Vector3 localPosition,
                                               const Quaternion& localRotation) {
  constexpr float farthest = 100;
  HideTrail();
  const Ref<NetView> view = NetView::Find(setId);
  // The distance is tested as "not less than", so that a length that is not a number is refused
  // too.
  if (!view || parentName.empty() || !(localPosition.Length() < farthest) || !TransformView::IsSound(localRotation))
    return;
  // A character's own object has another name in each game.
  const Ref<SceneObject> named = view->object.Descendant(parentName);
  SceneObject& parent = named ? *named : view->object;
  if (&parent == &object || parent.IsBelow(object)) return;

  object.SetParent(&parent);
  object.SetLocalPosition(localPosition);
  object.SetLocalRotation(localRotation);
  if (_lerpTransformNet) _lerpTransformNet->SetEnabled(false);
}

void OnChargeExplosionAdhesive::Deactivate() {
  // Set before the destruction, since OnDestroy reads it to decide about the blast.
  needBlow = false;
  if (isMine()) Network::Destroy(object);
  else Destroy(object);
}

void OnChargeExplosionAdhesive::OnDestroy() {
  // A charge that goes because its carrier does makes no blast either.
  const bool goesWithItsCarrier = object.Parent() && object.Parent()->IsDying();
  if (needBlow && !goesWithItsCarrier) OnChargeExplosion::OnDestroy();
}

// --- With a detonator ---

void OnChargeExplosionWidhDetonator::Start() {
  OnChargeExplosionAdhesive::Start();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer(); me && isMine()) me->AddDentonatorGrenadeToList(*this);
}

void OnChargeExplosionWidhDetonator::OnDestroy() {
  OnChargeExplosionAdhesive::OnDestroy();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->RemoveGrenadeFromList(*this);
}

// --- The mine ---

void OnChargeMine::Start() {
  OnChargeExplosionAdhesive::Start();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer(); me && isMine()) me->AddDetonatorMineToList(*this);
}

void OnChargeMine::OnDestroy() {
  OnChargeExplosionAdhesive::OnDestroy();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->RemoveExplosionMine(*this);
}

void OnChargeMine::OnCollisionEnter(const Collision& collision) {
  // Repeated here because the base returns without telling; otherwise each later contact would set
  // the trigger to responseRadius again, even in the middle of the blast.
  if (!isMine() || rigid->IsKinematic()) return;
  OnChargeExplosionAdhesive::OnCollisionEnter(collision);
  Swell(responseRadius);
}

void OnChargeMine::OnTriggerEnter(Collider& other) {
  if (!IsSwollen() || !isMine()) return;
  if (isExplosion) return OnChargeExplosion::OnTriggerEnter(other);
  const Ref<Mortal> mortal = other.object.FindAbove<Mortal>();
  if (mortal && IsSetOffBy(*mortal)) StartRoutine(Explosion());
}

bool OnChargeMine::IsSetOffBy(Mortal& mortal) const {
  if (BaseCharge::IsFriend(mortal)) return false;
  if (!settings::offlineMode()) return mortal.ownerViewId != -1;  // a vehicle that nobody drives
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Offline the local player and the car that he is riding do not set it off. Without a local
  // player, whoever is no friend does.
  return !me || (&mortal != me.Get() && !(me->IsRiding() && &mortal == GameController::instance->carScript.Get()));
}

Routine OnChargeMine::Explosion() {
  // Set before the trigger changes, so that those it now meets are hurt instead of starting
  // another Explosion.
  isExplosion = true;
  EndFlight();
  Swell(explosionRadius);
  co_await Seconds(0.1f);
  Vanish();
}
