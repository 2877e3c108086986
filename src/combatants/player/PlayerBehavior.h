#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "combatants/health/Humanoid.h"
#include "combatants/player/PlayerCollider.h"
#include "engine/physics/Layers.h"
#include "net/properties/NetPlayerProps.h"

class AudioClip;
class BaseWeapon;
class BuffController;
class CharacterController;
class ControllsModifire;
class EffectDisplayer;
class EnemyWatcher;
class EntityBehavior;
class IKControl;
class JetpackBehavior;
class LootMountManager;
class NetPlayer;
class OpticalAIMShower;
class PlayerBuffManager;
class PlayerInventory;
class PlayerNick;
class PlayerOutlineShader;
class PlayerSpawnPointsManager;
class PlayerStateController;
class PlayerTransformNet;
class ThirdPersonController;
class WeaponManager;
enum class Team : int;

/// The character of a player. The copy on his own device is mine: it does what he wants and tells the others. Theirs
/// follow its state stream (`lerpScript`), its remote calls and the properties of its player (`props`).
///
/// Each topic below has a source file of its own.
class PlayerBehavior : public Humanoid {
 public:
  /// Where a new character waits for its first spawn, and a dead one for the next.
  static constexpr Vector3 ParkingPlace{0, 1000, 0};

  /// The character of whoever plays here; none outside of a match.
  static Ref<PlayerBehavior> MyPlayer();

  // --- Notices about players ---
  static thread_local Event<PlayerBehavior&> OnDead;
  static thread_local Event<PlayerBehavior&> OnDestroyPlayer;
  static thread_local Event<PlayerBehavior&> OnChangeIsDead;
  static thread_local Event<PlayerBehavior&> OnChangeIsImmortal;
  static thread_local Event<PlayerBehavior&> OnTeamChange;
  static thread_local Event<const KillInfo&, int, const std::string&> OnNewKill;  // somebody else's: killer, killed
  // and about the one who plays here
  static thread_local Event<> OnDeadMyPlayer;
  static thread_local Event<> OnRespawnMyPlayer;
  static thread_local Event<> OnGetInCar;
  static thread_local Event<> OnGetOutCar;
  static thread_local Event<int> Redness;  // his new health

  // --- Neighbours on the character; those that the template leaves empty are found ---
  Ref<ThirdPersonController> tController;
  Ref<CharacterController> cController;
  Ref<PlayerStateController> playerStateController;
  Ref<PlayerTransformNet> lerpScript;
  Ref<WeaponManager> weaponManager;
  Ref<IKControl> ikControl;
  Ref<EffectDisplayer> effectDisplayer;
  Ref<BuffController> buffController;
  Ref<PlayerBuffManager> buffManager;  // of my player only
  Ref<PlayerInventory> playerInventory;
  Ref<LootMountManager> productMountManager;
  Ref<OpticalAIMShower> opticalAimer;
  Ref<PlayerNick> playerNickLableScript;
  Ref<PlayerOutlineShader> playerOutlineShader();
  Ref<ControllsModifire> iamStair();
  Ref<PlayerSpawnPointsManager> SpawnPointsManager();

  // --- Body ---
  Ref<SceneObject> playerMesh;  // carries the renderer of the body
  Ref<Renderer> mainRenderer;
  Ref<SceneObject> headTransform, chestTransform;
  Ref<SceneObject> fpsCamPivot;  // between the eyes
  Ref<SceneObject> headCollider;
  Ref<Collider> bodyCollider;
  Ref<SceneObject> CarHitCollider;  // what vehicles hit
  Ref<SceneObject> carHitCollider;  // off while the character is
  Ref<SceneObject> enemyCollider, eCollider;
  Ref<EnemyWatcher> enemyWatcher;
  std::vector<PlayerCollider> collidersOnPlayer;
  std::vector<Ref<SceneObject>> arrayBonesForRagdoll;
  std::vector<Ref<SceneObject>> arrGameObjInPlayer;   // shown and hidden with the body
  std::vector<Ref<SceneObject>> _activateMeshForFPS;  // seen from between the own eyes only

  // --- Who it is (PlayerBehavior.cpp) ---
  int indPlayer = -1;  // the number of the view; -1 offline
  std::optional<NetPlayerProps> props;
  bool isPrivateRoom = false;  // the room has a password
  bool isReconnect = false;    // made anew after the connection was lost
  bool isZombie = false;

  std::string nick() const { return props ? props->nickname : std::string(); }
  /// "-1" while nobody knows it.
  std::string GetIdParticipant() const;
  bool StartPVPInProps() const;
  void StartCheckAnimationMove();

  /// What the player tells the others about himself. Each leaves with the next batch of his properties.
  static void ClearProps();
  static void UpdateCarProps(bool isInCar, int vehicleId);

  void Init() override;
  void Wake() override;
  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;
  void Update() override;

  // --- Sides and leadership (PlayerBehaviorRules.cpp) ---
  double becomeLeaderTime = 0;  // 0: does not lead

  Team localTeam() const { return _localTeam; }
  void SetLocalTeam(Team team);
  /// Still known after the teams were cleared.
  Team LastLocalTeam() const;
  /// Of the one who plays here; he is not his own.
  bool IsTeammate() const;
  static bool IsTeammate(const Ref<PlayerBehavior>& mate);
  bool imLeader() const { return _imLeader; }
  /// Takes the lead from all others.
  void SetImLeader(bool isLeader);
  /// Has more points than everybody else.
  static bool IsLeader(const PlayerBehavior& player);

  void SetIsImmortal(bool isImmortal) override;

  // --- Shown, hidden, switched on and off (PlayerBehaviorRules.cpp) ---
  bool visible = true;
  bool FPSCameraEnabled = false;
  double startInvisibleTime = -1;
  float invisibleAlphaForOurPlayer = 0.5f;
  float invisibleAlphaForOtherPlayers = 0;

  float invisibleAlpha() const;
  void SetStartInvisibleTime();
  /// Body and weapon; controls, colliders and scripts go on.
  void SetVisiblePlayerBesidesControl(bool isShown);
  /// Off, it stands still, and nobody can run into it.
  void SetActiveComponentBesidesControl(bool isActive);
  void SetVisibleOnlyMeshObjPlayer(bool isShown);

  // --- Vehicles (PlayerBehaviorVehicles.cpp) ---
  Ref<EntityBehavior> carIWantGet;
  Ref<EntityBehavior> lastCar;  // until a second after leaving it; it does not run him over
  Ref<SceneObject> indicatorObject;
  bool damageFromCar = false;  // seated, thrown, or just knocked down: no vehicle hurts him
  bool isGetOutCarForOffline = false;
  float traveledDistanceInCar = 0;

  const Ref<EntityBehavior>& CurrentCar() const { return _currentCar; }
  void SetCurrentCar(const Ref<EntityBehavior>& car);
  bool IsDriver() const;
  static bool IsMyCurrentVehicle(const Ref<EntityBehavior>& vehicle);
  /// Asks the master for a seat in the vehicle next to him.
  void GetInCar();
  void CanIGetinCar(int idPlayer, int carId);
  /// On this copy. Without `info` he takes the seat that his properties name, if they do.
  void GetInCarWithConfirmation(int viewId, int carId, bool isDriver, const CallInfo& info = {});
  bool CanGetOutOfCar() const;
  void GetOutOfCar(bool withAnim) override;
  void ShowGetOutOfCarAnim(bool left);
  /// The vehicle has taken his seat away.
  void OnKickedOut();
  /// Thrown off a motorbike.
  void CrushOnCar(int damague);
  /// Run over by the driver of that view.
  void DamageCar(int demag, int idKiller, bool lowDamage);
  void WakeUpInWater();
  void showOurGun();
  void ResetLastCar();
  void EnableLerpScript();

 private:
  int SeatToTake(const EntityBehavior& vehicle, bool isDriver, bool isByMaster) const;
  void Board(EntityBehavior& vehicle, int seat, bool isDriver);
  void OnSeatEntry(const Ref<Object>& vehicle, const ValueList& args);
  void StopActingOnFoot();
  void OnSeatReached(const Ref<Object>& vehicle, const ValueList& args);
  void WeaponByGetInCar(const Ref<BaseWeapon>& weapon);
  void WeaponByGetOutOfCar();
  void BeginLeaving();
  void OnExitStart(const Ref<Object>& vehicle, const ValueList& args);
  void OnExitEnd(const Ref<Object>& vehicle, const ValueList& args);
  void OnCrush(const Ref<Object>& vehicle, const ValueList& args);
  void TellOfLeaving(const EntityBehavior& vehicle);
  void FinishLeaving(EntityBehavior& vehicle);
  void RestoreControls();
  void OnEndGetOut();

 public:

  // --- Ground and water (PlayerBehaviorSurroundings.cpp) ---
  LayerMask checkGroundTypeLayers = Layers::None;
  LayerMask checkHeadInWaterMesh = Layers::None;
  LayerMask canShootHereLayerMask = Layers::None;
  float rayChkGroundTypeDest = 1.25f;
  float rayLenght = 0.7f;        // the share of the way to the muzzle that must be free while lying
  Ref<SceneObject> playerParom;  // the ferry under the feet
  Vector3 lastPosition;          // a frame ago; zero while unknown
  float traveledDistanceOnFoot = 0;
  float traveledDistanceInWater = 0;

  bool isGrounded() const { return _isGrounded; }
  void SetIsGrounded(bool value);
  bool inWater() const { return _inWater; }
  void SetInWater(bool value);
  bool onLadder() const { return _onLadder; }
  void SetOnLadder(bool value);
  bool inParom() const { return _inParom; }
  void SetInParom(bool value);
  void CheckGroundType();
  void CheckGroundTypeNotMine();
  /// From two units above the feet down to it; -1 in the water and out of its reach.
  float GetDistanceToWater() const;

  // --- Weapon in hand (PlayerBehaviorWeapon.cpp) ---
  bool isShootingFromButton = false;
  bool isForceChangeWeapon = false;
  bool inAimFrom3DTouch = false;
  bool inAdditionalAim = false;
  bool currentAimMode = false;

  /// None with empty hands.
  Ref<BaseWeapon> Weapon() const;
  /// He wants to shoot, and can.
  bool isShooting() const;
  void SetIsShooting(bool value);
  /// What the others see of it.
  bool isShootingFlow() const;
  bool CanIShootHere() const { return _canShootHere; }
  void SetCanShootHereAndNow();
  /// After the cameras have moved.
  void UpdateWeapon();
  void InvokedUnholdShoot();
  void SwitchAimMod(bool isAiming);
  // STAND-IN: nothing shocks a player
  bool isShock() const { return false; }
  bool isSniperModeEnabled() const;
  void ShowOpticalAimer(bool from3DTouch);
  void HideOpticalAimer();
  void StartAdditionalAiming(bool from3DTouch);
  void StopAdditionalAiming();
  /// Of the movements of shooting and reloading.
  // STAND-IN: WeaponAnimatorWrapper is not told
  void RefreshWeaponAnimationReloadSpeed() {}

  // --- Skins (PlayerBehaviorWeapon.cpp) ---
  void SetSkinFromProps(const std::string& skinId);
  /// The others see it too.
  void ChangeSkin(const std::string& skinId);

  // --- Players near mine (PlayerBehaviorNearness.cpp) ---
  float minDistance = 125;

  void ToggleSearchingClosePlayers(bool isSearching);
  bool closeToMine() const { return _closeToMine; }
  void SetCloseToMine(bool isClose);
  float minSqrDistance() const { return minDistance * minDistance; }
  /// Asks the match to take over what his properties say, as soon as they are there.
  void UpdatePlayer();

  // --- Hits (PlayerBehaviorDamage.cpp) ---
  int reduceArmorProcent = 0;  // what body armour and helmet take off
  int reduceHelmetProcent = 0;

  using Humanoid::GetDamage;
  void GetDamage(float damage, DamageType damageType, int idKiller, Vector3 positionKiller,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) override;
  void SetHealth(int value) override;
  void SetIsDead(bool value) override;
  Vector3 GetPositionForChargeHit() const override;
  /// Written on the killer's device, for the events that follow a kill.
  void SetPlayerLastDamageInfo(Mortal& target, bool isHeadshot, WeaponTypeSpecific weaponTypeFromRPC,
                               const Ref<Product>& weaponProduct);

  // --- Death and points (PlayerBehaviorDeath.cpp) ---
  int DeathCount = 0;
  std::map<int, int> victinIDs;  // how often he killed whom, by views

  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  int Points() const { return _points; }
  void SetPoints(int value);
  int RoundScore() const { return _roundScore; }
  void SetRoundScore(int score) { _roundScore = score; }
  /// Off, each remembers whether it was on.
  void SwitchOnPlayerColliders(bool isOn);
  void HideDeadPlayer();

  // --- Respawn (PlayerBehaviorRespawn.cpp) ---
  bool canRespawnNow = true;
  bool respawnInProgress = false;  // until its protection ends
  double timeOfRespawn = 0;        // by the clock that is never slowed

  float GetTimeForRespawn() const { return timeForRespawn; }
  /// At the beginning of a round.
  void FirstSpawn(float resetTime);
  /// To a spawn point of his choice.
  void resetLocal();
  void reset(Vector3 position, Quaternion rotation);
  using Humanoid::Respawn;
  void Respawn(Vector3 position, Quaternion rotation);
  void CancelRespawn();
  /// Ends the protection.
  void ressurect();

  // --- Downed: waits for a party mate (PlayerBehaviorDowned.cpp) ---
  bool waitingResurrection = false;
  bool resurrectionInProgress = false;
  bool canResurrectOnline = false;  // what his own device says
  int resurrectionsCount = 0;
  float resurrectionHPDecreaseSpeed = 2;
  std::vector<int> resurrectionHPSettings;  // for the first time, the second …
  Ref<Collider> resurrectionTrigger;

  bool canResurrect();
  int currentResurrectionHP() const { return _currentResurrectionHP; }
  void SetCurrentResurrectionHP(int points);
  int GetMaxResurrectionHP() const;
  int GetResurrectionHP() const;
  void OnStartWaitingResurrection();
  void OnStopWaitingResurrection();

  // --- Off the ground (PlayerBehaviorAirborne.cpp) ---
  bool inPlane = false;
  bool isFreeFalling = false;
  bool inParachute = false;
  LayerMask collisionLayerForDive = Layers::None;
  Ref<AudioClip> soundJump;

  void ActivateJetpack();
  void DeactivateJetpack();
  /// Those that he laid and could still set off.
  // STAND-IN: no grenade (GrenadeWeapon) is laid, and none removed
  void RemoveAllGrenade() {}
  void SetVisibleJetpack(bool isShown);
  void SwitchLadder(bool isOn);
  void PlaySoundJump();
  /// A long drop has ended on the ground.
  void animDropAfterFlyDown();
  void animDropAfterFlyDownOnline();
  void alreadyDontFly();
  /// A drop has ended in the water.
  void DiveUnderWater();
  /// The camera went between the eyes, or back out.
  void SwitchFPSCameraMode(bool isEnabled);

 private:
  Ref<NetPlayer> Owner() const;
  /// In some modes nobody goes on foot.
  static bool StartsInVehicle();
  void FindOwnParts();
  static void MoveToLayerOfOthers(SceneObject& part);
  void OnChangeWeapon(const Ref<BaseWeapon>& weapon);
  void DisconnectNet();
  Routine UpdatePropsInEditor();

  static bool IsPartyMate(const PlayerBehavior& player);
  static void ElectLeader();
  void ImmortalOutlineChangeColor();

  void UpdateMine();
  void CountDistance();
  void RefreshWaterState();
  bool LiesWithMelee() const;
  bool HasShootingRoom() const;
  Ref<JetpackBehavior> Jetpack() const;
  Routine SearchClosePlayers();
  Routine UpdateFromProps();

  void HurtDowned(float damage, DamageType damageType, int idKiller, Vector3 positionKiller,
                  std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId);
  void CountDownResurrection();
  void ManageOtherWaitingRessuractionState();
  void KillByLastDamager();
  void ResetEffects();
  void DieHere(int killerView);
  void CountKill(int killerView);
  Routine CheckMovementAfterDead();
  void ResetMovement();
  void RespawnHere();
  Routine WaitAfterSpawn();

  Ref<PlayerOutlineShader> _playerOutlineShader;
  Ref<ControllsModifire> _iamStair;
  Ref<PlayerSpawnPointsManager> _spawnPointsManager;
  Ref<EntityBehavior> _currentCar;

  Team _localTeam{0};
  Team _lastLocalTeam{1};  // a new player counts as of the first team
  bool _imLeader = false;
  int _points = 0;
  int _roundScore = 0;

  bool _inWater = false;
  bool _isGrounded = false;
  bool _onLadder = false;
  bool _inParom = false;
  bool _isDiving = false;
  bool _isShooting = false;
  bool _canShootHere = true;
  bool _lastShoot = false;

  bool _closeToMine = false;
  bool _isNearnessNew = true;
  RoutineHandle _searchingClosePlayers;

  int _currentResurrectionHP = 100;
  float _resurrectionHPStep = 0;  // lost since the last whole point
  bool _lastWaitingResurrection = false;

  RoutineHandle _waitAfterSpawn;
  bool _cameraWasDragging = false;
};
