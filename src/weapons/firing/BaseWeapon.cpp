/*
 * Sets a weapon up, ties it to its carrier and its inventory item, and answers what attachments
 * and stance add to its figures. Wake fills the working figures from the template, a product may
 * then overwrite them, and InitWeapon makes the weapon ready for the hand, so it has to run after
 * the product's figures are in. OnEnable and OnDisable frame the time it is out: the first starts
 * the replay on other players' copies or prepares the owner's, the second ends firing and
 * reloading. The attachment helpers near the end treat a missing container, slot or stance as no
 * change, so callers need no checks of their own.
 */
#include "weapons/firing/BaseWeapon.h"

#include <algorithm>

#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ItemConsumable.h"
#include "inventory/items/ItemWeapon.h"
#include "npc/mobs/MobWeapon.h"
#include "weapons/aiming/OpticalAIMShower.h"
#include "weapons/aiming/OpticalAimerController.h"
#include "weapons/aiming/OpticalWeapon3D.h"
#include "weapons/aiming/WeaponTargetDetector.h"
#include "weapons/effects/Weapon3DAnimation.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/WeaponPlayerStateSettings.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

// The template gives damageSource and timeBetweenShotsSource, not the working `damage` and
// `timeBetweenShots`. Wake copies them over, and a product may replace them later.
DESCRIBE(BaseWeapon, SynchronizedGameObject) {
  FIELD(name);
  FIELD(charge);
  FIELD(pointForShoot);
  FIELD(particleTransform);
  FIELD(forRightIK);
  FIELD(forLeftIK);
  FIELD(ikType);
  FIELD(_opticalAnimation);
  FIELD(damageSource);
  FIELD(minDistance);
  FIELD(useAmmoForMultiplerShoot);
  FIELD(activateButtonInAutoFire);
  FIELD(materialNameOverride);

  FIELD(weaponType);
  FIELD(weaponTypeSpecific);
  FIELD(mechanicType);
  FIELD(aimType);
  FIELD(bulletInOneShoot);
  FIELD(maxDistance);
  FIELD(impulseForce);
  FIELD(timeBetweenShotsSource);
  FIELD(maxChargerAmmo);
  FIELD(reloadTime);
  FIELD(minSpreadWeapon);
  FIELD(maxSpreadWeapon);
  FIELD(spreadGrowth);
  FIELD(spreadReduction);
  FIELD(minStrenght);
  FIELD(strenghtGrowth);
  FIELD(strenghtReduction);
  FIELD(minSpeedShootFactor);
  FIELD(recoilAndScatterPersent);
}

// --- Life ---

void BaseWeapon::Init() {
  SynchronizedGameObject::Init();
  InitEvents({"NoAmmo", "OnlineShoot", "OnlineReload", "NoAmmoOnStart", "Reload", "EndReload", "ChangeAmmo", "Shoot",
              "Hit", "Damage", "StopShoot", "StartShoot", "ReduceAmmo", "ChangeStrength", "ChangeSpread",
              "ChangeChargerAmmo"});
}

// A copy that never gets a product keeps firing with the figures set here, so each working figure
// needs its start value from the template.
void BaseWeapon::Wake() {
  SynchronizedGameObject::Wake();
  charge.Init(*this);
  // Each weapon draws its scatter from a sequence of its own, so one weapon's shots do not shift
  // another's.
  rnd.Seed(Random::Shared().Range(1, INT32_MAX));
  damage = damageSource;
  timeBetweenShots = timeBetweenShotsSource;
  currentShootDistance = maxDistance;
  cBulletInOneShoot = bulletInOneShoot;

  _weaponUpgradesContainer = object.FindBelow<WeaponUpgradeContainer>();
  if (_weaponUpgradesContainer) {
    _weaponUpgradesContainer->Weapon = this;
    // The list of renderers includes those of the attachments, so it is out of date as soon as one
    // is added or removed.
    for (auto* change : {&_weaponUpgradesContainer->onAddUpgrade, &_weaponUpgradesContainer->onRemoveUpgrade})
      change->Add(this, [this](const auto&) { ResetRenderers(); });
  }
  _opticalAimShower = object.Find<OpticalAIMShower>();
  // Only the owner looks through the scope; InitWeapon switches this animation off on the other
  // copies.
  if (_opticalAnimation && isMine()) _opticalAnimation->LoadTexture();
  AddMuzzleFlash();
}

void BaseWeapon::OnEnable() {
  TellIfEmpty();
  RiseEvent(this, "ChangeChargerAmmo", {chargerAmmoNew()});
  // The rounds are told in the lobby too, but nothing below happens there: no replay, no hands, no
  // sights.
  if (Scenes::Active() == "Lobby") return;

  _inHand.interval = {};
  typeShooting = TypeShooting::Normal;
  // Another player's copy only replays the trigger. The hands, the item and the sights below are
  // the owner's business.
  if (!isMine()) return RestartReplay();
  ApplyInverseKinematik(ikType);
  RefreshItemWeapon();
  if (const ItemWeaponUpgrade* sight = Attachment(WeaponUpgradeType::sight);
      sight && OpticalAimerController::instance) {
    // Two aims are loaded, one under the weapon's own name and one under the Id of the mounted
    // sight.
    OpticalAimerController::instance->LoadAim(name);
    OpticalAimerController::instance->LoadAim(sight->Id);
  }
}

void BaseWeapon::OnDisable() {
  isChangeWeaponForce = false;
  if (myPlayer && isMine() && myPlayer->weaponManager) myPlayer->weaponManager->EndStrikeFromDash();
  StopAllRoutines();
  StopShoot();
  StopOnlineShoot();
  SetIsReloading(false);
  // Dropping the whole struct also forgets lastPos. When the weapon comes out again,
  // UpdateAccuracy then finds no earlier place and does not take the way walked meanwhile for one
  // frame's movement.
  _inHand = {};
  inOpticalAIM = false;
}

void BaseWeapon::RemoveWeapon() {
  // The movements let go of the weapon's events before the listeners are cleared and the object is
  // destroyed.
  if (const Ref<WeaponAnimatorWrapper> movements = weaponAnimatorWrapper()) movements->Unsubscribe();
  RemoveAllEventsListeners();
  Destroy(object);
}

// --- Whose it is ---

Ref<NetView> BaseWeapon::netView() const {
  // The weapon's own view comes first, then the carrier's, and the parents are searched only when
  // there is no carrier.
  if (_netView) return _netView;
  return myPlayer ? myPlayer->netView()
                  : object.FindAbove<NetView>();  // while he aims along it, it hangs on the camera
}

int BaseWeapon::ViewID() const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Without a local player, or for a mob's weapon, hits are counted for MobView.
  return player && player->isMine() && !_isMobWeapon ? player->viewId() : Mortal::MobView;
}

void BaseWeapon::SetIsMobWeapon(bool isMob) {
  _isMobWeapon = isMob;
  SetEnabled(!isMob);
  // A repeated call adds no second MobWeapon.
  if (isMob && !object.Find<MobWeapon>()) object.Add<MobWeapon>().baseWeapon = this;
}

void BaseWeapon::Init(LayerMask layers, const Ref<Collider>& ignoreCollider, bool mobWeapon) {
  constexpr int computer = -100;
  // A weapon without a muzzle shoots from its own object, so pointForShoot is set from here on.
  if (!pointForShoot) pointForShoot = object;
  lastShootingLayerMask = layers;
  charge.Init(*this);
  charge.ignoreColliders = {ignoreCollider};
  if (mobWeapon) ownerViewId = computer;
  if (const Ref<WeaponAnimatorWrapper> movements = weaponAnimatorWrapper())
    movements->pullable = mechanicType == MechanickType::Charging;
  // An inactive copy is left alone here; OnEnable starts its replay once it becomes active.
  if (isMine()) ApplyInverseKinematik(ikType);
  else if (object.IsActive()) RestartReplay();
}

void BaseWeapon::Init(LayerMask layers, const std::vector<Ref<Collider>>& ignoreColliders, bool mobWeapon) {
  // The call puts a single empty collider into the charge's list, so the real list has to be set
  // after it, not before.
  Init(layers, Ref<Collider>(), mobWeapon);
  charge.ignoreColliders = ignoreColliders;
}

void BaseWeapon::InitWeapon() {
  // Leaving here keeps `_isMine` false for a mob's weapon. Scatter then adds none of the local
  // player's buffs, and ShowSpread leaves his crosshair alone.
  if (_isMobWeapon) return;
  // The settings are looked up by weaponTypeSpecific, so the type has to be known before. Spread
  // and recoil under automatic fire use them later.
  zoomSettings = WeaponCommandSettings::instance().GetZoomSettings(weaponTypeSpecific);
  cBulletInOneShoot = bulletInOneShoot;
  // Set before the spread, because SetSpreadWeapon leads to ShowSpread, which moves the crosshair
  // only when this is true.
  _isMine = isMine();
  if (_isMine) {
    SetSpreadWeapon(MinSpreadWeapon());
  } else {
    if (const Ref<OpticalWeapon3D> sight = object.Find<OpticalWeapon3D>()) sight->SetEnabled(false);
    if (_opticalAimShower) _opticalAimShower->SetEnabled(false);
    if (_opticalAnimation) _opticalAnimation->SetEnabled(false);
  }
  StopShoot();
}

void BaseWeapon::SubscribeForEvent(PlayerBehavior& player, bool subscribe) {
  // Removed first in either case, so that subscribing twice does not leave two handlers.
  player.refresSpecialProperties.Remove(this, &BaseWeapon::RefreshSpecialProperties);
  myPlayer = subscribe ? &player : nullptr;
  if (!subscribe) return RiseEvent(this, "ChangeAmmo", {_ammoNew});
  player.refresSpecialProperties.Add(this, &BaseWeapon::RefreshSpecialProperties);
  RefreshSpecialProperties();
}

void BaseWeapon::RefreshSpecialProperties() {
  // Needs a carrier and does not check for one. SubscribeForEvent keeps to this: it sets myPlayer
  // before it calls this method, and takes the handler off before it clears myPlayer.
  damageMultiplier = myPlayer->GetWeaponDamageMultiplier(*this);
  mobilityMultiplier = myPlayer->GetMobilityMultiplier();
  maxSpreadWeaponMultiplier = myPlayer->GetSpreadMultiplier();
  reloadTimeMultiplier = myPlayer->GetReloadTimeMultiplier();
  timeBetweenShotsMultiplier = myPlayer->GetTimeBetweenShotsMultiplier();
  maxAmmoAdder = myPlayer->GetMaxAmmoAdder();
}

// --- Product and item ---

void BaseWeapon::ConvectorProductSettingsToWeapon(const ProductWeapon& product) {
  weaponType = product.weaponType;
  weaponTypeSpecific = product.weaponTypeSpecific;
  mechanicType = product.mechanicType;
  aimType = product.aimType;
  mobility = product.mobility;
  impulseForce = product.impulseForce;
  _timeForSlow = product.timeForSlow;
  _shakeSettingsItem = product.shakeSettingsItem;
  playerStateParams = product.playerStateParams;

  damage = product.damage;
  // The pellets left of the current shot start full, together with the number in one shot.
  cBulletInOneShoot = bulletInOneShoot = product.bulletInOneShoot;
  maxDistance = product.maxDistance;
  rayLength = product.rayLength;
  listIntervalsEffectiveShoot = product.effectiveDistanceSettings;

  // The magazine's limit and the reserve start from the same figure. These fields are written
  // directly, so no event tells of the new numbers.
  maxChargerAmmo = _ammoNew = product.ammo;
  _chargerAmmoNew = product.chargerAmmo;
  reloadTime = product.reloadTime;
  showIfNoAmmo = product.showIfNoAmmo;
  SaveBullet = product.SaveBullet;

  timeBetweenShots = timeBetweenShotsSource = product.timeBetweenShotsSource;
  timeBetweeenShotsSingleAssistedFire = product.timeBetweeenShotsSingleAssistedFire;
  maxSpeedShootFactor = product.maxSpeedShootFactor;
  speedShootFactorGrowth = product.speedShootFactorGrowth;
  timeForStartShootFactorGrowth = product.timeForStartShootFactorGrowth;
  timeForStartShootFactorReduction = product.timeForStartShootFactorReduction;

  // Goes through the setter, so listeners hear of it. The share they get is reckoned from
  // minStrenght, which stays as the template has it.
  SetStrength(product.strength);
  strenghtGrowth = product.strenghtGrowth;
  strenghtReduction = product.strenghtReduction;
  pool = product.pool;

  minSpreadWeapon = product.minSpreadWeapon;
  maxSpreadWeapon = product.maxSpreadWeapon;
  spreadGrowth = product.spreadGrowth;
  spreadReduction = product.spreadReduction;
  spreadReductionSingleAssistedFire = product.spreadReductionSingleAssistedFire;
  considerScatter = product.considerScatter;
  timeScatterByAmmo = product.timeScatterByAmmo;
  listParametrsRecoilAndScatter = product.listParametrsRecoilAndScatter;
}

void BaseWeapon::ConvectorProductSettingsToGrenade(const ProductComsumable& product) {
  // A grenade takes only these three figures; the others stay as they were.
  weaponTypeSpecific = product.weaponTypeSpecific;
  aimType = product.aimTypes;
  damage = product.damage;
}

std::shared_ptr<ItemBase> BaseWeapon::ItemWeaponOrGrenade() const {
  // The weapon item wins if both are set; with neither the answer is null.
  if (_itemWeapon) return _itemWeapon;
  return _itemGrenade;
}

void BaseWeapon::SetItemWeapon(std::shared_ptr<::ItemWeapon> item) {
  _itemWeapon = std::move(item);
  RefreshItemWeapon();
}

void BaseWeapon::RefreshItemWeapon() {
  if (!_itemWeapon) return;
  const ShootingType type = _itemWeapon->CurrentShootingType();
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Switched to automatic with the trigger held, it fires at once.
  if (type == ShootingType::Auto && type != currentShootingType && isMine() && player && player->isShooting()) {
    // Counts only as a change of mode. currentShootingType starts as Auto, so a first item that is
    // automatic too does not fire by itself here.
    lastStart = true;
    _inHand.timeSinceLastShoot = 0;
  }
  // Stored only now, because the test above compares the new mode with the one before.
  currentShootingType = type;
  SetChargerAmmoNew(_itemWeapon->CurrAmmo());
  if (_opticalAimShower)
    _opticalAimShower->SetEnabled(weaponTypeSpecific != WeaponTypeSpecific::Melee &&
                                  (HaveSight() || !CustomiseSettings::AutoZoom));
  ResetRenderers();
}

void BaseWeapon::SetItemGrenade(std::shared_ptr<::ItemGrenade> item) {
  _itemGrenade = std::move(item);
  if (_itemGrenade) RefreshItemGrenade();
}

void BaseWeapon::RefreshItemGrenade() {
  // A grenade is a single round, whatever the stack in the inventory holds.
  SetChargerAmmoNew(1);
  ResetRenderers();
}

// --- What attachments and stances change ---

bool BaseWeapon::HaveSight() const { return _itemWeapon && _itemWeapon->ContainsUpgrade(WeaponUpgradeType::sight); }

const ItemWeaponUpgrade* BaseWeapon::Attachment(WeaponUpgradeType type) const {
  const WeaponUpgradeSlot* slot = _weaponUpgradesContainer ? _weaponUpgradesContainer->GetUpgradeSlot(type) : nullptr;
  // The slot owns the upgrade. The pointer is for immediate use and must not be kept past a change
  // of attachments.
  return slot ? slot->itemUpgrade.get() : nullptr;
}

float BaseWeapon::Attached(PropertiesType type) const {
  return _weaponUpgradesContainer ? _weaponUpgradesContainer->GetPropertiesValue(type) : 0;
}

float BaseWeapon::WithAttachments(float base, PropertiesType factor, PropertiesType summand, float stanceFactor) const {
  // Without a container the stance factor is dropped as well, and the base comes back untouched.
  if (!_weaponUpgradesContainer) return base;
  // The two factors are added, not multiplied, and the sum replaces 1 as the multiplier. With a
  // base of 20, an attachment factor of 0.5, a stance factor of 0.3 and a summand of 2, the result
  // is 20 * 0.8 + 2 = 18. A sum of 0 or less counts as no factor, but the summand is still added.
  const float times = Attached(factor) + stanceFactor;
  return (times > 0 ? base * times : base) + Attached(summand);
}

float BaseWeapon::GetPlayerStateProperties(PropertiesType type) const {
  // 0 is what WithAttachments takes for no change, so weapons without a carrier need no special
  // case.
  if (!myPlayer || !myPlayer->tController) return 0;
  const PlayerState stance = myPlayer->tController->playerState;
  const auto own = std::ranges::find(playerStateParams, stance, &ParamsPlayerState::playerState);
  // An entry of the weapon's own for this stance replaces the shared settings entirely; they are
  // not asked for single properties.
  if (own != playerStateParams.end()) return ValueOf(own->properties, type);
  return WeaponPlayerStateSettings::instance().GetProperties(stance, weaponTypeSpecific, type);
}

// --- Its neighbours ---

Ref<WeaponAnimatorWrapper> BaseWeapon::weaponAnimatorWrapper() const { return object.Find<WeaponAnimatorWrapper>(); }

WeaponTargetDetector& BaseWeapon::WeaponTargetDetector() {
  // Inside the class the plain name means this method, so the type needs its leading `::`.
  Ref<::WeaponTargetDetector> detector = object.Find<::WeaponTargetDetector>();
  if (!detector) detector = object.Add<::WeaponTargetDetector>();
  // A detector that was already on the object may not know its weapon yet.
  if (!detector->myWeapon) detector->myWeapon = this;
  return *detector;
}
