#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "combatants/health/Humanoid.h"
#include "combatants/player/PlayerCollider.h"
#include "combatants/player/PlayerSpecialProperty.h"
#include "engine/physics/Layers.h"
#include "net/properties/NetPlayerProps.h"

class AudioClip;
class BaseWeapon;
class BuffController;
class CharacterController;
class CommonTransformNet;
class ControllsModifire;
class EffectDisplayer;
class EnemyWatcher;
class EntityBehavior;
class IKControl;
class JetpackBehavior;
class LootMountManager;
class FreeFallController;
class NetPlayer;
class OnChargeExplosionWidhDetonator;
class OnChargeMine;
class OpticalAIMShower;
class ParachuteBehavior;
class Particles;
class PlayerAimBounds;
class PlayerAreaBehavior;
class PlayerBuffManager;
class PlayerInventory;
class PlayerNick;
class PlayerOutlineShader;
class PlayerSpawnPointsManager;
class PlayerStateController;
class PlayerTransformNet;
class ProductEquippableWeapon;
class RagdollController;
class PointerPanel;
class SwitchFPSCamera;
class ThirdPersonController;
class WeaponManager;
class WearableGraphicManager;
class WearableGraphicSynchronize;
enum class BuffType : int;
enum class Team : int;

/// What a player does and undergoes in one life, beside his motion. Each respawn begins it anew.
struct PlayerLife {
  bool isShootingFromButton = false;
  bool isShootingFromCharge = false;  // the blow at the end of a dash
  bool isForceChangeWeapon = false;
  bool inAimFrom3DTouch = false;
  bool inAdditionalAim = false;
  bool damageFromCar = false;  // seated, thrown, or just knocked down: no vehicle hurts him
};

/// His way from the plane to the ground: one stage after the other, and over as a whole wherever it ends.
struct PlayerDrop {
  bool inPlane = false;
  bool isFreeFalling = false;
  bool inParachute = false;

  bool IsInTheSky() const { return inPlane || isFreeFalling || inParachute; }
};

/// What he has done in one round, beside his points. Each begins it anew.
struct PlayerRound {
  int DeathCount = 0;
  int resurrectionsCount = 0;
  std::map<int, int> victinIDs;  // how often he killed whom, by views
};

/// The character of a player. The copy on his own device is mine: it does what he wants and tells the others. Theirs
/// follow its state stream (`lerpScript`), its remote calls and the properties of its player (`props`).
///
/// Each topic below has a source file of its own.
class PlayerBehavior : public Humanoid, public PlayerLife, public PlayerDrop, public PlayerRound {
 public:
  /// Where a new character waits for its first spawn, and a dead one for the next.
  static constexpr Vector3 ParkingPlace{0, 1000, 0};

  /// In the place of a killer's view: the closing zone of a battle royale.
  static constexpr int KilledByZone = -98989;

  /// The character of whoever plays here; none outside of a match.
  static Ref<PlayerBehavior> MyPlayer();
  /// That of the one who plays here.
  static bool IsMyView(int view);

  // --- Notices about players ---
  static thread_local Event<PlayerBehavior&> OnDead;  // as his own game says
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
  Ref<CommonTransformNet> lerpScriptCommon;  // all that is heard of him from far away
  Ref<WeaponManager> weaponManager;
  Ref<IKControl> ikControl;
  Ref<EffectDisplayer> effectDisplayer;
  Ref<BuffController> buffController;
  Ref<PlayerBuffManager> buffManager;  // of my player only
  Ref<PlayerInventory> playerInventory;
  Ref<LootMountManager> productMountManager;
  Ref<OpticalAIMShower> opticalAimer;
  Ref<PlayerNick> playerNickLableScript;
  std::string _ravloShader = "WorldText";  // of his name in a battle royale
  Ref<PlayerAreaBehavior> areaBehavior;
  Ref<PlayerAimBounds> aimBounds;
  Ref<WearableGraphicManager> wearableGraphicManager;
  Ref<WearableGraphicSynchronize> wearableGraphicSynchronize;
  Ref<PlayerOutlineShader> playerOutlineShader();
  Ref<ControllsModifire> iamStair();
  Ref<PlayerSpawnPointsManager> SpawnPointsManager();

  // --- Body ---
  Ref<SceneObject> playerMesh;  // carries the renderer of the body
  Ref<Renderer> mainRenderer;
  Ref<SceneObject> headTransform, chestTransform;
  Ref<SceneObject> fpsCamPivot;  // between the eyes
  Ref<SwitchFPSCamera> fpsCamera;
  Ref<SceneObject> headCollider;
  Ref<Collider> bodyCollider;
  Ref<SceneObject> CarHitCollider;  // what vehicles hit
  Ref<SceneObject> carHitCollider;  // off while the character is
  Ref<SceneObject> enemyCollider, eCollider;
  Ref<EnemyWatcher> enemyWatcher;           // of my player only,
  LayerMask collisionLayer = Layers::None;  // and what it looks at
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
  /// Lists him in the match, and tells that he has come.
  void setName(const std::string& name);
  static void UpdateParty();

  /// What the player tells the others about himself. Each leaves with the next batch of his properties.
  static void ClearProps();
  static void UpdateWearingPropsHashtable();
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
  /// Of the one who plays here; he is not his own. Also a friend in the city, whom one can hurt.
  bool IsTeammate() const;
  /// Whom he cannot hurt.
  static bool IsTeammate(const Ref<PlayerBehavior>& mate);
  /// By his number in the room.
  static bool IsTeammate(int ownerId);
  static bool AreInOneParty(const PlayerBehavior& a, const PlayerBehavior& b);
  bool imLeader() const { return _imLeader; }
  /// Takes the lead from all others.
  void SetImLeader(bool isLeader);
  /// Has more points than everybody else.
  static bool IsLeader(const PlayerBehavior& player);

  void SetIsImmortal(bool isImmortal) override;

  Color partyColor{1, 0, 1};
  /// Marks a party mate on the minimap, and prepares the pointer to him.
  void SetTeammateIcons();
  void InitPointer();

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
  bool isGetOutCarForOffline = false;
  float traveledDistanceInCar = 0;
  float traveledDistanceInAir = 0;  // by helicopter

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
  void CrushOnCar(int damague, const CallInfo& info = {});
  /// Run over by the driver of that view.
  void DamageCar(int demag, int idKiller, bool lowDamage);
  void WakeUpInWater();
  void showOurGun();
  void ResetLastCar();
  void EnableLerpScript();

 private:
  void DeclineSeat(int carId, bool isDriver);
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
  void SetSolid(bool isSolid);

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
  LayerMask weaponLayers = Layers::None;  // what his shots meet
  bool currentAimMode = false;

  /// None with empty hands.
  Ref<BaseWeapon> Weapon() const;
  /// He wants to shoot, and can.
  bool isShooting() const;
  /// Whether or not he can.
  bool HoldsTrigger() const { return _thisLife.isShooting; }
  void SetIsShooting(bool value);
  /// What the others see of it.
  bool isShootingFlow() const;
  bool CanIShootHere() const { return _thisLife.canShootHere; }
  void SetCanShootHereAndNow();
  /// After the cameras have moved.
  void UpdateWeapon();
  void InvokedUnholdShoot();
  void SwitchAimMod(bool isAiming);
  bool isShock() const { return false; }
  bool isSniperModeEnabled() const;
  void ShowOpticalAimer(bool from3DTouch);
  void HideOpticalAimer();
  void StartAdditionalAiming(bool from3DTouch);
  void StopAdditionalAiming();
  /// The weapon is put away meanwhile; the others see it too.
  void PlayHealingAnimationOnline(float healSpeedMulti);
  void StopHealingAnimationOnline(bool withInterapt);
  /// Whether a ray from there meets him first: to his head, and where that meets nothing, to his body.
  bool RaycastToPlayer(Vector3 positionFrom, float distance, LayerMask layers) const;

  // --- What he wears makes better or worse (PlayerBehaviorEquipment.cpp) ---
  std::vector<PlayerSpecialProperty> playerSpecialProperties;
  Event<> refresSpecialProperties;  // after each change of them

  void AddSpecialProperty(const std::vector<PlayerSpecialProperty>& properties);
  void RemoveSpecialProperty(const EquipmentItem& item);
  /// Of the movements of shooting and reloading.
  void RefreshWeaponAnimationReloadSpeed();
  /// The product of all of that kind; 1 where it is not above 0.
  float GetSpecialPropertiesMultiplier(EquipmentSpecialProperty type) const;
  int GetSpecialPropertiesAdder(EquipmentSpecialProperty type) const;
  bool ExistsSpecialProperties(EquipmentSpecialProperty type) const;
  float GetWeaponDamageMultiplier(const BaseWeapon& weapon) const;
  float GetMobilityMultiplier() const { return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::Mobility); }
  float GetSpreadMultiplier() const { return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::WeaponSpread); }
  float GetSwimmingMultiplier() const {
    return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::SwimmingSpeed);
  }
  float GetJumpMultiplier() const { return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::JumpHeight); }
  float GetReloadTimeMultiplier() const { return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::ReloadTime); }
  float GetTimeBetweenShotsMultiplier() const {
    return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::WeaponFireRate);
  }
  float GetCashMultiplier() const { return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::AddCash); }
  float GetRestectMultiplier() const { return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::AddRestect); }
  float GetJetpackFuelMultiplier() const {
    return GetSpecialPropertiesMultiplier(EquipmentSpecialProperty::JetpackFuel);
  }
  int GetMaxAmmoAdder() const { return GetSpecialPropertiesAdder(EquipmentSpecialProperty::MaxAmmo); }
  bool ImmunToDamageFromFalling() const {
    return ExistsSpecialProperties(EquipmentSpecialProperty::ImmunDamageFromFalling);
  }

  // --- Skins (PlayerBehaviorWeapon.cpp) ---
  void SetSkin(const std::string& id) override;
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
  /// The same without waiting, where they say that he rides or is dead and this copy does not.
  static void ImmediateUpdate(PlayerBehavior& player);

  // --- Hits and healing (PlayerBehaviorDamage.cpp) ---
  int maxHealthDefault = 100;  // without buffs
  float restoredHealth = 0;    // since the last reward for it

  using Humanoid::GetDamage;
  void GetDamage(float damage, DamageType damageType, int idKiller, Vector3 positionKiller,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) override;
  void ShowNormalDamage() override;
  void SetHealth(int value) override;
  void SetArmor(int value) override;
  void ShowHealth() const;
  void SetIsDead(bool value) override;
  void SetHeal(float amount, int idHealer) override;
  Vector3 GetPositionForChargeHit() const override;
  /// Written on the killer's device, for the events that follow a kill.
  void SetPlayerLastDamageInfo(Mortal& target, WeaponType type, const Ref<Product>& weapon);
  /// What buffs add to so much healing.
  int UseHealingEffectiveness(int healthValue) const;
  void UseHealthIncBuff();
  /// The maximum follows the buffs, and he keeps his share of it.
  void UseHealthChangeBuff();

  // --- Armour (PlayerBehaviorProtection.cpp) ---
  int reduceArmorProcent = 0;  // what body armour and helmet take off
  int reduceHelmetProcent = 0;

  /// After the worn item has changed.
  void SetArmorReduceProcent();
  void SetHelmetReduceProcent();
  /// What is left of it, 1 at least. Helmet or body armour wears by the rest.
  float ReduceDamageFromArmor(float damage, bool isHeadshot);
  /// The others learn what buffs take off his damage.
  void UseIncomingBodyDamageReductionBuff();
  void UseIncomingHeadDamageReductionBuff();

  // --- Death (PlayerBehaviorDeath.cpp) ---
  bool playerDeadReputationReduce = false;  // his next respawn costs him something
  Ref<RagdollController> myRagdoll;         // in the place of his body, until his respawn

  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  void ShowKill(DamageType damage) override;
  /// What his own game has said at that moment ends what was guessed on this copy.
  void FollowOwner(bool isDeadThere, int health, double time);
  /// On a copy that was only thought dead.
  void LiveOn();
  /// As his own game says. `isDead` may be a guess for a moment.
  bool HasDied() const;
  /// Off, each remembers whether it was on.
  void SwitchOnPlayerColliders(bool isOn);
  void HideDeadPlayer();

  // --- Kills and points (PlayerBehaviorKills.cpp) ---
  int Points() const { return _points; }
  void SetPoints(int value);
  int sessionCupsCount() const { return _sessionCupsCount; }
  void SetSessionCupsCount(int value);
  /// My player has killed the owner of that view.
  void OnKillOnlinePlayer(int victinId, const KillInfo& kill);
  void OnNewKillAction(int iKillerId, const std::string& killedPlayerId);

  // --- For the game modes (PlayerBehaviorModes.cpp) ---
  int myPlayerPlace = 0;  // from 1; 0 without a ranking
  bool IamWinner = false;
  bool playerReadyRace = false;      // nothing reads this yet
  bool recieveRespawnIndex = false;  // his place at the start of a race has come
  Ref<SceneObject> redFlag, blueFlag;
  Ref<SceneObject> _pointerIndicator;  // what pointers to him point at

  /// With no points and no score.
  void BeginRound();
  int RoundScore() const;
  void SetRoundScore(int score);
  /// In a mode without teams it also sorts the match's list of players.
  void UpdateMyPlayerPlace();
  void SetWinnerIcon(bool isWinner) { IamWinner = isWinner; }
  /// Whoever has set his team says so.
  void OnTeamChanged();
  void ChangeGroupNet(int group, int lastGroupId);

  void NotifyRaceEnded(float time);
  void SendCircle(int number, float time);
  void SendCheckPoint(int number, float time);
  void SendProgress(int laps, int checkPoint, float time);
  void AskRespawnIndex();
  /// From the master.
  void SendRespawnIndex(int index);
  // What arrives of them, and of a goal
  void NotifyRaceEnded(const std::string& nickname, float time);
  void CircleRPC(int number, float time);
  void CheckPointRPC(int number, float time);
  void ProgressRPC(int laps, int checkPoint, float time);
  void AskRespawnIndexRPC();
  void RecieveRespawnIndexRPC(int index);
  void BoostballGoalRPC(int team, int playerId, const std::string& playerName, Vector3 place, const CallInfo& info);

  /// A flag; the others see it too.
  void SwitchFlag(bool isCarried);
  /// A creature, on this device alone.
  void SwitchFlag(bool isCarried, const std::string& nameSprite);
  /// In this game only.
  void ShowFlag(bool isCarried);
  static void CorrectFlagAfterChangeTeam();
  void PointerPlayer(int team, const std::string& nameSprite, bool showPointer);
  Ref<PointerPanel> _pointer;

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
  /// On foot, with his weapon and his jetpack; nobody else is told.
  void showOurGunFromRespawnWithoutRPCVseRovnoEdition();
  /// Who was knocked down by a vehicle gets up once he lies still.
  void chkWakeUp();
  void wakeUpAfterCar() { damageFromCar = false; }

  // --- Remote charges and mines (PlayerBehaviorCharges.cpp) ---

  /// Laid by my player, the oldest first. An eleventh sets off the first.
  std::vector<Ref<OnChargeExplosionWidhDetonator>> listDetonatorGrenade;
  std::vector<Ref<OnChargeMine>> listDetonatorMine;

  void AddDentonatorGrenadeToList(OnChargeExplosionWidhDetonator& addGrenade);
  void RemoveGrenadeFromList(const OnChargeExplosionWidhDetonator& removeGrenade);
  void AddDetonatorMineToList(OnChargeMine& addMine);
  void RemoveExplosionMine(const OnChargeMine& removeMine);
  void ExplosionAllGrenade();
  void ExplosionAllMine();
  /// They hurt nobody.
  void RemoveAllGrenade();
  bool HaveLaidC4() const { return !listDetonatorGrenade.empty(); }

  void ShowButDetonator() const;
  void HideButDetonator() const;
  void HideButDetonatorIsEmptyList() const;

  /// Whatever explosive sticks to him: each game takes away its own.
  void DeactivateAllChargesOnline();
  void DeactivateAllCharges();

  // --- Downed: waits for a party mate (PlayerBehaviorDowned.cpp) ---
  static constexpr float timeOfRevival = 10;  // seconds

  bool waitingResurrection = false;
  bool resurrectionInProgress = false;  // somebody helps him up
  bool canResurrectOnline = false;      // what his own device says
  float resurrectionHPDecreaseSpeed = 2;
  float resurrectionRestoreHPPercent = 0.25f;  // as a share of his health
  std::vector<int> resurrectionHPSettings;     // for the first time, the second …
  Ref<Collider> resurrectionTrigger;           // whoever is to help stands within
  Ref<Particles> _resurrectionParticles;

  bool canResurrect();
  int currentResurrectionHP() const { return _currentResurrectionHP; }
  void SetCurrentResurrectionHP(int points);
  int GetMaxResurrectionHP() const;
  int GetResurrectionHP() const;
  void OnStartWaitingResurrection();
  void OnStopWaitingResurrection();
  /// All that he can still hold.
  void SwitchWeaponToKnuckles();

  Ref<PlayerBehavior> resurrectioningPlayer;  // whom my player helps up
  /// He takes time; another one may have been faster.
  void StartRessurection(PlayerBehavior& downed);
  void InterapRessurection();
  /// The time is over.
  void Ressuract(PlayerBehavior& downed);
  /// The number of whoever helps him up; 0: nobody.
  int HelperNumber() const { return _helper; }
  /// As his own game has said it at that moment.
  void FollowHelper(int number, double time);
  // What arrives of them
  void StartRessurectionRPC(int resurrectioningPlayerID, float ressuractionTime, const CallInfo& info);
  void InterapRessurectionRPC(int resurrectioningPlayerID, const CallInfo& info);
  void OnTriggerStay(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

  // --- From the plane to the ground (PlayerBehaviorDrop.cpp) ---
  Ref<FreeFallController> freeFallController;
  Event<> onPlayerLanded;

  void GetInPlane();
  void FreeFallStage();
  /// Opens his parachute, or leaves it. Each counts once.
  void ParachuteStage(bool enable);
  /// His own is made at the first call; the others learn of it.
  const Ref<ParachuteBehavior>& myParachute();
  // What arrives of them
  void InitParachute(int parachuteViewID);
  void InstantiateBackpackForFreeFall();
  void GetInParachute();
  void GetOutParachute();
  void DelayEnableMortality();

  // --- Off the ground (PlayerBehaviorAirborne.cpp) ---
  bool enableJetpackUse = true;
  LayerMask collisionLayerForDive = Layers::None;
  Ref<AudioClip> soundJump;

  void ActivateJetpack();
  void DeactivateJetpack();
  bool jetpackShow() const;
  void SetJetpackShow(bool isOn);
  bool jetpackParticleShow() const;
  void SetJetpackParticleShow(bool isOn);
  void EnableJetpackParticle();
  void DisableJetpackParticle();
  /// Of a free fall or a parachute, for its indicator.
  float GetCurrentVerticalSpeed() const;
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
  const std::vector<Ref<SceneObject>>& ActivateMeshForFPS() const { return _activateMeshForFPS; }

 protected:
  PlayerBehavior* AsMyPlayer() override { return isMine() ? this : nullptr; }
  float AfterProtection(float damage, DamageType damageType, int iKillerId) const override;
  void UpdateHealtsBar(float damage, int damagesCount) override;

 private:
  Ref<NetPlayer> Owner() const;
  /// In some modes nobody goes on foot.
  static bool StartsInVehicle();
  void FindOwnParts();
  static void MoveToLayerOfOthers(SceneObject& part);
  void OnChangeWeapon(const Ref<BaseWeapon>& weapon);
  void SetUpMine();
  void ShowOwnMapIcon();
  void SetUpCopy();
  void LeaveMatch();
  void DisconnectNet();
  Routine UpdatePropsInEditor();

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

  static DamageType DamageTypeOf(const BaseWeapon& weapon);
  Ref<Product> ProductInHand() const;
  void NoteHitBy(int killerView) const;
  void ShowWound(DamageType damageType, std::optional<Vector3> hitPoint);
  int FromBuffs(BuffType type, int value) const;
  Routine HealByBuffs();
  void CooldownCompleteBuff(const std::string& uId);
  float UseReductionDamageBuff(float damage, int iKillerId) const;

  void BeginDrop(const PlayerDrop& stage);
  void EndDrop();
  void LeavePlane();
  void ShowPack(bool isShown);
  void TellNewcomer(NetPlayer& newcomer);

  static bool IsPartyMate(const PlayerBehavior& player);
  void HideControlsWhileDowned();
  bool CanHelpUp() const;
  static Ref<PlayerBehavior> DownedMateIn(const Collider& trigger);
  Ref<PlayerBehavior> Helper() const;
  void SetHelper(int number);
  void ShowHelp(bool isHelping);
  bool CanBeHelpedBy(const Ref<PlayerBehavior>& mate) const;
  void WatchHelper();
  void CountDownResurrection();
  void ManageOtherWaitingRessuractionState();
  void KillByLastDamager();

  void ResetEffects();
  void StopActing();
  void Fall(int killerView, const std::string& killerWeaponId, Vector3 hitPoint);
  void TellOfDeath(int killerView, bool isHeadShot, const std::string& weaponId);
  void DieHere(int killerView, const std::string& killerWeaponId, Vector3 hitPoint);
  void OnMyDeath();
  Routine CheckMovementAfterDead();
  void FallAsMyRagdoll(const Ref<PlayerBehavior>& killer, const std::string& killerWeaponId, Vector3 hitPoint);
  void ShowDeathWindow(int killerView);
  void CountDeathOfAnother(int killerView);
  void FallBeforeKiller(PlayerBehavior& killer);
  /// The part that lies ahead of `aim` is pushed away from the weapon.
  static void UseWeaponForceOnRagdoll(const BaseWeapon& weapon, RagdollController& ragdoll, const SceneObject& aim);
  static void UseExplosionForceOnMyRagdoll(const std::string& weaponId, Vector3 hitPoint);
  Routine StayDead();

  void CountKillOfMine();
  void CountMyDeathForTheMode(int killerView);
  void TellOfKill(int killerView, bool isHeadShot, const std::string& weaponId);
  void TellOfMishap(int killerView);
  void PlayerDeadMessage(int idKiller, bool isHeadShot, const ProductEquippableWeapon& product, const std::string& inc);
  void PostKillNotification() const;

  void BeginLife();
  void RespawnHere();
  void RespawnCameras();
  void HideEffectPanels();
  Routine WaitAfterSpawn();
  Routine RespawnCoroutine();

  Ref<PlayerOutlineShader> _playerOutlineShader;
  Ref<ControllsModifire> _iamStair;
  Ref<PlayerSpawnPointsManager> _spawnPointsManager;
  Ref<EntityBehavior> _currentCar;

  Team _localTeam{0};
  Team _lastLocalTeam{1};  // a new player counts as of the first team
  bool _imLeader = false;
  int _points = 0;
  int _roundScore = 0;
  int _sessionCupsCount = 0;
  double _timeLastPlayDamage = 0;

  bool _inWater = false;
  bool _isGrounded = false;
  bool _onLadder = false;
  bool _inParom = false;

  /// The rest of what a life begins anew.
  struct Life {
    bool isDiving = false;
    bool isShooting = false;
    bool canShootHere = true;
    bool lastShoot = false;
    float resurrectionHPStep = 0;  // lost since the last whole point
    std::string hitBy = NoWeapon;  // as the last blow said
    RoutineHandle healingByBuffs;
  };
  Life _thisLife;

  bool _closeToMine = false;
  bool _isNearnessNew = true;
  RoutineHandle _searchingClosePlayers;

  int _currentResurrectionHP = 100;
  bool _lastWaitingResurrection = false;
  int _helper = 0;                  // the number of whoever helps him up,
  double _helperCalledAt = 0;       // and when the last call about that was sent
  bool _isHelperDismissed = false;  // by his own device, which waits for the others to hear of it
  std::vector<Ref<SceneObject>> _hiddenWhileDowned;

  Ref<ParachuteBehavior> _myParachute;
  Ref<SceneObject> _myBackPackForFreeFall;

  RoutineHandle _waitAfterSpawn;
  bool _cameraWasDragging = false;
};
