/*
 * Small parts that answer the engine's calls: one reports that a dash has met an obstacle, one
 * loops a motor sound, one shows as many objects as there are rounds. The last takes its count
 * from the weapon's ammo event and passes it on to the other clients through the carrier.
 */
#include "weapons/effects/WeaponParts.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "engine/physics/Collider.h"
#include "engine/sound/AudioSource.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(DashCollider, Component) {}
DESCRIBE(Chainsaw, Component) { FIELD(chainsawOn).Required(); }
DESCRIBE(DisableObjectOnShoot, Component) { FIELD(obj); }

thread_local Event<> DashCollider::OnCollision;

void DashCollider::Start() {
  const Ref<PlayerBehavior> carrier = object.FindAbove<PlayerBehavior>();
  // OnCollision is shared by all these triggers, so those of other players must be off, or their
  // contacts would count as the local player's.
  if (!carrier || !carrier->isMine()) object.SetActive(false);
}

void DashCollider::OnTriggerStay(Collider& other) {
  if (!other.IsTrigger() && !other.object.FindAbove<PlayerBehavior>()) OnCollision();
}

void Chainsaw::OnEnable() {
  AudioSource& aSource = *object.Find<AudioSource>();
  aSource.clip = chainsawOn;
  aSource.isLooping = true;
  aSource.Play();
}

void DisableObjectOnShoot::Start() {
  BaseWeapon& weapon = *object.Find<BaseWeapon>();
  if (!weapon.isMine()) return;
  weapon.AddEventListener(*this, "ChangeChargerAmmo", &DisableObjectOnShoot::OnChangeChargerAmmo);
  ShowRounds();
  Room::playerEntered.Add(this, [this](NetPlayer&) { ShowRounds(); });  // he was not told yet
}

void DisableObjectOnShoot::ShowRounds() {
  const BaseWeapon& weapon = *object.Find<BaseWeapon>();
  // Without an item there is no magazine to count, and all the rounds are shown.
  if (object.IsActive()) SetAmmo(weapon.ItemWeapon() ? weapon.chargerAmmoNew() : static_cast<int>(obj.size()));
}

void DisableObjectOnShoot::OnChangeChargerAmmo(const Ref<Object>&, const ValueList& arguments) {
  SetAmmo(arguments.at(0).Or(0));
}

void DisableObjectOnShoot::SetAmmo(int count) {
  if (const Ref<PlayerBehavior>& carrier = object.Find<BaseWeapon>()->myPlayer)
    carrier->RPC("SetAmmo", To::Others, count);
  // With three objects and a count of 1 only obj[0] stays on; a count of 5 shows all three.
  for (int i = 0; i < std::ssize(obj); ++i)
    if (obj[i]) obj[i]->SetActive(i < count);
}
