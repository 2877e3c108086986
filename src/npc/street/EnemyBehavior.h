#pragma once

#include <memory>
#include <string>
#include <vector>

#include "combatants/health/Humanoid.h"
#include "engine/core/Event.h"
#include "engine/physics/Layers.h"
#include "foundation/storage/settings.h"
#include "npc/logic/LogicController.h"
#include "npc/street/EnemyKinds.h"

class AnimationSet;
class CapsuleCollider;
class EnemyAreaBehavior;
class Mesh;
class MobParameters;
class SectorMobManager;
class Texture;

/// Somebody in the streets of the offline city: a passer-by, a gangster, a policeman. His mind (`logicController`) says
/// where he goes and MobNavigationController takes him there; he himself sees, shoots, is hurt and dies. One body lives
/// many lives, each begun by MobSpawned.
class EnemyBehavior : public Humanoid, public ILogicAssigner {
 public:
  static thread_local Event<EnemyBehavior&> OnKilledByMe;

  // --- What his template says ---
  BehaviorModel behaviorModel = BehaviorModel::Aggressive;
  LayerMask collisionLayer = Layers::None;  // what blocks his sight, and the player
  float rotSpeed = 0;
  float spread = 1;
  Ref<SceneObject> weaponHolder;  // none: he is never armed
  Ref<SkinnedRenderer> meshInCam;
  std::vector<Ref<Mesh>> skins;      // by their numbers
  std::vector<int> voices;           // of who has that skin
  Ref<MapItem> iconAgroZoneMiniMap;  // may be none
  bool isShocked = false;            // he neither looks nor shoots

  // --- What this life was given ---
  Ref<SectorMobManager> sectorMobManager;
  Vector3 initPosition;
  Quaternion initRotation;
  EnemyType enemyType = EnemyType::Fireman;
  int skinNumber = 0;
  float scale = 0;
  float normalSpeed = 0, chaisingSpeed = 0;
  std::string weaponKey;
  float dPS = 0;
  int accuracy = 0;                    // per cent
  Ref<AnimationSet> animatorOverride;  // without a weapon in hand
  std::string poolName;
  bool isSlave = false;
  MoneyType RewardIn = MoneyType::Cash;
  int moneyReward = 0, expirienceReward = 0;
  int percentForDropMoney = 0, percentForDropExperience = 0;
  int itemChanceDrop = 0, ammoDropCh = 0, healthDropCh = 0, jetpackDropCh = 0;

  // --- How he is ---
  bool isAggressive = false, isTimid = false, isPolice = false;
  EnemyState currentState = EnemyState::Aggressive;
  Ref<SceneObject> playerTarget;  // the player, or his car
  bool carDamage = false;         // knocked down
  bool waitRespawn = false;       // dead for long enough to be placed again
  Ref<BaseWeapon> weaponScript;
  Ref<EnemyAreaBehavior> enemyAreaBehavior;
  Ref<CapsuleCollider> capsCollider;

  // --- Life (EnemyBehavior.cpp) ---
  void Init() override;
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

  /// Half a second after he is armed he comes to life; after another half he raises "MobPlased".
  void MobSpawned(Vector3 position, const Quaternion& rotation, const MobParameters& element, int mobLevel,
                  const Ref<SectorMobManager>& sector);

  LogicController& logicController();
  void OnLogicEvent(mobLogicEvent name, const ValueList& args) override;
  void SendToLogic(mobAssignerEvent name, const ValueList& args = {});
  void SwitchEnemyState(EnemyState state);
  void SwitchEnemyBehaviourModel(BehaviorModel model);
  /// He forgets his target.
  void CheckPlayerDeath();

  void StartAnimator(float speed);
  void StopAnimator();
  using Humanoid::SetSkin;
  void SetSkin(const Ref<Texture>& texture);
  bool ShowInCam() const;
  void SetupMiniMapIcons();
  void ShowAgroZone(bool show);

  // --- Fighting (EnemyBehaviorCombat.cpp) ---
  float updateTimer = 0;  // seconds between two looks at the player, and so between two shots
  float reload = 0;       // a round's share of the time for reloading

  bool isPlayerVisible() const;
  /// Within a second and a half.
  void toggleGun(bool show);
  bool checkAccuracy() const;
  void Reload();

  // --- Being hurt (EnemyBehaviorDamage.cpp) ---
  /// Somebody to practise on: who beats him has beaten nobody.
  bool IsDummy() const;
  using Mortal::GetDamage;
  void GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) override;
  void GiveDmgs() { GetDamage(0, DamageType::Non, 1); }
  void Kill(int id, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  void lowDamageCar(int damage) { KnockDown(damage); }
  void highDamageCar(int damage) { KnockDown(damage); }
  void wakeUpAfterCar();
  void showOurGun();
  void Scream();
  /// All of them.
  void SetComponentCollider(bool active);
  /// For a moment he is solid.
  void ChangeTriggerColliderEnemy();
  void VklIsTrigColliderEnemy();

 private:
  void TakeParameters(const MobParameters& element, int mobLevel);
  void initEnemy();
  void ResetEnemyParameters();

  Routine initWeapon();
  void TakeWeapon(const BaseWeapon& original);
  void TuneWeapon();
  Routine ShowGun();
  Routine HideGun();
  Routine MyUpdate();
  void updateBehavior();
  void updateTarget();
  void Aggressive();
  void Passive();
  void Chase();
  void ReportPlayer(mobAssignerEvent name);
  Vector3 AimPoint() const;
  void rotateToTarget(Vector3 target);
  void LowerGun();

  void CryOut(bool isHurt);
  void KnockDown(int damage);
  void LeaveDoll();
  Routine reset();

  std::unique_ptr<LogicController> _logicController;
  EnemyState previousState = EnemyState::Aggressive;  // at the last look
  bool lastShoot = false;                             // his gun is raised
  RoutineHandle curEnumerator;                        // draws or holsters it
};
