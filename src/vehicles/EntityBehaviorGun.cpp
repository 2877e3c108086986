/*
 * Fires the vehicle's gun while the trigger is held. A repeating call tries to shoot, iCanShoot
 * lets one try through, and vklShoot opens it again after timeBetweenShoot. The owner's copy
 * counts the rounds, finds the target by a ray and sends the point to the others, who only show
 * the shot.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Log.h"
#include "engine/network/TransformView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/sound/AudioSource.h"
#include "foundation/storage/VolumeController.h"
#include "hud/status/ReloadingUI.h"
#include "hud/windows/CarWindow.h"
#include "hud/windows/FlyWindow.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/firing/BaseWeapon.h"

void EntityBehavior::setCountBullets(int val) {
  _countBulletCar = val;
  UpdateAmo();
}

void EntityBehavior::startShoot() {
  cancelShoot();  // two fire buttons may be held
  // Tries come faster than the gun reloads: with 1 second between shots, one at 0.03 is followed
  // by the try at 1.23, as those at 0.33, 0.63 and 0.93 find iCanShoot false.
  CallLater("shootFromCar", 0.03f, 0.3f);
}

void EntityBehavior::cancelShoot() { CancelCalls("shootFromCar"); }

void EntityBehavior::shootFromCar() {
  if (!isMine() || !iCanShoot) return;
  if (isDead()) cancelShoot();
  else shootFromCarOnline();
}

void EntityBehavior::shootFromCarOnline() {
  if (!std::exchange(iCanShoot, false)) return;
  // Comes before the round is taken off, so a count of 1 means that this shot is the last, and the
  // ring shows no ammo.
  ShowReloading();
  CallLater("vklShoot", timeBetweenShoot);
  // An empty gun still goes through the reloading, so its tries keep the same pace.
  if (_countBulletCar <= 0) return;
  setCountBullets(_countBulletCar - 1);

  const RayHit target =
      Physics::CastRay(objForDirectionShoot->Position(), objForDirectionShoot->Forward(), Infinity, collisionLayer);
  if (!target) return;
  const Ref<BaseWeapon> weapon = vehicleWeapon();
  if (!weapon) return Log::Error("vehicleWeapon not found!");
  weapon->SetStrength(1);
  weapon->SetChargerAmmoNew(10);
  weapon->SetSpreadWeapon(weaponSpread);
  weapon->Shoot(target.point);
  RPC("ShowShot", To::Others, target.point);
}

void EntityBehavior::ShowShot(Vector3 point) { ShowShotOf(vehicleWeapon(), point); }

void EntityBehavior::ShowShotOf(const Ref<BaseWeapon>& weapon, Vector3 point) const {
  if (!weapon || !TransformView::IsSound(point)) return;
  weapon->StartParticle();
  weapon->RiseEvent(weapon, "Shoot", {point});
  weapon->charge.ShowCharge(weapon->PointForShoot(), point, collisionLayer);
}

void EntityBehavior::ShowReloading() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !CarWindow::instance) return;
  const Ref<ReloadingUI> ring = me->inHelic ? FlyWindow::instance->reloadingUI : CarWindow::instance->reloadingUI;
  if (!ring) return;
  if (_countBulletCar > 1) ring->ReloadAnimation(timeBetweenShoot);
  else ring->NoAmmo(timeBetweenShoot);
}

void EntityBehavior::vklShoot() {
  iCanShoot = true;
  if (particleShoot) particleShoot->SetActive(false);
}

Ref<BaseWeapon> EntityBehavior::vehicleWeapon() {
  // The optional tells "not looked for yet" from "looked for and none there", so the search and
  // Init happen once.
  if (!_vehicleWeapon) {
    const std::vector<Ref<BaseWeapon>> weapons = OwnParts<BaseWeapon>();
    _vehicleWeapon = weapons.empty() ? nullptr : weapons.front();
    if (*_vehicleWeapon) (*_vehicleWeapon)->Init(collisionLayer, vehicleColliders(), false);
  }
  return *_vehicleWeapon;
}

const std::vector<Ref<Collider>>& EntityBehavior::vehicleColliders() {
  // An empty result is not remembered: the next call searches again.
  if (_vehicleColliders.empty()) _vehicleColliders = OwnParts<Collider>();
  return _vehicleColliders;
}

void EntityBehavior::playShootSound() {
  if (!VolumeController::IsSoundEnable() || !shootAudioSource || !shootAudioSource->clip) return;
  shootAudioSource->SetEnabled(true);
  shootAudioSource->PlayOnce(shootAudioSource->clip);
}

void EntityBehavior::playSoundBonuse() {
  if (VolumeController::IsSoundEnable()) AudioSource::PlayFlat(soundBonuse);
}
