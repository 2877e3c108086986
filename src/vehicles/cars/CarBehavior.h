#pragma once

#include "engine/physics/RigidBody.h"
#include "vehicles/EntityBehavior.h"

class Animator;
class BasicInput;
class BlinkingTrigger;
class CarController;
class EngineSound;
class Material;
class Particles;
class TankTower;
class Trail;
class WeaponCar;

NAMED_ENUM(CarShadowType, Small = 0, Medium = 1, Large = 2, Long = 3);

/// The parent of all cars that are in use. It stands at the origin: their streams tell local poses.
class ParentForAllCar : public Component {
 public:
  /// None in a level without one.
  static thread_local Ref<ParentForAllCar> instance;

  void Wake() override { instance = this; }
};

/// All that rolls or floats: cars, motorbikes, tanks and boats. The CarController on the same object moves it, as
/// BasicInput tells; this class starts and stops the two, and adds what the game makes of driving.
///
/// Each topic below has a source file of its own.
class CarBehavior : public EntityBehavior {
 public:
  // --- Started and stopped (CarBehavior.cpp) ---
  Ref<WeaponCar> weaponCar;  // fires its passengers' weapons
  Ref<SceneObject> cameraP;  // what the view follows, if not the car itself
  Vector3 shopScale = Vector3::One;
  float carParticlesScaler = 1;
  CarShadowType currentShadowType = CarShadowType::Medium;
  Ref<CarController> kitCarController;  // these four are found when it wakes
  Ref<BasicInput> basInput;
  Ref<EngineSound> engineSound;
  Ref<TankTower> tower;  // of a tank

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Enable() override;
  void Disable() override;
  void ActivateCar(bool val, int playerId, bool dropPlayer) override;
  void EnablePrivatCar() override;
  /// Parks it, unless somebody drives.
  virtual void StopDrive();
  Ref<SceneObject> GetIn(Humanoid& player, int n) override;
  Ref<SceneObject> GetOut(Humanoid& player, bool withAnim) override;
  bool showAfterSit() const;
  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  void reset() override;
  void resetCarEnabled(bool val);
  void UpdateAmo() override;
  int GetBodyHeight() const override;

  /// Out of everybody's sight, until it is reset.
  void HideCar();
  virtual void HideCarOnline();
  void SetPrivateCarPosition(Vector3 pos, const Quaternion& rot);
  void SetCarFromProps(Vector3 position, const Quaternion& rotation);

  // --- On the road (CarBehaviorDriving.cpp) ---
  float angularVelocityY = 1.2f;  // radians a second, of the spin after a crash
  float forcedBreakMult = 250;
  float downForceMaxDist = 1.1f;
  float downMult = 225;
  PushKind downForceMode = PushKind::Force;
  float firstBoost = 5000, continuousAmount = 500;  // impulses of its first step, and of all later ones
  float jumpForce = 5000;
  float boostTrailsLerp = 2;
  std::vector<Ref<Trail>> boostTrails;
  std::vector<Ref<Particles>> boostParticles;
  std::vector<Ref<Animator>> deerAnimators;  // are told its speed

  bool isNeeded = false;  // there is no other one for its driver: an empty tank gets some by itself
  bool applyDownForce = true;
  bool isFlaing = false;  // in the air
  bool onSpringboardJump = false;
  Vector3 springboardJumpStartPos;
  // What a copy of another player's car guesses of its movement, five times a second.
  float currentSpeedOnline = 0;  // the way since the last guess
  float currentDirectionOnline = 0;
  float currentSteerDirectionOnline = 0;

  void PhysicsStep() override;
  void Update() override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;
  float GetCurrentSpeed() const override;
  float GetMaxSpeed() const override;
  /// -1 in reverse gear, else 1.
  float GetCurrentDirection() const;
  void ForcedBrake();
  void FillReserve();
  void SpringboardJumpLanding();
  void ReEnableDownForce();

  // --- Where its gun points (CarBehaviorAim.cpp) ---
  float aimTime = 25;

  void LateUpdate() override;

  // --- Icon, upgrades and blinking (CarBehaviorLooks.cpp) ---
  Ref<Material> blinkingMaterial;

  bool setIconMiniMap(bool val) override;
  /// The player's own car takes what he has bought for the product of that id.
  void ApplyCarUpgradesRPC(const std::string& carName) override;
  /// Factors on what it was built with. No skin leaves the one that it has.
  void ApplyCarUpgrades(float maxSpeedCoef, float engineTorqueCoef, float maxHealthCoef,
                        float steeringHelperStrengthCoef, const std::string& newSkin);
  /// A ghost, until it is stopped and no other car stands in it.
  void StartBlinking();
  void StopBlinking() { needBlinking = false; }
  /// The same while nothing is heard of its driver: in his own game he has driven on.
  void BlinkWhileUnheard();
  bool IsBlinking() const { return needBlinking || blinkingIE.IsRunning(); }
  void ToggleRenderers(bool enable);
  /// Of all its materials.
  void SetRenderQueue(int renderQueue);

 private:
  void SwitchOffParts();
  Routine SwitchOffPartsLater();
  void SwitchDisplayWheels(bool areOn);
  void ToggleTankArrows();
  Routine BrakeToStand();

  void BurnFuel();
  void WaitForFuel();
  void PressDown();
  void UpdateGroundType();
  void FollowDriver();
  void CountDistance();
  void ShowBoost();
  void Spin(const Collision& collision);
  Routine OnlineMovment();
  static Routine EnableDownForceOnLanding(Ref<CarBehavior> car);

  void ShowAim();
  void ShowAimMarkers(bool areShown);

  void SetIconByTeam();
  static Routine SetIconByTankTeam(Ref<CarBehavior> car);
  const std::vector<Ref<BlinkingTrigger>>& BlinkingTriggers();
  bool IsUnheard() const;
  Routine Blink();

  Ref<SceneObject> onActiveCarParrent;
  RoutineHandle _switchingOff, _disableCarWithDelay, _coroutineOnline;

  Vector3 lastPosition;  // a frame ago; zero while unknown
  bool _wasBoosting = false;
  float currentBoostTrailTime = 0;

  float initialMaxSpeed = 0, initialEngineTorque = 0, initialSteeringHelperStrength = 0, initialDamage = 0;
  int initialMaxHealth = 0;
  bool needBlinking = false;
  RoutineHandle blinkingIE;
  std::vector<Ref<BlinkingTrigger>> blinkingTriggers;
};
