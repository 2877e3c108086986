/*
 * Counts what the player does towards the tasks of a day. Activate subscribes a task to its game
 * event; the handler compares the event with Settings() and hands a count to IncrementProgress.
 * That limits the progress, drops the subscription at the goal, tells the quest of the change and
 * saves once the task is complete. The factory at the end chooses the class by taskType. Subscribe
 * and Unsubscribe of a kind must name the same events and handlers, or a finished task would go on
 * being called.
 */
#include "missions/weekly/WeeklyDayTask.h"

#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Log.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/scores/KillStreak.h"
#include "match/rounds/DefaultGameMode.h"
#include "missions/weekly/WeeklyQuest.h"
#include "missions/weekly/WeeklyQuestController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "progression/adverts/AdChestManager.h"

WeeklyDayTaskAbstract::WeeklyDayTaskAbstract(WeeklyDayQuest& day, const WeeklyDayTaskConfig& config)
    : day(day), config(config) {}

void WeeklyDayTaskAbstract::GiveReward() { day->quest->Pay(config.taskReward, _givedReward); }

void WeeklyDayTaskAbstract::Activate(bool isActive) {
  _activateDayTask = isActive;
  if (isActive) Subscribe();
  else Unsubscribe();
}

void WeeklyDayTaskAbstract::IncrementProgress(int count) {
  if (!CanIncrementProgress()) return;
  const int before = _currentProgress;
  // Added in 64 bits, so that a large count can't overflow before it is limited. With 3 of 5 done,
  // a count of 10 gives 5.
  _currentProgress = static_cast<int>(std::clamp<int64_t>(int64_t{before} + count, 0, config.maxProgress));
  // A count that changes nothing, such as 0, doesn't reach the quest.
  if (_currentProgress == before) return;
  if (IsComplete()) Unsubscribe();
  day->quest->ChangeState();
  if (IsComplete()) ZAVStorage::Save(WeeklyQuestController::WEEKLY_QUEST_SAVE_KEY, true);  // it is worth a reward
}

// Limits the stored count to the present goal: a stored 8 becomes 5 where maxProgress is 5. It
// neither subscribes nor tells the quest.
void WeeklyDayTaskAbstract::ApplySave(int currentProgress, bool givedReward) {
  _currentProgress = std::clamp(currentProgress, 0, config.maxProgress);
  _givedReward = givedReward;
}

// --- Purchases ---

void WeeklyDayTaskBuyProduct::Subscribe() {
  MarketController::onBuyProduct.Add(this, &WeeklyDayTaskBuyProduct::OnBuyProduct);
}
void WeeklyDayTaskBuyProduct::Unsubscribe() {
  MarketController::onBuyProduct.Remove(this, &WeeklyDayTaskBuyProduct::OnBuyProduct);
}

void WeeklyDayTaskBuyProduct::OnBuyProduct(Product& product) {
  const auto fits = [](const std::string& wanted, const std::string& bought) {
    // An empty setting fits all products, so a task that names just a category counts whatever is
    // bought from it.
    return wanted.empty() || wanted == bought;
  };
  if (!fits(Settings().productCategoryName, product.categoryName) ||
      !fits(Settings().productSubCategoryName, product.subCategoryName) || !fits(Settings().productId, product.id))
    return;
  // A consumable counts by its contents: one purchase with an addCount of 5 moves the task on by
  // 5, any other product by 1.
  const auto* pack = dynamic_cast<const ProductComsumable*>(&product);
  IncrementProgress(pack ? pack->addCount : 1);
}

// Tells whether the shop still has enough for the task. With no category, or with supplies, the
// answer is yes without a look at the products. Otherwise at least maxProgress of them must be for
// sale and not yet purchased: a goal of 3 with 2 left gives false.
bool WeeklyDayTaskBuyProduct::CanBeComplete() const {
  const std::string& category = Settings().productCategoryName;
  if (category.empty() || category == MarketController::categorySupplies) return true;
  const ProductConfig::Products products = ProductConfig::GetProducts(category, Settings().productSubCategoryName);
  return std::ranges::count_if(products, [](const Ref<Product>& product) {
           return !product->Purchased() && product->availableForBuy;
         }) >= config.maxProgress;
}

// --- Matches ---

void WeeklyDayTaskPlayMatch::Subscribe() {
  // Two events feed one count. OnRoundEnd filters the first, so that a Brawlfields match is taken
  // from the second alone.
  DefaultGameMode::OnRoundEndResultParams.Add(this, &WeeklyDayTaskPlayMatch::OnRoundEnd);
  BrawlfieldsController::OnRoundEndResultParams.Add(this, &WeeklyDayTaskPlayMatch::Count);
}
void WeeklyDayTaskPlayMatch::Unsubscribe() {
  DefaultGameMode::OnRoundEndResultParams.Remove(this, &WeeklyDayTaskPlayMatch::OnRoundEnd);
  BrawlfieldsController::OnRoundEndResultParams.Remove(this, &WeeklyDayTaskPlayMatch::Count);
}

/// A battle royale ends for the player when he is out, and would count twice.
void WeeklyDayTaskPlayMatch::OnRoundEnd(const MatchResultParams& result) {
  if (result.typeGame != TypeGame::Brawlfields) Count(result);
}

void WeeklyDayTaskPlayMatch::Count(const MatchResultParams& result) {
  const WeeklyDayTaskSettings& wanted = Settings();
  // A setting left at none, 0 or None asks for nothing; those that are set must hold together.
  if ((wanted.typeGame == TypeGame::none || wanted.typeGame == result.typeGame) &&
      (wanted.matchPlace == 0 || result.place >= wanted.matchPlace) &&
      (wanted.matchResult == TDMResult::None || wanted.matchResult == result.matchResult))
    IncrementProgress(1);
}

// --- Feats ---

void WeeklyDayTaskKillStreakAchieved::Subscribe() {
  KillStreak::onAchieved.Add(this, &WeeklyDayTaskKillStreakAchieved::OnAchieved);
}
void WeeklyDayTaskKillStreakAchieved::Unsubscribe() {
  KillStreak::onAchieved.Remove(this, &WeeklyDayTaskKillStreakAchieved::OnAchieved);
}

void WeeklyDayTaskKillStreakAchieved::OnAchieved(const KillStreak& streak) {
  // Without an id in the settings, each streak counts.
  if (Settings().killStreakId.empty() || Settings().killStreakId == streak.id) IncrementProgress(1);
}

// --- Chests ---

void WeeklyDayTaskGiveFreeChest::Subscribe() {
  AdChestManager::onOpenFreeChest.Add(this, &WeeklyDayTaskGiveFreeChest::OnOpenFreeChest);
}
void WeeklyDayTaskGiveFreeChest::Unsubscribe() {
  AdChestManager::onOpenFreeChest.Remove(this, &WeeklyDayTaskGiveFreeChest::OnOpenFreeChest);
}

void WeeklyDayTaskGiveFreeChest::OnOpenFreeChest() { IncrementProgress(1); }

// --- Kills ---

void WeeklyDayTaskKillPlayer::Subscribe() { PlayerBehavior::OnNewKill.Add(this, &WeeklyDayTaskKillPlayer::OnNewKill); }
void WeeklyDayTaskKillPlayer::Unsubscribe() {
  PlayerBehavior::OnNewKill.Remove(this, &WeeklyDayTaskKillPlayer::OnNewKill);
}

// With All, even a kill without a product counts, and weaponId isn't looked at. Otherwise there
// must be a product, and either its subcategory or its id is enough: a weapon from another
// subcategory counts too if its id is weaponId. An empty weaponId is skipped, so it can't match a
// product.
bool WeeklyDayTaskKillPlayer::IsWeaponRight(const KillInfo& kill) const {
  if (Settings().categoryWeapon == WeaponSubCategory::All) return true;
  return kill.product && (kill.product->subCategoryName == ToText(Settings().categoryWeapon) ||
                          (!Settings().weaponId.empty() && kill.product->id == Settings().weaponId));
}

void WeeklyDayTaskKillPlayer::OnNewKill(const KillInfo& kill, int killerView, const std::string&) {
  // The killer's view must be the player's own, so kills by others don't move his task.
  if (IsWeaponRight(kill) && PlayerBehavior::IsMyView(killerView)) IncrementProgress(1);
}

// --- All kinds ---

std::unique_ptr<WeeklyDayTaskAbstract> WeeklyDayTaskFactory::GetHandler(WeeklyDayQuest& day,
                                                                        const WeeklyDayTaskConfig& config) {
  switch (config.taskType) {
    case WeeklyDayTaskType::buyProduct:
      return std::make_unique<WeeklyDayTaskBuyProduct>(day, config);
    case WeeklyDayTaskType::playMatch:
      return std::make_unique<WeeklyDayTaskPlayMatch>(day, config);
    case WeeklyDayTaskType::killStreakAchieved:
      return std::make_unique<WeeklyDayTaskKillStreakAchieved>(day, config);
    case WeeklyDayTaskType::giveFreeChest:
      return std::make_unique<WeeklyDayTaskGiveFreeChest>(day, config);
    case WeeklyDayTaskType::killPlayer:
      return std::make_unique<WeeklyDayTaskKillPlayer>(day, config);
    // There is no default case, so a compiler that checks switches over enums can point out a new
    // type that was forgotten here. Such a value, like none, ends in the warning below and gives
    // null, which the caller has to expect.
    case WeeklyDayTaskType::none:
      break;
  }
  Log::Warning("A day's task counts nothing: ", config.localizationKey);
  return nullptr;
}
