/*
 * Carries out a death once on each copy that learns of it, spreads the news, and brings the victim
 * back. Kill marks the copy dead, remembers who did it and, when online, passes the word on
 * through AnnounceDeath. Respawn undoes this: it fills health and armour, clears the dead flag and
 * removes charges that still stick to the body.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "inventory/pickup/LootController.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/explosives/StickyCharges.h"
#include "weapons/projectiles/OnChargeObj.h"

void Mortal::Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool, const std::string& weaponId,
                  const CallInfo&) {
  // Stands before the check for death, so that a second report of the same death gets here too.
  ForgetHits();
  // A killer's copy may show the death at once and then hear of it from the owner. The second
  // report ends here and is neither remembered nor announced again.
  if (isDead()) return;
  SetIsDead(true);
  SetHealth(0);
  SetArmor(0);
  // From now on MayKnowMoreThan says yes to anything the owner said less than 0.75 s after this
  // moment, since he may not have known of the death.
  _guessTime = Network::Time();
  RememberKill(iKillerId);

  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Offline every death but his own counts as the local player's, whatever the killer's id.
  const bool isByMe = me && me.Get() != this && (settings::offlineMode() || iKillerId == me->viewId());
  if (!settings::offlineMode()) AnnounceDeath(iKillerId, killerWeaponId, hitPoint, weaponId);
  if (isByMe && AimsController::instance) AimsController::instance->ShowAimDead();
}

void Mortal::RememberKill(int iKillerId) {
  constexpr float lastKilledKillerIderaseDelay = 10;
  lastKillerID = iKillerId;
  if (!isMine())
    CoroutineRunner::Invoke(lastKilledKillerIderaseDelay, [self = Ref<Mortal>(this)] {
      // The victim may be gone after ten seconds, so the reference is tested again when the timer
      // fires.
      if (self) self->lastKillerID = 0;
    });
  const Ref<PlayerBehavior> killer = FindPlayer(iKillerId);
  if (!killer) return;
  killer->lastKilledID = viewId();
  CoroutineRunner::Invoke(lastKilledKillerIderaseDelay, [killer] {
    if (killer) killer->lastKilledID = 0;
  });
}

/// The killer tells the owner, and the owner everybody else. What belongs to the scene says it in its state; of a
/// vehicle it is heard before those who sat in it die.
void Mortal::AnnounceDeath(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint,
                           const std::string& weaponId) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const Ref<NetView> view = netView();
  if (!view) return;
  if (!isMine()) {
    // Every copy may find out the same death; only the killer's own game reports it, so the owner
    // does not hear it from all of them.
    if (me && iKillerId == me->viewId())
      view->Call("Kill", view->Owner(), iKillerId, killerWeaponId, hitPoint, isCriticalDamage, weaponId);
  } else if (view->Creator() != 0 || IsVehicle()) {
    view->Call("Kill", To::Others, iKillerId, killerWeaponId, hitPoint, isCriticalDamage, weaponId);
    // Items are dropped by the local player's own character alone, not by a vehicle that he owns.
    if (me.Get() == this && LootController::instance) LootController::instance->ThorwAllItems();
  }
}

void Mortal::Respawn(Vector3 position) {
  killerInfo = {};
  if (!settings::offlineMode()) ToggleTeleportParam(1.5f);
  FullHealthAndArmor();
  SetIsDead(false);
  DestroyStuckCharges();
  // Let go of its parent before it is placed, or it would go on moving with it.
  object.SetParent(nullptr);
  object.SetPose(position, Quaternion::Identity);
}

void Mortal::DeactivateGrenade() {
  for (const auto& charge : object.FindAllBelow<OnChargeExplosionWidhDetonator>(Among::All)) charge->Deactivate();
}

void Mortal::DeactivateMine() {
  for (const auto& mine : object.FindAllBelow<OnChargeMine>(Among::All)) mine->Deactivate();
}

void Mortal::DestroyStuckCharges() {
  for (const Ref<OnChargeObj>& charge : object.FindAllBelow<OnChargeObj>(Among::All)) {
    // A charge without a view exists in this game alone and is destroyed here. One with a view is
    // left to its owner, who removes it over the network for everybody.
    if (!charge->netView()) Destroy(charge->object);
    else if (charge->isMine()) Network::Destroy(charge->object);
  }
}
