/*
 * Carries an achievement from its stored count to its reward. Init loads count and flags, enters
 * the object in the AchievementsManager's lists and, where the goal is met, announces it and
 * decides whether the reward can be given. During play CheckAchievement picks the kills that
 * count, and AddProgress raises the count and stores it at once. The flags wait in memory until
 * SaveAchievementState, and without that call the next Init announces the same goal again.
 */
#include "missions/achievements/Achievement.h"

#include <algorithm>

#include "catalogue/products/ProductConfig.h"
#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "missions/achievements/AchievementsManager.h"
#include "store/analytics/AnalyticsWrapper.h"

// A record is described without a base.
#define ACHIEVEMENT_FIELDS  \
  FIELD(achievementNameID); \
  FIELD(sortIndex);         \
  FIELD(neededCount);       \
  FIELD(reward);            \
  FIELD(deed)

DESCRIBE_RECORD(Achievement) { ACHIEVEMENT_FIELDS; }

DESCRIBE_RECORD(KillAchievement) {
  ACHIEVEMENT_FIELDS;
  FIELD(neededWeapon);
  FIELD(neededWeaponSpecific);
  FIELD(neededSniperMod);
  FIELD(neededHeadshot);
}

DESCRIBE_RECORD(DestroyAchievement) {
  ACHIEVEMENT_FIELDS;
  FIELD(neededCarType);
}

namespace {

// The id is the stem of all three keys: "abc" gives "abc_count", "abc_achieved" and
// "abc_rewarded". An achievement with a new id therefore starts from nothing.
struct StoredState {
  std::string count, achieved, rewarded;

  explicit StoredState(const std::string& id)
      : count(id + "_count"), achieved(id + "_achieved"), rewarded(id + "_rewarded") {}
};

// Identity is the address, so a second Init of the same object adds no second entry, and one kill
// is not counted twice for it. `list` is passed on with the pointer and must be set before.
template <typename Kind>
void Enlist(std::vector<Ref<Kind>>& known, Kind& achievement) {
  const auto isSame = [&](const Ref<Kind>& other) { return other.Get() == &achievement; };
  if (std::ranges::none_of(known, isSame)) known.emplace_back(&achievement, achievement.list.Get());
}

bool IsMissingProduct(const Reward& reward) {
  if (reward.rewardGroup != RewardGroups::Product) return false;
  const Ref<Product> product = ProductConfig::GetProduct(reward.rewerdID);
  return product && !product->Purchased();
}

}  // namespace

// --- Setting up ---

void Achievement::Init() {
  const StoredState stored(achievementNameID);
  currentCount = ZAVStorage::Get<int>(stored.count);
  achieved = ZAVStorage::Get<bool>(stored.achieved);
  rewarded = ZAVStorage::Get<bool>(stored.rewarded);
  achievementIcon = achievementNameID;
  canGiveReward = false;
  Enlist(AchievementsManager::instanse->allAchievements, *this);
  if (currentCount < neededCount) {
    achieved = false;
    return;
  }
  // One that was rewarded can pay again while its product is known but not purchased. With a
  // reward of another group, rewarded means that nothing is left to give.
  canGiveReward = !rewarded || IsMissingProduct(reward);
  if (!achieved) UnlockAchivment();
  else if (!rewarded) AchievementsManager::instanse->ShowAchievementUnlokedPanel(*this);  // he left before it was paid
  achieved = true;
}

void KillAchievement::Init() {
  Achievement::Init();
  Enlist(AchievementsManager::instanse->allKillAchievements, *this);
}

void DestroyAchievement::Init() {
  Achievement::Init();
  Enlist(AchievementsManager::instanse->allDestroyAchievements, *this);
}

void Achievement::UnlockAchivment() {
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_ACHIVEMENTS_COMPLETE, {{"Achievment_Complete", achievementNameID}});
  AchievementsManager::instanse->ShowAchievementUnlokedPanel(*this);
}

void Achievement::GiveReward(Vector3 position) {
  AchievementsManager::GiveAchievementReward(reward, position);
  canGiveReward = false;
}

// --- Progress ---

bool KillAchievement::CheckAchievement(const KillInfo& kill) const {
  // Whatever he was run over with
  const bool isRunOver = WeaponType::Car <= kill.weaponType && kill.weaponType <= WeaponType::Helicopter;
  // A condition left at false or `Non` lets any kill pass; the rest must all hold together.
  // Run-over kills are compared as Car, so one made with a Helicopter fits a neededWeapon of Car.
  return (!neededHeadshot || kill.headshot) && (!neededSniperMod || kill.sniperMod) &&
         (neededWeaponSpecific == WeaponTypeSpecific::Non || neededWeaponSpecific == kill.weaponTypeSpecific) &&
         (neededWeapon == WeaponType::Non || neededWeapon == (isRunOver ? WeaponType::Car : kill.weaponType));
}

void Achievement::AddProgress(int amount) {
  if (amount <= 0 || currentCount >= neededCount) return;
  // Cut to what is left, so that the count stops at the goal: at 48 of 50, an amount of 5 adds 2.
  IncrementCounter(std::min(amount, neededCount - currentCount));
  ZAVStorage::Set<int>(StoredState(achievementNameID).count, currentCount);
}

void Achievement::IncrementCounter(int value) {
  if (!achieved) currentCount += value;
}

// --- The store ---

void Achievement::SaveAchievementState() const {
  // Zero and false are not written, so saving does not take back what is stored; Unset does.
  const StoredState stored(achievementNameID);
  if (currentCount != 0) ZAVStorage::Set<int>(stored.count, currentCount);
  if (achieved) ZAVStorage::Set<bool>(stored.achieved, true);
  if (rewarded) ZAVStorage::Set<bool>(stored.rewarded, true);
}

// The object keeps its count and flags, and a later SaveAchievementState would write them back
// unless Init has reloaded them first.
void Achievement::Unset() const {
  const StoredState stored(achievementNameID);
  ZAVStorage::Set<int>(stored.count, 0);
  ZAVStorage::Set<bool>(stored.achieved, false);
  ZAVStorage::Set<bool>(stored.rewarded, false);
}

std::string Achievement::Title() const {
  return ScriptLocalization::Get(Join("Achivments/", achievementNameID, "_Title"));
}

std::string Achievement::Description() const {
  return ScriptLocalization::Get(Join("Achivments/", achievementNameID, "_Description"));
}
