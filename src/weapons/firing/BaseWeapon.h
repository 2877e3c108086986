#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "catalogue/products/WeaponRecords.h"
#include "catalogue/products/WeaponTypes.h"
#include "engine/maths/Random.h"
#include "net/sync/SynchronizedGameObject.h"
#include "weapons/firing/Cadence.h"
#include "weapons/firing/PropertiesType.h"
#include "weapons/firing/WeaponCommandSettings.h"
#include "weapons/projectiles/BaseCharge.h"

class ItemBase;
class ItemGrenade;
class ItemWeapon;
class ItemWeaponUpgrade;
class OpticalAIMShower;
class OpticalWeapon3D;
class Particles;
class PlayerBehavior;
class PlayerInventory;
class ProductComsumable;
class ProductWeapon;
class Tween;
class Weapon3DAnimation;
class WeaponAnimatorWrapper;
class WeaponTargetDetector;
class WeaponUpgradeContainer;

/// Which hands are drawn to a weapon. One with `none` hangs in the right hand instead.
NAMED_ENUM(WeaponInverseKinematikType, none = 0, RightHand = 1, BothHands = 2);

/// A weapon in somebody's hands, on a vehicle or on a turret. The owner's copy counts rounds, scatters, kicks and hands
/// each pellet to its `charge`, which hits. The other copies only know whether the trigger is held, and make a show.
///
/// Sounds and movements listen to its named events (see Init). Each topic below has a source file of its own.
class BaseWeapon : public SynchronizedGameObject {
 public:
  // --- What its template says ---
  std::string name;  // of its product
  BaseCharge charge;
  Ref<SceneObject> pointForShoot;      // the muzzle
  Ref<SceneObject> particleTransform;  // carries the flash, and the muzzle unless he looks through a scope
  Ref<SceneObject> forRightIK, forLeftIK;
  WeaponInverseKinematikType ikType = WeaponInverseKinematikType::none;
  Ref<Weapon3DAnimation> _opticalAnimation;
  float damageSource = 0;
  float minDistance = 0;
  bool useAmmoForMultiplerShoot = false;  // each pellet costs a round
  bool activateButtonInAutoFire = false;  // the fire button stays while the game fires by itself

  // --- What its product says; the other players' copies keep what the template has of it ---
  WeaponType weaponType = WeaponType::LongRange;
  WeaponTypeSpecific weaponTypeSpecific = WeaponTypeSpecific::Non;
  MechanickType mechanicType = MechanickType::Auto;
  AimTypes aimType = AimTypes::Pistol;
  float damage = 0;  // of one pellet
  int bulletInOneShoot = 1;
  float maxDistance = 100;
  std::vector<EffectiveDistanceSettings> listIntervalsEffectiveShoot;
  float timeBetweenShotsSource = 0.2f, timeBetweenShots = 0.2f;
  float timeBetweeenShotsSingleAssistedFire = 0.1f;
  int maxChargerAmmo = 0;
  float reloadTime = 0.3f;
  bool showIfNoAmmo = true;
  bool SaveBullet = false;
  int mobility = 100;
  float impulseForce = 10;  // on a ragdoll
  float _timeForSlow = 1;   // seconds that each shot slows the carrier
  ShakeSettingsItem _shakeSettingsItem;
  std::vector<ParamsPlayerState> playerStateParams;

  // --- The weapon as a whole (BaseWeapon.cpp) ---
  Ref<PlayerBehavior> myPlayer;  // carries it; none for enemies, turrets and mechs
  Ref<::PlayerInventory> PlayerInventory;
  WeaponCommandSettings::WeaponZoomSettings zoomSettings;
  LayerMask lastShootingLayerMask = Layers::None;
  // What the carrier's equipment adds.
  float damageMultiplier = 1, timeBetweenShotsMultiplier = 1;
  float mobilityMultiplier = 1, maxSpreadWeaponMultiplier = 1, reloadTimeMultiplier = 1;
  int maxAmmoAdder = 0;

  void Init() override;
  void Wake() override;
  void Start() override {}
  void OnEnable() override;
  void OnDisable() override;
  Ref<NetView> netView() const override;

  /// For its carrier: what its shots meet, and his own colliders, which they pass.
  void Init(LayerMask layers, const Ref<Collider>& ignoreCollider, bool mobWeapon);
  void Init(LayerMask layers, const std::vector<Ref<Collider>>& ignoreColliders, bool mobWeapon);
  /// Each time it is taken into the hand.
  void InitWeapon();
  void ConvectorProductSettingsToWeapon(const ProductWeapon& product);
  void ConvectorProductSettingsToGrenade(const ProductComsumable& product);
  /// Follows what the carrier's equipment adds, or no longer.
  void SubscribeForEvent(PlayerBehavior& player, bool subscribe);
  void RemoveWeapon();

  /// What it is in the inventory.
  const std::shared_ptr<::ItemWeapon>& ItemWeapon() const { return _itemWeapon; }
  const std::shared_ptr<::ItemGrenade>& ItemGrenade() const { return _itemGrenade; }
  std::shared_ptr<ItemBase> ItemWeaponOrGrenade() const;
  void SetItemWeapon(std::shared_ptr<::ItemWeapon> item);
  void SetItemGrenade(std::shared_ptr<::ItemGrenade> item);
  /// After its attachments or its way of firing changed.
  void RefreshItemWeapon();
  void RefreshItemGrenade();

  /// The computer's weapons get no frames: whoever holds one calls Shoot.
  bool isMobWeapon() const { return _isMobWeapon; }
  void SetIsMobWeapon(bool isMob);
  /// The view of whom its hits are counted for; -1 for the computer.
  int ViewID() const;

  float Damage() const { return damage * damageMultiplier; }
  int Mobility() const { return mobility; }
  bool HaveSight() const;
  /// What the carrier's stance changes; 0 is no change.
  float GetPlayerStateProperties(PropertiesType type) const;

  /// Each may be none.
  Ref<WeaponAnimatorWrapper> weaponAnimatorWrapper() const;
  const Ref<WeaponUpgradeContainer>& WeaponUpgradesContainer() const { return _weaponUpgradesContainer; }
  const Ref<OpticalAIMShower>& OpticalAimShower() const { return _opticalAimShower; }
  /// Added at the first call.
  ::WeaponTargetDetector& WeaponTargetDetector();

  // --- Firing (BaseWeaponFiring.cpp) ---
  ShootingType currentShootingType = ShootingType::Auto;
  bool lastStart = false;            // a shot is wanted
  bool lastStop = true;              // the trigger was let go since
  bool isChangeWeaponForce = false;  // empty, it does not ask for the next weapon
  Vector3 lastDamagePoint;           // what he aims at
  double lastShootTime = 0;          // in game time
  int cBulletInOneShoot = 1;         // pellets left of this shot

  void LateUpdate() override;
  /// In each frame in which the trigger is held.
  void StartShoot(Vector3 point);
  void StopShoot();
  /// One shot with all its pellets. Answers the way of the first; zero where none left.
  virtual Vector3 Shoot(Vector3 point);
  /// One pellet.
  virtual void SimpleShoot(Vector3 muzzle, Vector3 direction, float distance);
  /// A blow that was begun does not land.
  void StopWaitingAnimationBeforeHit() { _strike.Stop(); }
  /// The charge met nothing that lives, or it did. Only who plays is told so of his weapon.
  void OnHit() {
    if (!_isMobWeapon) RiseEvent(this, "Hit");
  }
  void OnDamage() {
    if (!_isMobWeapon) RiseEvent(this, "Damage");
  }

  bool canShoot() const;
  /// The time between two shots runs.
  bool isShoting() const { return _inHand.interval.IsRunning(); }
  bool isCooldownGrenade() const;
  float TimeBetweenShots() const { return timeBetweenShots / timeBetweenShotsMultiplier / speedShootFactor; }
  /// Of the vehicle that he rides in: stands for the muzzle. None on foot.
  Ref<SceneObject> carPointForShoot() const;
  SceneObject& CurrentPointForShoot() const;
  Vector3 PointForShoot() const;

  /// The show of the other players' copies.
  void StartOnlineShoot(Vector3 point);
  void StopOnlineShoot();
  void StartPool() { pool = true; }
  bool pool = false;  // it is being drawn

  // --- Rounds (BaseWeaponAmmo.cpp) ---
  static constexpr int MaxAmmo = INT32_MAX;
  Event<float> onReload;  // begins, and takes so many seconds

  /// In the magazine. What has no rounds in the inventory always has one.
  int chargerAmmoNew() const;
  void SetChargerAmmoNew(int rounds);
  /// In reserve.
  int ammoNew() const { return _ammoNew; }
  void SetAmmoNew(int rounds);
  int MaxChargerAmmo() const;
  bool NoAmmo() const { return chargerAmmoNew() == 0 && _ammoNew == 0; }
  bool isFullAmmo() const { return _ammoNew == MaxAmmo || SaveBullet; }
  bool needShow() const { return (showIfNoAmmo || !NoAmmo()) && !name.empty(); }
  int AllBullet() const;
  void UpdateAmmo();
  /// Out of the inventory, as many as there are; answers how many.
  int substructAmmo(int rounds);

  virtual void Reload();
  float ReloadTime() const;
  bool IsReloading() const { return _isReloading; }
  /// False breaks it off, and the magazine stays as it is.
  void SetIsReloading(bool isReloading);
  void StopReload();
  void StartOnlineReload(float seconds);

  // --- Spread, strength, recoil and distance (BaseWeaponAccuracy.cpp) ---
  float minSpreadWeapon = 20, maxSpreadWeapon = 100;                  // a spread of 1 is about 0.7 degrees
  float spreadGrowth = 10;                                            // with each shot
  float spreadReduction = 2, spreadReductionSingleAssistedFire = 10;  // in a second
  bool considerScatter = false;                                       // a scope does not narrow it
  float minStrenght = 1, strenghtGrowth = 1, strenghtReduction = 1;
  // Fired for a while, it gets faster; after a pause it is slow again.
  float minSpeedShootFactor = 1, maxSpeedShootFactor = 1, speedShootFactor = 1, speedShootFactorGrowth = 0;
  float timeForStartShootFactorGrowth = 3, timeForStartShootFactorReduction = 1;
  std::vector<ParametRecoilScatter> listParametrsRecoilAndScatter;
  float recoilAndScatterPersent = 1;
  int countAmmoForRecoil = 0;      // fired lately,
  float timeScatterByAmmo = 0.5f;  // and the seconds after which one is forgotten
  float rayLength = 0;             // from the muzzle to what the crosshair is on
  TypeShooting typeShooting = TypeShooting::Normal;

  float MinSpreadWeapon() const;
  float MaxSpreadWeapon() const;
  float SpreadGrowth() const;
  float GetCurrentSpreadReduction() const;
  float spreadWeapon() const { return typeShooting == TypeShooting::Aim ? MinSpreadWeapon() : _spreadWeapon; }
  void SetSpreadWeapon(float spread);
  void AddSpread() { SetSpreadWeapon(spreadWeapon() + SpreadGrowth()); }
  /// What a shot scatters by, with the carrier's buffs.
  float Scatter() const;
  /// On the crosshair.
  void ShowSpread();
  void UpdateAccuracy();
  /// From start to end, scattered unless `spread` is 0.
  Vector3 GetDirectionWithAccuracytyFromPoint(Vector3 start, Vector3 end, float spread, float& distance);

  float strength() const { return _strength; }
  void SetStrength(float strength);
  /// The kick of one shot, in degrees.
  Vector3 GetVectorRecoilAndScatterByType(TypeShooting type) const;
  /// What is left of the weapon's damage at `rayLength`; without bands, what was given.
  float CalculetionDamage(std::span<const EffectiveDistanceSettings> bands, float unchanged) const;
  float UseDistanceBasedDamage(float unchanged) const;
  /// What `rayLength`, buffs and wear leave of it.
  float DamageOfPellet() const;

  // --- How it is held and seen (BaseWeaponLooks.cpp) ---
  bool inOpticalAIM = false;           // he looks through its scope,
  Ref<SceneObject> positionAimCamera;  // and shots leave from here
  Ref<SceneObject> cameraTransform;
  float currentShootDistance = 100;  // up to which the game fires by itself
  std::string materialNameOverride;

  void ApplyInverseKinematik(WeaponInverseKinematikType hands);
  void SwitchFPSCameraMode(bool isOn);
  const std::string& materialName();
  /// The local player's own weapon has the better material, where there is one.
  void SetWeapnGraphics(bool isBetter);
  /// Of the weapon and its attachments.
  const std::vector<Ref<Renderer>>& Renderers();
  void ResetRenderers() { _renderers.clear(); }
  void StartParticle();
  void StopParticle();
  void ShowAim(bool isShown);
  void ChangeCurrentShootDistance(bool isSniperView);

 protected:
  /// Begins the time between two shots, and tells of the shot.
  void ShotDelay();
  void CalculetionDeltaShakeShoot() const;

  bool _isMine = false;  // as of InitWeapon

 private:
  void RefreshSpecialProperties();
  /// The sum over its attachments.
  float Attached(PropertiesType type) const;
  /// A factor of 0 is none.
  float WithAttachments(float base, PropertiesType factor, PropertiesType summand, float stanceFactor = 0) const;
  /// None where nothing is mounted there.
  const ItemWeaponUpgrade* Attachment(WeaponUpgradeType type) const;

  void ShowReloadButtons() const;
  void CatchUp();
  void AssistSingleFire();
  Vector3 FirePellet(Vector3 point);
  Vector3 FireAt(Vector3 point);
  void KickView() const;
  void KickBack();
  Routine ShowShotInSight();
  Routine WaitForAnimationBeforeHit();
  void RestartReplay();
  Routine OnlineShoot();

  bool HasRoundsInItem() const;
  void TellIfEmpty();
  Routine ReloadDelay();
  Routine ReplayReload(float seconds);
  void ShowReloadRing();

  void UpdateStrength();
  void UpdateSpeedShoot();
  void UpdateAmmoCountForRecoil();
  float normalRandom(int draws);

  void AddMuzzleFlash();
  void EnterSight();
  void LeaveSight();

  std::shared_ptr<::ItemWeapon> _itemWeapon;
  std::shared_ptr<::ItemGrenade> _itemGrenade;
  Ref<WeaponUpgradeContainer> _weaponUpgradesContainer;
  Ref<OpticalAIMShower> _opticalAimShower;
  bool _isMobWeapon = false;

  /// What ends when it is put away.
  struct InHand {
    Cadence interval;
    bool isInBurst = false;
    float timeSinceLastShoot = 0;
    Vector3 endPoint;                // that the other players' copies fire at
    std::optional<Vector3> lastPos;  // of the local player, a frame ago
    float timeShootFactorGrowth = 0, timeShootFactorReduction = 0;
    float sinceRoundForgotten = 0;
  };
  InHand _inHand;
  RoutineHandle _strike, _replay;
  Ref<Tween> _kickBack;

  int _chargerAmmoNew = 0, _ammoNew = 0;
  bool _isReloading = false;
  RoutineHandle _reloading;
  Ref<Tween> _reloadRing;

  float _spreadWeapon = 0;
  float _strength = 0;
  Random rnd;

  std::vector<Ref<Particles>> shootParticles;
  std::vector<Ref<Renderer>> _renderers;
  std::optional<bool> _hasBetterMaterial;  // none while it has its template's
};
