/*
 * Holds the kinds of street enemies and draws one of them by weight. Once the game is offline,
 * MobTypesManager copies every group from the resources beneath itself. Each copy's Start then
 * replaces its kinds with copies of its own and sums their weights, which GetSingleMob relies on.
 */
#include "npc/mobs/MobGroup.h"

#include "engine/animation/AnimationMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Random.h"

DESCRIBE_RECORD(MobLeveling) {
  FIELD(StartLevel);
  FIELD(dPS);
  FIELD(health);
  FIELD(accuracy);
  FIELD(weaponKey);
  FIELD(atackDistance);
  FIELD(chasingDistance);
  FIELD(chasingSpeed);
  FIELD(normalSpeed);
}

DESCRIBE_RECORD(MobSkin) { FIELD(skinNumbers); }

DESCRIBE(MobParameters, Component) {
  FIELD(enemyType);
  FIELD(behaviorModel);
  FIELD(poolName).Required();
  FIELD(levelsList).Required();
  FIELD(skinList).Required();
  FIELD(animatorOverride);
  FIELD(scale);
  FIELD(isSlave);
  FIELD(RewardIn);
  FIELD(moneyReward);
  FIELD(expirienceReward);
  FIELD(percentForDropMoney);
  FIELD(percentForDropExperience);
  FIELD(itemChanceDrop);
  FIELD(ammoDropCh);
  FIELD(healthDropCh);
  FIELD(jetpackDropCh);
}

DESCRIBE_RECORD(MobGroupParms) {
  FIELD(mob).Required();
  FIELD(percentChance);
}

DESCRIBE(MobGroup, Component) {
  FIELD(singleSpawn);
  FIELD(enemies);
  FIELD(_maxChance);
}

DESCRIBE(MobTypesManager, Component) {}

void MobGroup::Start() {
  // The entry now points to the copy, so GetSingleMob hands out this group's own object and not
  // the loaded one.
  for (MobGroupParms& entry : enemies)
    entry.mob = Copy(*entry.mob, {.name = entry.mob->object.name, .parent = &object});
  CalculateMaxChance();
}

void MobGroup::CalculateMaxChance() {
  if (!singleSpawn) return;
  _maxChance = 0;
  for (const MobGroupParms& entry : enemies) _maxChance += entry.percentChance;
}

Ref<MobParameters> MobGroup::GetSingleMob() const {
  // Weights 30 and 70 make a sum of 100. A draw of 45 falls to 15 at the first kind and to -55 at
  // the second, which is taken. A weight of 0 never takes the draw below zero, so that kind is
  // passed over.
  int drawn = Random::Shared().Range(0, _maxChance);
  for (const MobGroupParms& entry : enemies)
    if ((drawn -= entry.percentChance) < 0) return entry.mob;
  return nullptr;
}

thread_local Ref<MobTypesManager> MobTypesManager::instance;

void MobTypesManager::Wake() {
  // The game may be offline already, in which case no event would come.
  GameModeChange();
  settings::gameModeChange.Add(this, &MobTypesManager::GameModeChange);
}

void MobTypesManager::GameModeChange() {
  // With an instance in place, further changes of mode load nothing twice.
  if (!settings::offlineMode() || instance) return;
  instance = this;
  InitGroup();
}

void MobTypesManager::InitGroup() {
  for (const Ref<MobGroup>& group : Resources::LoadAll<MobGroup>("MobGrops"))
    mobGroups.push_back(Copy(*group, {.name = group->object.name, .parent = &object}));
}
