/*
 * Keeps a weapon's rounds and refills its magazine. The magazine count lives in the carried item
 * or, for grenades, in _chargerAmmoNew, while _ammoNew holds the reserve. Reload decides whether a
 * refill may begin and starts ReloadDelay, which waits and then moves rounds through substructAmmo
 * into SetChargerAmmoNew. ReloadDelay and the online replay both switch _isReloading through
 * SetIsReloading, which also updates the ring and the hands.
 */
#include <algorithm>

#include "buffs/PlayerBuffManager.h"
#include "buffs/sources/BuffController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ItemConsumable.h"
#include "inventory/items/ItemWeapon.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/BulletCountSaver.h"

// --- Counts ---

bool BaseWeapon::HasRoundsInItem() const { return _itemWeapon && _itemWeapon->WeaponAmmoType != WeaponAmmoType::none; }

// The 1 for a weapon without rounds keeps it from looking empty, so LateUpdate does not send it
// into a reload.
int BaseWeapon::chargerAmmoNew() const {
  if (HasRoundsInItem()) return _itemWeapon->CurrAmmo();
  return _itemGrenade ? _chargerAmmoNew : 1;
}

void BaseWeapon::SetChargerAmmoNew(int rounds) {
  if (HasRoundsInItem()) _itemWeapon->SetCurrAmmo(rounds);
  if (_itemGrenade) _chargerAmmoNew = rounds;
  RiseEvent(this, "ChangeChargerAmmo", {rounds});
  RiseEvent(this, "ChangeAmmo", {rounds});
  TellIfEmpty();
}

// Raises no ChangeAmmo; UpdateAmmo does that.
void BaseWeapon::SetAmmoNew(int rounds) {
  _ammoNew = rounds;
  TellIfEmpty();
}

void BaseWeapon::UpdateAmmo() {
  RiseEvent(this, "ChangeAmmo", {_ammoNew});
  TellIfEmpty();
}

void BaseWeapon::TellIfEmpty() {
  if (NoAmmo()) RiseEvent(this, "NoAmmoOnStart");
}

// A factor of 0 or less counts as no factor. With 30 rounds, a factor of 1.5 and a constant of 5,
// the magazine holds 45 + 5 = 50.
int BaseWeapon::MaxChargerAmmo() const {
  const float factor = Attached(PropertiesType::maxChargerAmmoFactor);
  return (factor > 0 ? Rounded(maxChargerAmmo * factor) : maxChargerAmmo) +
         Rounded(Attached(PropertiesType::maxChargerAmmoConst));
}

int BaseWeapon::AllBullet() const { return BulletCountSaver::AllAmmo(name); }

int BaseWeapon::substructAmmo(int rounds) {
  // The request can be negative: a magazine of 45 with a maximum of 30 asks for -15, which becomes
  // 0 here.
  rounds = std::max(std::min(rounds, _ammoNew), 0);
  if (!PlayerInventory || rounds == 0) return rounds;
  if (_itemWeapon) {
    const WeaponAmmoType type = _itemWeapon->WeaponAmmoType;
    // What the inventory hands out replaces the request, and the reserve is read back from it
    // rather than counted down.
    rounds = PlayerInventory->TakeAmmo(type, rounds);
    _ammoNew = PlayerInventory->GetCountAmmo(type);
  } else if (_itemGrenade && !PlayerInventory->RemoveItem(StorageType::stored, _itemGrenade->WithCount(rounds))) {
    // If the grenades cannot be removed, the reserve drops to 0 and nothing reaches the magazine.
    SetAmmoNew(0);
    return 0;
  }
  return rounds;
}

// --- Reloading ---

float BaseWeapon::ReloadTime() const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const float byBuffs =
      player && player->buffManager ? player->buffManager->GetBuff(BuffType::ReloadSpeed, reloadTime) : 0;
  return WithAttachments(reloadTime, PropertiesType::reloadTimeFactor, PropertiesType::reloadTimeConst) + byBuffs;
}

void BaseWeapon::Reload() {
  // LateUpdate calls this on each frame with an empty magazine, so a reload under way has to be
  // refused here.
  if (!IsEnabled() || _ammoNew < 1 || _isReloading || _reloading.IsRunning()) return;
  if (BuffController::instance && BuffController::instance->isActiveBuff()) return;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player && player->tController && player->tController->playerState == PlayerState::Stun) return;

  RiseEvent(this, "StopShoot");
  RiseEvent(this, "OnlineReload");
  onReload(ReloadTime());
  _reloading = StartRoutine(ReloadDelay());
}

Routine BaseWeapon::ReloadDelay() {
  ApplyInverseKinematik(WeaponInverseKinematikType::none);
  RiseEvent(this, "Reload");
  SetIsReloading(true);
  co_await Seconds(ReloadTime());

  // SetIsReloading(false) reaches StopReload, which stops _reloading; the handle is emptied first
  // so that this routine does not stop itself before the refill.
  _reloading = {};  // it ends by itself
  SetIsReloading(false);
  // Rounds left in the magazine stay there: with 7 of 30 left, a reserve of 50 gives 23 and a
  // reserve of 10 gives 10, which makes 17.
  const int left = chargerAmmoNew();
  SetChargerAmmoNew(left + substructAmmo(MaxChargerAmmo() - left));
  countAmmoForRecoil = 0;
  RiseEvent(this, "EndReload");
}

void BaseWeapon::SetIsReloading(bool isReloading) {
  // Set before the ring is shown, because ShowReloadRing reads it.
  _isReloading = isReloading;
  if (_isMine) ShowReloadRing();
  if (!isReloading) StopReload();
}

void BaseWeapon::StopReload() {
  _reloading.Stop();
  // While he sprints the motor keeps his hands off it, and gives them back afterwards.
  ApplyInverseKinematik(ikType);
}

void BaseWeapon::ShowReloadRing() {
  // The former fill must end first, or two tweens would write the same sprite.
  Tweens::Kill(_reloadRing);
  const Ref<SceneObject> ring = GameTopWindow::instance ? GameTopWindow::instance->ReloadAnimation : nullptr;
  if (!ring) return;
  ring->SetActive(_isReloading && !_itemGrenade);
  const Ref<Sprite> fill = ring->Find<Sprite>();
  if (!_isReloading || !fill) return;
  fill->SetFillAmount(0);
  _reloadRing = Tweens::Value(*fill, &Sprite::FillAmount, &Sprite::SetFillAmount, 1, ReloadTime()).Ease(Ease::Linear);
}

void BaseWeapon::StartOnlineReload(float seconds) {
  RiseEvent(this, "StopShoot");
  lastStart = false;
  SetStrength(minStrenght);
  if (!_isReloading && object.IsActive()) StartRoutine(ReplayReload(seconds));
}

// Replays only the events, the flag and the hands; no rounds move, unlike in ReloadDelay.
Routine BaseWeapon::ReplayReload(float seconds) {
  co_await Seconds(0.1f);
  RiseEvent(this, "Reload");
  SetIsReloading(true);
  co_await Seconds(seconds);
  SetIsReloading(false);
  RiseEvent(this, "EndReload");
}
