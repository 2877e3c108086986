/*
 * Runs the lives of one reusable street enemy and links his mind to his body. MobSpawned takes the
 * parameters, clears what the last life left, and starts the routines for his weapon and his
 * behaviour; OnDisable ends that life. Events go to the mind through SendToLogic, and its answers
 * reach OnLogicEvent, which here only switches the object on and sets the animation. isAggressive
 * and playerTarget decide whether EnemyAreaBehavior may change his state.
 */
#include "npc/street/EnemyBehavior.h"

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/MapTypes.h"
#include "match/GameController.h"
#include "npc/logic/EnemyLogicController.h"
#include "npc/mobs/MobGroup.h"
#include "npc/mobs/SectorMobManager.h"
#include "npc/navigation/MobNavigationController.h"
#include "npc/street/EnemyAreaBehavior.h"
#include "weapons/aiming/TargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(EnemyBehavior, Humanoid) {
  FIELD(behaviorModel);
  FIELD(collisionLayer);
  FIELD(rotSpeed);
  FIELD(spread);
  FIELD(weaponHolder);
  FIELD(meshInCam);
  FIELD(skins);
  FIELD(voices);
  FIELD(iconAgroZoneMiniMap);
  FIELD(isShocked);
  OPERATION(wakeUpAfterCar);
  OPERATION(showOurGun);
  OPERATION(VklIsTrigColliderEnemy);
  OPERATION(SwitchEnemyBehaviourModel);
  OPERATION(ShowAgroZone);
  OPERATION(Scream);
}

thread_local Event<EnemyBehavior&> EnemyBehavior::OnKilledByMe;

// --- His body ---

void EnemyBehavior::Init() {
  Humanoid::Init();
  InitEvents({"MobPlased"});
}

void EnemyBehavior::Wake() {
  constexpr int computer = -100;
  Humanoid::Wake();
  TargetDetector::InsertToTargetList(*this);
  ownerViewId = computer;
  mobNavigationController = object.Find<MobNavigationController>();
  enemyAreaBehavior = object.Find<EnemyAreaBehavior>();
  capsCollider = object.Find<CapsuleCollider>();
  animatorWrapper->isMob = true;
  logicController().AddAssigner({this, this});
}

// Added and removed in pairs with OnDisable, so a body that is switched off does not hear of the
// player's death.
void EnemyBehavior::OnEnable() { PlayerBehavior::OnDeadMyPlayer.Add(this, &EnemyBehavior::CheckPlayerDeath); }

void EnemyBehavior::OnDisable() {
  ResetEnemyParameters();
  PlayerBehavior::OnDeadMyPlayer.Remove(this, &EnemyBehavior::CheckPlayerDeath);
}

void EnemyBehavior::ResetEnemyParameters() {
  SendToLogic(mobAssignerEvent::GoToPool);
  StopAllRoutines();
  // The member is emptied before the weapon's object is destroyed, so nothing reaches the old
  // weapon through it.
  if (weaponScript) Destroy(std::exchange(weaponScript, nullptr)->object);
  // No distance is below 0, so the area check cannot make him shoot until TakeParameters sets a
  // new value.
  enemyAreaBehavior->aggressiveDistance = 0;
  dPS = 0;
  ResetLastDamageInfo();
}

// --- A new life ---

void EnemyBehavior::MobSpawned(Vector3 position, const Quaternion& rotation, const MobParameters& element, int mobLevel,
                               const Ref<SectorMobManager>& sector) {
  // Routines of the last life must end before new ones start, or two of them would drive the same
  // body.
  StopAllRoutines();
  initPosition = position;
  initRotation = rotation;
  object.SetPose(position, rotation);
  sectorMobManager = sector;
  // Must come before initEnemy, which uses the skin, scale and animator override taken here.
  TakeParameters(element, mobLevel);
  initEnemy();

  StartRoutine(initWeapon());
  SwitchEnemyState(EnemyState::Passive);
  StartRoutine(MyUpdate());
  SetupMiniMapIcons();
  FullHealthAndArmor();
  AppearFromInvisible();
}

void EnemyBehavior::TakeParameters(const MobParameters& element, int mobLevel) {
  Random& random = Random::Shared();
  skinNumber = random.Pick(element.skinList).skinNumbers;
  scale = element.scale;
  enemyType = element.enemyType;
  animatorOverride = element.animatorOverride;
  poolName = element.poolName;
  isSlave = element.isSlave;
  RewardIn = element.RewardIn;
  moneyReward = element.moneyReward;
  expirienceReward = element.expirienceReward;
  percentForDropMoney = element.percentForDropMoney;
  percentForDropExperience = element.percentForDropExperience;
  itemChanceDrop = element.itemChanceDrop;
  ammoDropCh = element.ammoDropCh;
  healthDropCh = element.healthDropCh;
  jetpackDropCh = element.jetpackDropCh;

  // `at` throws if the template has no such level.
  const MobLeveling& level = element.levelsList.at(mobLevel);
  dPS = level.dPS;
  SetMaxHealth(level.health);
  accuracy = level.accuracy;
  weaponKey = level.weaponKey;
  normalSpeed = level.normalSpeed;
  chaisingSpeed = level.chasingSpeed;
  enemyAreaBehavior->aggressiveDistance = level.atackDistance;
  // A zero in the level data means not given, and 50 is used. The two speeds below have defaults
  // in the same way.
  enemyAreaBehavior->chasingDistance = level.chasingDistance != 0 ? level.chasingDistance : 50;
  // The random factor keeps mobs of one kind from moving in step: the default 1.5 becomes 1.2 to
  // 1.8, and the running default 3.5 becomes 2.8 to 4.2.
  mobNavigationController->walkSpeed = (normalSpeed != 0 ? normalSpeed : 1.5f) * random.Range(0.8f, 1.2f);
  mobNavigationController->runSpeed = (chaisingSpeed != 0 ? chaisingSpeed : 3.5f) * random.Range(0.8f, 1.2f);
}

/// Nothing is left of the last life: no grudge, no knock-down, no pallor.
void EnemyBehavior::initEnemy() {
  // Calls put off in the last life could still fire in this one, since the body is the same.
  CancelCalls("wakeUpAfterCar");
  CancelCalls("showOurGun");
  CancelCalls("Scream");
  // isAggressive has to be cleared before SwitchEnemyBehaviourModel below, which sets it only for
  // the aggressive and civilian models. A policeman would otherwise keep his old anger.
  carDamage = waitRespawn = isAggressive = lastShoot = false;
  canMove = true;
  playerTarget = nullptr;
  SetIsDead(false);
  SetComponentCollider(true);
  SwitchEnemyBehaviourModel(behaviorModel);
  mobNavigationController->DisableNavigation();
  if (sectorMobManager) mobNavigationController->sectorPoints = sectorMobManager->sectorPoints;

  object.SetLocalScale(Vector3::One * scale);
  if (meshInCam) {
    meshInCam->SetEnabled(true);  // the doll of his last life has lain in his place
    // A number beyond the list leaves the mesh as it is; the voice follows the same rule.
    if (skinNumber < std::ssize(skins)) meshInCam->mesh = skins[skinNumber];
  }
  if (soundsManager && skinNumber < std::ssize(voices)) soundsManager->voice = voices[skinNumber];
  DeadTexture(false);
  animatorWrapper->SetAnimatorController(animatorOverride);
  animatorWrapper->Respawn();
}

// --- His mind ---

LogicController& EnemyBehavior::logicController() {
  // Made on first use, so it does not matter which caller comes first.
  if (!_logicController) _logicController = std::make_unique<EnemyLogicController>();
  return *_logicController;
}

void EnemyBehavior::SendToLogic(mobAssignerEvent name, const ValueList& args) {
  logicController().OnAssignerEvent(name, args);
}

void EnemyBehavior::OnLogicEvent(mobLogicEvent name, const ValueList&) {
  switch (name) {
    case mobLogicEvent::Enable:
      return object.SetActive(true);
    // These three share one ending: Disable only stops the animation here and does not switch the
    // object off.
    case mobLogicEvent::Disable:
    case mobLogicEvent::StopWalk:
    case mobLogicEvent::StartIdle:
      return StopAnimator();
    case mobLogicEvent::StartWalk:
      return StartAnimator(mobNavigationController->walkSpeed);
    case mobLogicEvent::StartRun:
      // The order matters: StartAnimator turns sprinting off, so it has to be turned on
      // afterwards.
      StartAnimator(mobNavigationController->runSpeed);
      return animatorWrapper->SprintAnimation(true);
    default:
      return;
  }
}

// Only Passive is reported to the mind, and on each call, even if he was passive already. The
// other states are just stored here.
void EnemyBehavior::SwitchEnemyState(EnemyState state) {
  currentState = state;
  if (state == EnemyState::Passive) SendToLogic(mobAssignerEvent::TargetClear);
}

void EnemyBehavior::SwitchEnemyBehaviourModel(BehaviorModel model) {
  isPolice = model == BehaviorModel::Police;
  isTimid = model == BehaviorModel::Civilian;
  // The others stay as angry as they are.
  if (model == BehaviorModel::Aggressive || isTimid) isAggressive = !isTimid;
}

void EnemyBehavior::CheckPlayerDeath() {
  // Puts a civilian back to calm and an aggressive one back to angry; the other models keep their
  // present temper.
  SwitchEnemyBehaviourModel(behaviorModel);
  SwitchEnemyState(EnemyState::Passive);
  playerTarget = nullptr;
}

// --- What is seen of him ---

void EnemyBehavior::StartAnimator(float speed) {
  animatorWrapper->Idle(false);
  animatorWrapper->SprintAnimation(false);
  if (object.IsActive()) animatorWrapper->StartCheck(mainRender());
  // A share of the running speed: running gives 1, and walking at 1.5 with a running speed of 3.5
  // gives about 0.43.
  animatorWrapper->currentVelocuty = speed / mobNavigationController->runSpeed;
}

void EnemyBehavior::StopAnimator() {
  animatorWrapper->Idle(true);
  animatorWrapper->SprintAnimation(false);
  animatorWrapper->currentVelocuty = 0;
}

void EnemyBehavior::SetSkin(const Ref<Texture>& texture) {
  GameController::SetMaterialAndTextureForEnemy(*prefabPlayer, texture, this);
}

// Without a mesh to ask, he counts as seen.
bool EnemyBehavior::ShowInCam() const { return !meshInCam || meshInCam->IsVisible(); }

void EnemyBehavior::SetupMiniMapIcons() {
  if (!iconMiniMap) return;
  // Models other than these two get the aggressive type as well, but their icon is switched off
  // below.
  iconMiniMap->type = behaviorModel == BehaviorModel::Police ? MapTypes::Police : MapTypes::Aggressive;
  iconMiniMap->depth = behaviorModel == BehaviorModel::Aggressive ? 10 : 0;  // beside the own arrow, not below its disc
  iconMiniMap->SetEnabled(behaviorModel == BehaviorModel::Police || behaviorModel == BehaviorModel::Aggressive);
}

void EnemyBehavior::ShowAgroZone(bool show) {
  if (iconAgroZoneMiniMap) iconAgroZoneMiniMap->SetEnabled(show);
}
