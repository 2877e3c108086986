/*
 * Turns a held trigger into shots, for the player's own weapon and for the replayed ones.
 * StartShoot and StopShoot only record the wish in lastStart and lastStop; LateUpdate acts on it
 * through Shoot, which fires pellets with FirePellet, FireAt and SimpleShoot. ShotDelay then
 * begins the interval that holds back the next shot. Weapons replayed online take another path:
 * OnlineShoot loops over the same lastStart and shows flashes and events without dealing damage or
 * using rounds.
 */
#include "combatants/animation/IKControl.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/CameraShakeController.h"
#include "engine/core/Clock.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/CustomiseSettings.h"
#include "hud/windows/CarWindow.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ItemWeapon.h"
#include "match/GameController.h"
#include "vehicles/cars/CarPointForShoot.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/aiming/OpticalAimerController.h"
#include "weapons/effects/Weapon3DAnimation.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

// --- The trigger ---

void BaseWeapon::StartShoot(Vector3 point) {
  lastDamagePoint = point;
  // With nothing to fire, NoAmmo is raised at most once per shot interval, since the interval
  // begun here makes isShoting hold back the next one. A forced weapon change blocks the automatic
  // pick of another weapon until a StartShoot finds rounds again.
  if (NoAmmo()) {
    if (!isShoting()) {
      RiseEvent(this, "NoAmmo");
      _inHand.interval.Begin(TimeBetweenShots());
    }
    StopShoot();
    if (!isChangeWeaponForce && InventoryController::instance) InventoryController::instance->PickNextWeaponWithAmmo();
    return;
  }
  isChangeWeaponForce = false;
  // Until StopShoot sets lastStop again, repeated calls only move lastDamagePoint.
  if (!lastStop) return;
  // lastStop stays true here, so the next call after the reload can start the fire.
  if (_isReloading) return RiseEvent(this, "StopShoot");
  lastStop = false;
  lastStart = true;
  RiseEvent(this, "StartShoot");
}

void BaseWeapon::StopShoot() {
  lastStart = false;
  lastStop = true;
  RiseEvent(this, "StopShoot");
}

/// The cameras are older than any weapon in a match: it fires at what the crosshair is on now.
void BaseWeapon::LateUpdate() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!_isMine || _isMobWeapon || (player && player->isDead())) return;
  UpdateAccuracy();
  UpdateStrength();
  UpdateSpeedShoot();
  UpdateAmmoCountForRecoil();
  ShowReloadButtons();

  // Returning before the trigger is looked at leaves lastStart as it is, so a trigger held through
  // the reload goes on firing afterwards.
  if (chargerAmmoNew() == 0 && !_itemGrenade) {
    _inHand.isInBurst = false;
    return Reload();
  }
  // The wish is copied before a single-shot weapon clears it, so one pull gives one shot.
  // AssistSingleFire has to run after this, because it may set lastStart again for the next frame.
  const bool isWanted = lastStart, isSingle = currentShootingType == ShootingType::Single;
  if (isSingle) lastStart = false;
  if (isWanted) Shoot(lastDamagePoint);
  else _inHand.isInBurst = false;
  if (isWanted && !isSingle) CatchUp();
  AssistSingleFire();
}

/// A long frame holds several shots of a quick gun.
void BaseWeapon::CatchUp() {
  // Comes on top of the shot LateUpdate has just fired, so a frame calls Shoot four times at most.
  // The loop ends as soon as canShoot refuses.
  constexpr int most = 3;
  for (int i = 0; i < most && chargerAmmoNew() > 0 && canShoot(); ++i) Shoot(lastDamagePoint);
}

void BaseWeapon::ShowReloadButtons() const {
  // No button when the reserve is empty or the magazine is already at its maximum.
  const bool isWanted =
      weaponTypeSpecific != WeaponTypeSpecific::Grenades && _ammoNew != 0 && chargerAmmoNew() != MaxChargerAmmo();
  if (WalkWindow::instance) WalkWindow::instance->ActivateButRecharge(isWanted);
  if (CarWindow::instance) CarWindow::instance->ActivateButRecharge(isWanted);
}

/// Where the game fires by itself, it also pulls the trigger again.
void BaseWeapon::AssistSingleFire() {
  if (currentShootingType != ShootingType::Single || !CustomiseSettings::AutoFire) return;
  _inHand.timeSinceLastShoot += Clock::FrameTime();
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); player && player->isShooting())
    lastStart = _inHand.timeSinceLastShoot > timeBetweeenShotsSingleAssistedFire;
}

// --- A shot ---

bool BaseWeapon::canShoot() const {
  return object.IsActiveSelf() && !isCooldownGrenade() && !_isReloading && !isShoting();
}

bool BaseWeapon::isCooldownGrenade() const {
  const Ref<InventoryController>& inventory = InventoryController::instance;
  return _itemGrenade && inventory && !inventory->grenadeCooldown.CanUseGrenade();
}

Ref<SceneObject> BaseWeapon::carPointForShoot() const {
  const Ref<CarPointForShoot> seat = myPlayer ? myPlayer->currentCarPointForShoot : nullptr;
  return seat ? Ref(seat->ShootTransform()) : nullptr;
}

// A seat in a car goes before the weapon's own muzzle, and the weapon itself stands in when it has
// none.
SceneObject& BaseWeapon::CurrentPointForShoot() const {
  if (const Ref<SceneObject> seat = carPointForShoot()) return *seat;
  return pointForShoot ? *pointForShoot : object;
}

Vector3 BaseWeapon::PointForShoot() const { return CurrentPointForShoot().Position(); }

// Returns the direction of the first pellet, or zero when nothing was fired. Melee gives no
// direction here either, as its hit comes later from WaitForAnimationBeforeHit.
Vector3 BaseWeapon::Shoot(Vector3 point) {
  if (!IsEnabled() && !_isMobWeapon) return Vector3::Zero;
  lastDamagePoint = point;
  if (!canShoot()) {
    cBulletInOneShoot = bulletInOneShoot;
    return Vector3::Zero;
  }
  if (myPlayer && myPlayer->tController && isMine())
    myPlayer->tController->SlowSpeed(_timeForSlow, WeaponCommandSettings::instance().playerSpeedInShootingMultiplyer);

  const Vector3 direction = FirePellet(point);
  // FirePellet counts cBulletInOneShoot down. With 8 pellets and useAmmoForMultiplerShoot off, the
  // first call leaves 7 and this loop fires those; only the last, which brings the counter to 0,
  // takes a round, so a magazine of 5 goes to 4.
  while (cBulletInOneShoot >= 1 && chargerAmmoNew() >= 1) {
    if (useAmmoForMultiplerShoot) AddSpread();
    FirePellet(point);
  }
  // The loop can end early on an empty magazine, so the counter is refilled here for the next
  // shot.
  cBulletInOneShoot = bulletInOneShoot;
  AddSpread();
  // Has to come before KickBack, which does nothing unless the interval is running.
  if (object.IsActive()) ShotDelay();
  if (chargerAmmoNew() == 0) Reload();
  KickBack();
  return direction;
}

Vector3 BaseWeapon::FirePellet(Vector3 point) {
  // From the second pellet of a burst on, each pellet costs a round only if a shot has just one
  // pellet. The first pellet still uses the flag as it was.
  if (_inHand.isInBurst && !_isMobWeapon) useAmmoForMultiplerShoot = bulletInOneShoot == 1;
  _inHand.isInBurst = true;

  Vector3 direction;
  // A strike already on its way is not started twice.
  if (weaponTypeSpecific != WeaponTypeSpecific::Melee) direction = FireAt(point);
  else if (!_strike.IsRunning()) _strike = StartRoutine(WaitForAnimationBeforeHit());

  // A weapon without rounds passes here too: SetChargerAmmoNew stores nothing for it but still
  // raises its events.
  if (--cBulletInOneShoot < 1 || useAmmoForMultiplerShoot) {
    SetChargerAmmoNew(chargerAmmoNew() - 1);
    ++countAmmoForRecoil;
  }
  return direction;
}

Routine BaseWeapon::WaitForAnimationBeforeHit() {
  // The blow lands halfway through the interval: at 0.8 seconds between strikes, after 0.4. The
  // player's aim is read only then, so it follows the crosshair during the swing, while a mob hits
  // the point it was given.
  co_await Seconds(TimeBetweenShots() / 2);
  if (GameController::instance) FireAt(_isMobWeapon ? lastDamagePoint : GameController::instance->aimHit);
}

Vector3 BaseWeapon::FireAt(Vector3 point) {
  float distance = 0;
  const Vector3 direction = GetDirectionWithAccuracytyFromPoint(PointForShoot(), point, spreadWeapon(), distance);
  SimpleShoot(PointForShoot(), direction, distance);
  return direction;
}

void BaseWeapon::SimpleShoot(Vector3 muzzle, Vector3 direction, float distance) {
  StartParticle();
  if (!_isMobWeapon && isMine()) {
    KickView();
    CalculetionDeltaShakeShoot();
  }
  const LayerMask layers = lastShootingLayerMask != Layers::None
                               ? lastShootingLayerMask
                               : WeaponCommandSettings::instance().layerMaskForMobShooting;
  // Stricter than isMine(): the weapon must also be the one its owner holds at this moment.
  const bool isInMyHand = myPlayer && myPlayer->isMine() && myPlayer->Weapon().Get() == this;
  const BaseCharge::Shot shot{DamageOfPellet(), _strength, maxDistance, muzzle,
                              direction,        layers,    distance,    isInMyHand};
  // The target is handed over before EndStrikeFromDash ends the dash.
  if (weaponTypeSpecific == WeaponTypeSpecific::Melee && myPlayer && myPlayer->isShootingFromCharge) {
    charge.ShootMeeleFromCharge(shot, myPlayer->weaponManager->targetForCharge);
    myPlayer->weaponManager->EndStrikeFromDash();
  } else charge.Shoot(shot);
}

float BaseWeapon::DamageOfPellet() const {
  const float left = UseDistanceBasedDamage(CalculetionDamage(listIntervalsEffectiveShoot, Damage()));
  const Ref<Product> product = _itemWeapon ? _itemWeapon->Prototype : nullptr;
  // The percent is used as a plain factor: 40 damage with 0.5 leaves 20.
  return product && product->IsBroken() ? left * product->brokenProprtisPercent : left;
}

// --- What is felt of it ---

void BaseWeapon::KickView() const {
  // The recoil goes to one camera only: the aiming camera while it is on, otherwise the current
  // one, unless the aid turns the view by force without auto aim.
  if (AIMCamera::IsOn()) return AIMCamera::instance->SetAngle(GetVectorRecoilAndScatterByType(typeShooting));
  const Ref<AutoAim> aid = CameraSettings::instance ? CameraSettings::instance->autoAim : nullptr;
  if (aid && aid->forcedRotation && !aid->autoAim) return;
  const Ref<BaseCamera> camera =
      CameraModeControl::instance ? CameraModeControl::instance->GetCurrentCamera() : nullptr;
  if (camera) camera->AddAngleForCamera(GetVectorRecoilAndScatterByType(typeShooting));
}

void BaseWeapon::CalculetionDeltaShakeShoot() const {
  const Ref<CameraShakeController>& shaker = CameraShakeController::instance;
  if (!shaker) return;
  if (_shakeSettingsItem.counterShake != 0 || _shakeSettingsItem.counterZoom != 0)
    shaker->SetSettingsShakeCamera(StateCameraShake::Shoot, _shakeSettingsItem);
  else shaker->SetSettingsShakeCamera(StateCameraShake::Shoot);
}

void BaseWeapon::KickBack() {
  constexpr float way = 0.07f, seconds = 0.07f;
  const bool isHeld = myPlayer && myPlayer->ikControl && myPlayer->ikControl->ikActive;
  // An unfinished kick is not started over, and none is shown in the optical sight. The weapon
  // moves 0.07 back in 0.07 seconds and returns in the same time, 0.14 in all.
  if (!isHeld || !isShoting() || _kickBack || inOpticalAIM) return;
  _kickBack = Tweens::LocalPosition(object, Axis::Z, -way, seconds).Ease(Ease::Linear).OnComplete(this, [this] {
    _kickBack = Tweens::LocalPosition(object, Axis::Z, 0, seconds).Ease(Ease::Linear);
  });
}

// --- Between two shots ---

void BaseWeapon::ShotDelay() {
  lastShootTime = Clock::GameTime();
  // Begun before the event, so that those who hear Shoot already find the weapon between two
  // shots.
  _inHand.interval.Begin(TimeBetweenShots());
  if (isMine() && (_opticalAnimation || Attachment(WeaponUpgradeType::sight))) StartRoutine(ShowShotInSight());
  RiseEvent(this, "Shoot");
}

Routine BaseWeapon::ShowShotInSight() {
  const auto show = [this](bool isShooting) {
    const Ref<OpticalAimerController>& scopes = OpticalAimerController::instance;
    if (const ItemWeaponUpgrade* sight = Attachment(WeaponUpgradeType::sight)) {
      if (scopes) isShooting ? scopes->StartShoot(sight->Id) : scopes->StopShoot(sight->Id);
    } else if (_opticalAnimation)
      _opticalAnimation->SetCurrentAnimations(isShooting ? WeaponTypeAnimation::Shoot : WeaponTypeAnimation::Stay);
  };
  show(true);
  co_await Seconds(TimeBetweenShots());
  // If another shot has begun meanwhile, its own routine ends the animation; in steady fire it
  // therefore does not flicker between shots.
  if (!isShoting()) show(false);
}

// --- The show of the other players' copies ---

void BaseWeapon::StartOnlineShoot(Vector3 point) {
  RiseEvent(this, "StartShoot");
  lastStart = true;
  _inHand.endPoint = point;
}

void BaseWeapon::StopOnlineShoot() {
  pool = false;
  SetStrength(minStrenght);
  RiseEvent(this, "StopShoot");
  lastStart = false;
}

void BaseWeapon::RestartReplay() {
  // The former loop has to stop first, or two of them would fire the same weapon.
  _replay.Stop();
  StopOnlineShoot();
  _replay = StartRoutine(OnlineShoot());
}

Routine BaseWeapon::OnlineShoot() {
  constexpr float onlineUpdateTime = 0.05f;
  // The wait stands in the loop header, so a continue below still passes through it and does not
  // spin within one frame.
  for (;; co_await NextFrame()) {
    // Kept between minStrenght and 1: with a growth of 2, a strength of 0.3 becomes 0.4, and 0.95
    // stops at 1.
    if (pool) SetStrength(std::max(minStrenght, std::min(_strength + strenghtGrowth * onlineUpdateTime, 1.0f)));
    if (!lastStart || isShoting() || _isReloading) continue;
    StartParticle();
    RiseEvent(this, "Shoot", {_inHand.endPoint});
    pool = false;
    // Drops below minStrenght on purpose of the next draw, whose first pass with pool set lifts it
    // back to at least that.
    SetStrength(0);
    ShotDelay();
  }
}
