#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "combatants/health/Mortal.h"
#include "engine/physics/Layers.h"
#include "engine/text/Enums.h"

class AudioClip;
class AudioSource;
class BaseWeapon;
class CarPointForShoot;
class Humanoid;
class MeshRenderer;
class RigidBody;
class SitPoint;
class Texture;
class lerpTransformNet;
class ZAVShadowController;

NAMED_ENUM(CarType, Car = 0, Tank = 1, Boat = 2, Helicopter = 3, Motorcycle = 4, Titan = 5, Parachute = 6);

/// How a vehicle is driven just now. Each reset begins it anew, parked.
struct Ride {
  bool isStopDrive = true;
  bool isAcitveContol = true;  // not while it sinks
  bool inWater = false;        // too deep to drive on
  bool onJump = false, onBoost = false;
  float secondsWithoutFuel = 0;
  int triesBesidePeople = 0;  // to return to where they stand
};

/// Base of everything that people ride in. The copy of its owner, who is its driver while it has one, moves it and
/// decides about death and return; seats are filled and emptied by every copy itself.
///
/// Named events, with (stays visible, on the left): "OnGetIn", "EndGetIn"; with the one who leaves as well: "OnGetOut",
/// "EndGetOut". A motorbike that throws its riders raises "Crush" (damage).
///
/// Each topic below has a source file of its own.
class EntityBehavior : public Mortal, public Ride {
 public:
  enum class ParticleType : int { NONE, LightSmoke, HardSmoke, Fire, Boom, ExposionWeapon };

  /// Where one waits that nobody shall see.
  static constexpr Vector3 HidingPlace{0, -1000, 0};

  // --- What it is (EntityBehavior.cpp) ---
  CarType Type = CarType::Car;
  WeaponType weaponType = WeaponType::Car;  // in kill records and statistics
  bool privateCar = false;                  // one player's own: it never returns to a place of the level
  bool justInstantiated = false;            // and has not been called yet
  bool shopCar = false;                     // an exhibit
  float cameraOffset = 7;                   // the view's distance behind it,
  float cameraAngle = 10;                   // and how far it looks down
  float distanceFindCar = 50;
  std::string nameSpritePreview;  // below "AtlasGame/"
  Ref<SceneObject> carIndicatorHolder;
  Ref<SceneObject> trailer;
  bool carWithoutShadow = false;
  bool carWithCustomShadow = false;              // nothing reads this yet
  Vector2 shadowSize{2, 4};                      // width and length, where the sun throws none
  Ref<ZAVShadowController> zavShadowController;  // none on weaker devices
  Ref<RigidBody> rigidCar;                       // this and the next are found when it wakes
  Ref<lerpTransformNet> lerpScript;

  // --- Driving, beside its ride ---
  bool isDestroying = false;
  float minSpeedToStop = 1;
  float freeBoostAmount = 0;
  float maxfuel = 100, minRandomFuel = 50, currentFuel = 100;
  float fuelConsumption = 2, bustFuelConsumption = 5;  // in a second

  bool IsVehicle() const override { return true; }
  void Init() override;
  void Wake() override;
  void Start() override;
  void OnEnable() override;
  void OnBeforeDestroy();
  void OnDestroy() override;
  /// Taken into use.
  void Enable() override;
  /// Parked; a wreck, or one that has fired or is away from its place, will return there.
  void Disable() override;
  /// Starts or stops it for the player of that view.
  virtual void ActivateCar(bool /*val*/, int /*playerId*/, bool /*dropPlayer*/) {}
  virtual void EnablePrivatCar() {}
  virtual void ApplyCarUpgradesRPC(const std::string& /*carName*/) {}
  virtual void enableSound(bool /*val*/) {}
  /// In km/h.
  virtual float GetCurrentSpeed() const { return 0; }
  virtual float GetMaxSpeed() const { return 0; }
  /// Says whether the icon is shown now.
  virtual bool setIconMiniMap(bool val);

  /// Nobody may sit in a blocked one.
  bool blocked() const { return _blocked; }
  void SetBlocked(bool value);
  virtual void OnBecomeBlocked();

  /// Whether it stands in the way of enemies that the computer leads.
  void EnableNawMesh(bool val);
  void RemoveFromList();
  void PutCarOnGround();
  Vector3 GetPositionForChargeHit() const override;
  /// Above it; made at the first call.
  SceneObject& racePlaceLabel();

  /// The components of the vehicle itself, without those of the people in it.
  template <typename T>
  std::vector<Ref<T>> OwnParts() const {
    std::vector<Ref<T>> parts = object.FindAllBelow<T>(Among::All);
    std::erase_if(parts, [&](const Ref<T>& part) { return IsOccupants(part->object); });
    return parts;
  }

  // --- Seats (EntityBehaviorSeats.cpp) ---
  std::vector<Ref<SitPoint>> sitPoints;    // the driver's first
  Ref<CarPointForShoot> carPointForShoot;  // for seats without one of their own
  Ref<PlayerBehavior> driver;              // as of the last time that it was started or parked

  int playersCount() const;
  bool haveDriver() const;
  /// At least one seat is.
  virtual bool isFree() const;
  /// None for a seat that is empty or not there.
  Ref<Humanoid> getHuman(int n) const;
  Ref<Humanoid> getMainHuman() const;
  /// None for one who is not in it.
  Ref<SitPoint> SeatOf(const Humanoid& player) const;
  bool ContainsPlayer(const Humanoid& player) const;
  bool ContainsHumanWithId(int ownerId) const;
  Ref<CarPointForShoot> GetCarPointForShoot(const Ref<PlayerBehavior>& player) const;

  /// Into the passenger's seat `n`, or with any other number into the first free one. Gives the seat's object, or none.
  /// It is his who sits at the wheel.
  virtual Ref<SceneObject> GetIn(Humanoid& player, int n);
  /// Gives the place where he steps out, or none.
  virtual Ref<SceneObject> GetOut(Humanoid& player, bool withAnim);
  /// Everybody is on foot again, at once.
  void KickPlayer();
  /// Without a word to those who sat there.
  void clearSitPoint();
  /// "MyVehicle" while the local player rides in it, and "Car" once he has left.
  void TagColliders(const std::string& tag);

  // --- Damage and death (EntityBehaviorDamage.cpp) ---
  Ref<SceneObject> smokePoint, explosionPoint;
  ParticleType lastParticleType = ParticleType::NONE;

  using Mortal::GetDamage;
  void GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 killerPosition,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) override;
  void SetHealth(int value) override;
  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  /// It blew up before this game came, and hurts nobody again.
  virtual void TakeAsWreck();
  virtual void blowUpCarWithDelay();
  virtual void invokBlowUp();
  /// It will blow up within seconds.
  bool IsBurning() const { return IsCallWaiting("invokBlowUp"); }
  void WarnOfFire();
  /// Kills all that is near.
  void ExpolosionEntity(int iKillerID);
  /// Something has run into it.
  virtual void DemageOnCollision(int resultDamage, int idKiller);
  /// What arrives of that.
  void GetCollisionDamage(int damage, DamageType damageType, int idKiller);
  void OnCollisionEnter(const Collision& collision) override;
  /// What it does to a player whom it runs over below the deadly speed.
  int RammingDamage() const;
  /// Said by its driver's device.
  void Ram(PlayerBehavior& victim, int damage, bool isDeadly) const;

  /// Smoke, as its health says.
  virtual void StartDamageParticle();
  void StartDamageParticleByType(ParticleType needType);
  void StopAllDamagePatricle();

  // --- Looks (EntityBehaviorLooks.cpp) ---
  Ref<Texture> textCar, textCarDead;
  std::vector<Ref<Texture>> possibleCarTextures;
  Ref<SceneObject> crownGO;

  const Ref<Texture>& GetCurrentSkin() const { return textCar; }
  /// Its picture for the interface, in that skin if there is one.
  Ref<Texture> LoadPreview() const;
  /// A name that is none of its skins changes nothing.
  virtual void SwitchTexture(const std::string& textureName, bool findMaterial);
  virtual void SwitchTexture(const Ref<Texture>& newTex, bool appliMaterial);
  /// In all games this one alone wears it.
  void ApplyCrown();
  void ApplyCrownRPC(int ownerId);
  void ShowCrown();
  void HideCrown();

  // --- Its return (EntityBehaviorReset.cpp) ---
  Vector3 initialPosition;
  Quaternion initialRotation;
  Ref<SceneObject> initialParent;
  bool respawnCar = true;  // the next reset takes it to that place
  float carRespawnTime = 30;

  virtual void ResetCarWithDelay(float timeForReset);
  virtual void CancelResetCarWithDelay();
  virtual void ResetCarWithDelayOnline(float timeForReset, Vector3 respCarPosition, const Quaternion& respcarRotation,
                                       const std::string& parentName);
  void CancelResetCarWithDelayOnline();
  /// Returns now, or as soon as its place is clear.
  void resetCarOnline();
  void resetWithDelay();
  void stopResetWithDelay();
  /// Whole, empty and parked, on this copy.
  virtual void reset();
  /// Ends the protection that follows.
  void Resurect() { SetIsImmortal(false); }

  // --- Its gun (EntityBehaviorGun.cpp) ---
  bool carWithWeapon = false;
  bool iCanShoot = true;
  int startCountBulletCar = 15;
  float timeBetweenShoot = 1;
  float weaponSpread = 0.5f;
  Ref<SceneObject> objForDirectionShoot;  // the muzzle
  Ref<SceneObject> particleShoot;
  LayerMask collisionLayer = Layers::None;
  Ref<AudioSource> shootAudioSource;
  Ref<AudioClip> soundBonuse;

  int countBulletCar() const { return _countBulletCar; }
  virtual void setCountBullets(int val);
  bool IsFullAmmo() const { return _countBulletCar >= startCountBulletCar; }
  /// Shows the rounds that are left.
  virtual void UpdateAmo() {}
  /// The trigger is held, and let go.
  virtual void startShoot();
  virtual void cancelShoot();
  virtual void shootFromCar();
  virtual void shootFromCarOnline();
  /// What the others see and hear of a shot.
  void ShowShot(Vector3 point);
  void vklShoot();
  /// None on one without a gun.
  Ref<BaseWeapon> vehicleWeapon();
  const std::vector<Ref<Collider>>& vehicleColliders();
  void playShootSound();
  void playSoundBonuse();

 protected:
  bool IsDeathGuessed() const override { return false; }
  /// It follows whoever sits at the wheel to his device.
  void HandOverToDriver();
  /// Whether there is an icon, and a map to show it on.
  bool HasIcon() const;
  void ShowIcon(bool isShown);
  void SetIconType(std::string_view type);
  void ShowShotOf(const Ref<BaseWeapon>& weapon, Vector3 point) const;

  float predSpeedCarForIgnoreEnemy = 0;

 private:
  void AddShadow();
  bool IsOccupants(const SceneObject& part) const;
  void EndGetIn(Humanoid& player, bool showAfterSit, bool left);
  void EndGetOut(Humanoid& player, bool showAfterSit, bool left);
  /// Who dies in it or by its blast dies of what destroyed it.
  KillInfo MyHitOn(const Mortal& victim, int killerView) const;
  void KillOccupants(int killerView, const std::string& weaponId);
  void ReportDestruction(int killerView, bool wasTaken);
  void MakeRoom();
  /// The player whom it obeys, whoever claims it: its driver, or whose own it is. 0 for none.
  int Holder() const;
  void ShowReloading();

  bool _blocked = false;
  int _countBulletCar = 0;
  std::optional<Ref<BaseWeapon>> _vehicleWeapon;  // once it was looked for
  std::vector<Ref<Collider>> _vehicleColliders;
  std::vector<Ref<SceneObject>> arrInstantiatedParticle;
  Ref<SceneObject> _racePlaceLabel;
};
