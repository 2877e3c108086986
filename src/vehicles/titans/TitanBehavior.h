#pragma once

#include "vehicles/EntityBehavior.h"
#include "weapons/firing/Cadence.h"

class ColliderEvents;
class Particles;
class Renderer;
class TitanAnimatorWrapper;
class TitanController;
class TitanTargetDetector;
struct RayHit;

/// A walking mech: its legs turn to where it goes, and its upper body with the view. The copy of its pilot walks, aims
/// and fires; the others show it.
///
/// Each topic below has a source file of its own.
class TitanBehavior : public EntityBehavior {
 public:
  // --- Its body (TitanBehavior.cpp) ---
  static constexpr int DefaultTitanHeight = 8;

  float cameraUpOffset = 8;               // of the view above its feet
  Ref<SceneObject> topTitanPart;          // the upper body, with the weapons
  Ref<SceneObject> topTitanPartPosition;  // where that sits, as the legs move
  Ref<SceneObject> bottomTitanPart;       // the legs
  Ref<SceneObject> leftArmTransform, rightArmTransform;
  Quaternion initialArmsRotation;  // at rest
  Ref<TitanAnimatorWrapper> topAnimatorWrapper, bottomAnimatorWrapper;
  Ref<TitanController> titanController;   // always there
  Ref<ColliderEvents> damageTrigger;      // goes ahead of it, and hurts whom it runs into
  LayerMask damageLayers = Layers::None;  // of its blast
  float touchDownDamageRarius = 10;       // of the same
  Ref<AudioSource> oneShotSource, jatpackSource, moveSource, brockenSource;
  Ref<AudioClip> deathAudioClip;
  std::vector<Ref<AudioClip>> impactClips;  // one of them, when it runs into a vehicle
  float currentSpeed = 0;                   // 1 is the full speed of its controller
  Vector3 currentDirection;

  void Wake() override;
  void Start() override;
  void Update() override;
  void Enable() override;
  void Disable() override;
  Ref<SceneObject> GetIn(Humanoid& player, int n) override;
  Ref<SceneObject> GetOut(Humanoid& player, bool withAnim) override;
  void reset() override;
  int GetBodyHeight() const override;
  /// Added at the first call.
  TitanTargetDetector& TargetDetector();
  std::vector<Ref<Renderer>> allTopRenderers() const;
  void ToggleTopRenderers(bool enable);
  /// Out of the world, after so many seconds. Whoever takes it into use before keeps it.
  void PropperlyHideTitan(float delay);
  void SetPrivateCarPosition(Vector3 pos, const Quaternion& rot);
  /// Against what it was when it woke.
  void ApplyCarUpgrades(float maxSpeedCoef, float weaponMain, float maxHealthCoef, float additionalWeapon);

  // --- What it suffers and does to others (TitanBehaviorDamage.cpp) ---
  using EntityBehavior::GetDamage;
  void GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 killerPosition,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) override;
  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  void TakeAsWreck() override;
  /// It smokes in its own way.
  void StartDamageParticle() override {}
  SceneObject& titanDamageParticles();
  /// To all within that radius.
  void DamegeArea(int damage, float radius);
  void ApplyDamageToColliderOwner(const Collider& other, int damage);

  // --- Its jetpack (TitanBehavior.cpp) ---
  float jumpSpeed = 12.5f;                                            // times the vertical part of its direction
  float fillJetpackFuelWithTime = 10, spendJetpackFuelWithTime = 20;  // in a second
  float jetpackFuel = 100;                                            // of 100
  std::vector<Ref<Particles>> jetpackParticles;

  // --- Its weapons: a main group, and one that fires in volleys (TitanBehaviorWeapons.cpp) ---
  std::vector<Ref<BaseWeapon>> mainWeapons, additionalWeapons;
  std::vector<std::string> mainWeaponsAnimations, additionalWeaponsAnimations;  // triggers of the upper body
  std::string mainWeaponReloadAnimation, additionalWeaponReloadAnimation;
  bool mainWeaponsIsHoming = false, additionalWeaponsIsHoming = false;    // fire only at a locked target
  float timeBetweenMainWeaponShots = 0, timeBetweenAdditWeaponShots = 0;  // 0: the whole group at once
  bool cycleShootAnimation = false;                                       // until the main trigger is let go
  float mainWeaponsMaxTimeToReload = 10, reloadMainWeaponsTime = 3;
  float additionalWeaponsShootingTime = 5;  // of a volley
  float reloadAdditionalWeaponsTime = 10;   // from the start of one to the next

  bool mainWeaponsShooting = false;              // the main trigger is held
  bool alreadyShootingMainWeapons = false;       // the animation that cycles runs
  bool repeatAdditionalWeaponsShooting = false;  // the other trigger is held
  bool additionalWeaponsShooting = false;        // a volley runs
  /// Seconds of fire that are left.
  float mainWeaponsCurrentTimeToReload = 0, additionalWeaponsCurrentTimeToReload = 0;

  /// Of the weapon that reaches furthest; 0 for a group without weapons, as below.
  float MainWeaponsMaxDistance() const;
  float AdditionalWeaponsMaxDistance() const;
  float MainWeaponsMinDistance() const;
  float AdditionalWeaponsMinDistance() const;
  /// 0 where neither group is homing.
  float MinDistanceForHomingWeapon() const;
  /// Begins a volley, if one may begin.
  void StartShootingAdditionalWeapons();
  /// What the others see and hear of a shot.
  void ShowWeaponShot(int weapon, Vector3 point);

  // --- Its arrival (TitanBehaviorArrival.cpp) ---
  float spawnFallTime = 1;
  Ref<AudioClip> fallAudioClip;

  /// It drops from the sky, and the local player runs to it and climbs in.
  void SpawnTitanAnimations();
  /// Its pilot is still on his way into it.
  bool IsArriving() const { return _boarding.IsRunning(); }
  /// It stands there at once, and nobody boards it.
  void SpawnTitanImmediately();

 private:
  struct AsBuilt {
    int maxHealth = 0;
    float maxSpeed = 0;
    std::vector<float> mainWeapons, additionalWeapons;  // damage
  };

  bool IsMyRide();
  void InitWeapons();
  void TurnWithTop();
  Routine SampleSpeed();
  void SoundSteps();
  void ShowJetpack();
  void StopJetpack();
  void PlaceDamageTrigger();
  void FillJetpack();
  void DamageByDamageTrigger(Collider& other);
  void ShowDamage(bool isBadlyHurt);
  void ShowWreck();

  // --- TitanBehaviorWeapons.cpp ---
  /// Every frame.
  void UpdateWeapons();
  /// As they are when somebody boards it: full, and no trigger held.
  void ResetWeapons();
  void ShootMainWeapons();
  void ShootAdditionalWeapons();
  /// The next weapon of the group, or all at once. Says whether one has fired.
  bool ShootNext(bool isMain);
  bool ShootWeapon(int number);
  /// By its number among the main weapons, and on among the additional ones.
  Ref<BaseWeapon> FindWeapon(int number) const;
  void ShowShooting(bool isMain) const;
  void BeginMainReload();
  void EndMainReload();
  Routine FireVolley();

  int currentShootingMainWeapon = 0, currentShootingAdditionalWeapon = 0;  // the last one
  bool _isReloading = false;                                               // the main weapons
  Cadence _mainReload, _volleyShot;
  RoutineHandle _volley;  // with the reload after it

  // --- TitanBehaviorArrival.cpp ---
  RayHit GroundBelow() const;
  void TouchDown(const RayHit& ground);
  Routine LeadPilotIn(Vector3 landing);
  Routine Carry(Ref<PlayerBehavior> pilot, Vector3 place, float seconds);

  RoutineHandle _boarding;  // on his way

  Ref<TitanTargetDetector> _titanDetector;
  Ref<SceneObject> _titanDamageParticles;
  AsBuilt _initial;
  RoutineHandle _speedSampler, _hiding;
};
