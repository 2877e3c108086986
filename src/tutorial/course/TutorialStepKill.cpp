/*
 * Runs a fight of the course: enemies appear, walk to their places and have to be killed. OnStart
 * spawns them through SpawnMob, an event from each placed enemy sends it walking through
 * LeadToPlace, and OnUpdate moves currenState from SpawnMob over WalkMob to KillMob until the dead
 * are counted and OnComplete clears up. enemyList, mobComePoint and arrowMobs are filled together
 * and share one index, which also picks the entry in listPlaces. The melee variant differs only in
 * how it starts.
 */
#include "tutorial/course/TutorialStepKill.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "foundation/runtime/PoolManager.h"
#include "hud/markers/PointerController.h"
#include "npc/mobs/MobGroup.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/navigation/MobNavigationController.h"
#include "npc/street/EnemyAreaBehavior.h"
#include "npc/street/EnemyBehavior.h"
#include "tutorial/course/CourseHelpers.h"
#include "tutorial/course/ScriptHuman.h"
#include "tutorial/course/TutorialManagerOld.h"

DESCRIBE(TutorialStepKill, TutorialBase) {
  FIELD(listMobs);
  FIELD(body);
  FIELD(listPlaces);
  FIELD(aggressiveDistance);
  FIELD(message);
  FIELD(attackMessage);
}

DESCRIBE(TutorialStepKillMelee, TutorialStepKill) {}

// --- They come ---

void TutorialStepKill::OnStart() {
  TutorialBase::OnStart();
  TutorialManagerOld& course = *TutorialManagerOld::instance;
  course.stepTutorialForAnalytics = "7 kill gun";
  SpawnMob();
  btnSwitchWeapon = course.GetTutorialButtonById(TutorialButtonId::switchWeapon);
  if (!btnSwitchWeapon) return;
  btnSwitchWeapon->SetActive(true);
  course.PlayAnimButton(TutorialButtonId::switchWeapon);
}

void TutorialStepKillMelee::OnStart() {
  // The base start writes its own analytics name and animates the switch button, so it has to run
  // before the lines below for their values to stand.
  TutorialStepKill::OnStart();
  TutorialManagerOld& course = *TutorialManagerOld::instance;
  course.stepTutorialForAnalytics = "5 kill  melee";
  course.PlayAnimButton(TutorialButtonId::shoot, course.animBtnTap);  // there is nothing to draw
}

void TutorialStepKill::SpawnMob() {
  currenState = TutorialStepKillPhase::SpawnMob;
  ShowText(TextOf(message), forGood, true);
  if (listMobs.empty()) return;
  TutorialManagerOld& course = *TutorialManagerOld::instance;
  PoolManager::instance->AddNewPoolRec(body->object.name, body->object, static_cast<int>(listMobs.size()), false);
  for (const Ref<MobParameters>& kind : listMobs) {
    // Each newcomer stands 1.5 further to the right: 0, then 1.5, then 3. The offset counts the
    // enemies really taken, so a failed Take leaves no gap in the row or in the lists.
    const Vector3 aside = Vector3::Right * (1.5f * enemyList.size());
    const Ref<EnemyBehavior> enemy = MobSpawner::Take(*kind, course.GetPoint() + aside, course.sectorMob);
    if (!enemy) continue;
    enemyList.push_back(enemy);
    mobComePoint.push_back(false);
    enemy->AddEventListener(*this, "MobPlased", &TutorialStepKill::LeadToPlace, true);
    arrowMobs.push_back(course.AddUkazatelOn(enemy->object));
    PointerController::instance->AddPointer(enemy->object, {.drawIconOnVisibleTarget = false});
  }
}

void TutorialStepKill::LeadToPlace(const Ref<Object>& sender, const ValueList&) {
  const auto found =
      std::ranges::find(enemyList, sender.Get(), [](const auto& enemy) -> Object* { return enemy.Get(); });
  const std::size_t number = found - enemyList.begin();
  // An enemy for whom there is no place stays where it appeared. One that is placed after the
  // chase has begun is not led away from it.
  if (number >= listPlaces.size() || chasingStart) return;
  MobNavigationController& legs = *enemyList[number]->mobNavigationController;
  enemyList[number]->StartAnimator(legs.walkSpeed);
  legs.StartMoving(legs.walkSpeed);
  legs.GoToTarget(listPlaces[number]->Position());
}

// --- They are beaten ---

void TutorialStepKill::OnUpdate() {
  TeachAttack();
  UnmarkDead();
  // With no enemies the step still ends: the first update moves to WalkMob, the second to KillMob,
  // and in the third AreAllDead is true for the empty list.
  switch (currenState) {
    case TutorialStepKillPhase::SpawnMob:
      StartMoveMob();
      break;
    case TutorialStepKillPhase::WalkMob:
      WatchThemCome();
      if (std::ranges::count(mobComePoint, false) > 0) break;
      currenState = TutorialStepKillPhase::KillMob;
      // Reached only when everyone has arrived. A fight that starts earlier goes on with the
      // distance that the enemies already have.
      for (const Ref<EnemyBehavior>& enemy : enemyList)
        enemy->enemyAreaBehavior->aggressiveDistance = aggressiveDistance;
      return;
    case TutorialStepKillPhase::KillMob:
      Fight();
  }
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  // A wound lasts only until the next update that gets here, so hits do not add up over the fight.
  if (player.health() != player.maxHealth()) player.SetHealth(player.maxHealth());
}

void TutorialStepKill::TeachAttack() {
  // The flag lets the hint appear once, at the first update with the rifle in hand.
  if (switchWeaponComplete || !HoldsRifleOfTheCourse()) return;
  switchWeaponComplete = true;
  TutorialManagerOld& course = *TutorialManagerOld::instance;
  course.PlayAnimButton(TutorialButtonId::shoot, course.animBtnTap);
  Narrate(attackMessage);
}

void TutorialStepKill::UnmarkDead() {
  for (std::size_t i = 0; i < arrowMobs.size(); ++i) {
    if (!arrowMobs[i] || !enemyList[i]->isDead()) continue;
    Destroy(arrowMobs[i]);
    PointerController::instance->RemovePointer(Ref<SceneObject>(enemyList[i]->object));
  }
}

void TutorialStepKill::WatchThemCome() {
  constexpr float near = 1.5f;
  // Arrival is remembered: a true entry stays true even if the enemy moves off again. With three
  // enemies and two places the third counts as arrived at once.
  for (std::size_t i = 0; i < enemyList.size(); ++i)
    if (i >= listPlaces.size() || Distance(enemyList[i]->object.Position(), listPlaces[i]->Position()) < near)
      mobComePoint[i] = true;
  if (std::ranges::count(mobComePoint, false) == 0) return;
  // A hit on the way ends the waiting, so an enemy that is killed before it reaches its place
  // cannot hold up the step.
  if (IsAnyHurt()) currenState = TutorialStepKillPhase::KillMob;
  if (AreAllDead()) OnComplete();
}

void TutorialStepKill::Fight() {
  // The first wound sends every living enemy after the player, not just the wounded one.
  // chasingStart keeps this from being repeated, and from then on KeepChasing steers them.
  if (!chasingStart && IsAnyHurt()) {
    chasingStart = true;
    for (const Ref<EnemyBehavior>& enemy : enemyList) {
      if (enemy->isDead()) continue;
      enemy->GetDamage(0, DamageType::Kick, 1);
      StartChasing(*enemy);
    }
  }
  if (chasingStart && Clock::FrameNumber() % 3 == 0) KeepChasing();
  if (AreAllDead()) OnComplete();
}

void TutorialStepKill::KeepChasing() {
  const Vector3 player = PlayerBehavior::MyPlayer()->object.Position();
  for (const Ref<EnemyBehavior>& enemy : enemyList) {
    if (enemy->isDead()) continue;
    MobNavigationController& legs = *enemy->mobNavigationController;
    // With a distance of 2, an enemy farther off than 1.8 is set running unless he already walks,
    // and at 1.8 or nearer he is halted. StartChasing passes on 1.6, which lies inside that
    // border.
    if (Distance(enemy->object.Position(), player) > 0.9f * enemy->enemyAreaBehavior->aggressiveDistance) {
      if (!legs.walking) StartChasing(*enemy);
    } else {
      legs.DisableNavigation();
      enemy->StopAnimator();
    }
  }
}

void TutorialStepKill::StartChasing(EnemyBehavior& enemy) {
  MobNavigationController& legs = *enemy.mobNavigationController;
  enemy.StartAnimator(legs.runSpeed);
  legs.StartMoving(legs.runSpeed);
  legs.GoToTarget(PlayerBehavior::MyPlayer()->object, 0.8f * enemy.enemyAreaBehavior->aggressiveDistance);
}

bool TutorialStepKill::IsAnyHurt() const {
  return std::ranges::any_of(enemyList, [](const auto& enemy) { return enemy->health() != enemy->maxHealth(); });
}

bool TutorialStepKill::AreAllDead() const {
  return std::ranges::all_of(enemyList, [](const auto& enemy) { return enemy->isDead(); });
}

void TutorialStepKill::OnComplete() {
  TutorialManagerOld::instance->tony->SetTarget(PlayerBehavior::MyPlayer()->object);
  if (btnSwitchWeapon) btnSwitchWeapon->SetBlock(true);
  // Takes the pointers of the whole HUD, not only those that SpawnMob has added.
  PointerController::instance->RemoveAllPointers();
  for (const Ref<SceneObject>& arrow : arrowMobs) Destroy(arrow);
  TutorialBase::OnComplete();
}
