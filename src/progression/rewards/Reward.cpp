/*
 * Pays out rewards, reads and writes them as JSON, and sums them up in lists. Give sends each
 * group to the money, the market or the levels, and calls itself for what lies in a chest.
 * Reward::GiveReward wraps this in a transaction, and RewardsList::GiveReward opens one of its own
 * around the whole list. Nothing here notes that a reward was paid, so a second call pays again.
 */
#include "progression/rewards/Reward.h"

#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/storage/StoreTransaction.h"
#include "progression/levels/LevelManager.h"

DESCRIBE_RECORD(Reward) {
  FIELD(rewardGroup);
  FIELD(rewerdID);
  FIELD(rewardAmount);
}

DESCRIBE(ProductRewardsList, Product) { FIELD(rewards); }

namespace {

/// `openChests` are those that it lies in.
void Give(const Reward& reward, std::vector<std::string> openChests) {
  // The list of open chests comes by value, so each branch has its own path. With A holding B and
  // B holding A, the second A finds itself in {A, B} and stops. Two chests B side by side in A are
  // both paid.
  const std::string& id = reward.rewerdID;
  switch (reward.rewardGroup) {
    case RewardGroups::Non:
      break;
    case RewardGroups::Cash:
      settings::AddMoney(reward.rewardAmount, MoneyType::Cash);
      break;
    case RewardGroups::Coins:
      settings::AddMoney(reward.rewardAmount, MoneyType::Gold);
      break;
    case RewardGroups::Product:
      MarketController::BuyProduct(id, true);
      break;
    case RewardGroups::ProductConsumable:
      MarketController::BuyProduct(id, true, reward.rewardAmount);
      break;
    case RewardGroups::Expiriance:
      LevelManager::AddExpiriance(reward.rewardAmount);
      break;
    case RewardGroups::ProductRent:
      if (const Ref<Product> product = ProductConfig::GetProduct(id))
        MarketController::RentProduct(*product, reward.rewardAmount);
      break;
    // The chest's own amount is not used; its contents are given once.
    case RewardGroups::ProductChest:
      if (std::ranges::count(openChests, id) > 0) return Log::Warning("The chest ", id, " holds itself");
      openChests.push_back(id);
      if (const auto chest = ProductConfig::GetProduct<ProductRewardsList>(id))
        for (const Reward& inside : chest->rewards) Give(inside, openChests);
      break;
  }
}

}  // namespace

void Reward::GiveReward() const {
  const StoreTransaction transaction;
  Give(*this, {});
}

Reward Reward::FromJson(const Json& json) {
  if (!json.is_object()) return {};
  // Numbers are read as double first, so that a fraction such as 2.9 is accepted and cut by
  // Truncated.
  const auto number = [&](const char* name) {
    const Json value = json.value(name, Json());
    return value.is_number() ? Truncated(value.get<double>()) : 0;
  };
  const int group = number("rewardGroup");
  const Json id = json.value("rewerdID", Json());
  // A group number outside the enum becomes Non, which pays nothing. The reason is not part of the
  // JSON, so it stays empty.
  return {MembersOf(RewardGroups()).Has(group) ? RewardGroups(group) : RewardGroups::Non,
          id.is_string() ? id.get<std::string>() : "", number("rewardAmount")};
}

Json Reward::ToJson() const {
  return {{"rewardGroup", static_cast<int>(rewardGroup)}, {"rewerdID", rewerdID}, {"rewardAmount", rewardAmount}};
}

void RewardsList::Add(const Reward& reward) {
  // Products and chests stand as entries of their own, even when equal. Cash 100 and then cash 50
  // become a single entry of 150, which keeps the reason of the first.
  const bool hasAmount =
      reward.rewardGroup != RewardGroups::Product && reward.rewardGroup != RewardGroups::ProductChest;
  const auto same = std::ranges::find_if(_list, [&](const Reward& other) {
    return hasAmount && other.rewardGroup == reward.rewardGroup && other.rewerdID == reward.rewerdID;
  });
  if (same == _list.end()) _list.push_back(reward);
  else same->rewardAmount = Truncated(static_cast<double>(same->rewardAmount) + reward.rewardAmount);
}

void RewardsList::GiveReward() const {
  const StoreTransaction transaction;
  for (const Reward& reward : _list) reward.GiveReward();
}

std::string RewardsList::ToString() const {
  std::vector<std::string> entries;
  for (const Reward& reward : _list) entries.push_back(WriteJson(reward.ToJson()));
  return Join("[RewardsList: ", ZAVExtensions::ToFullString(entries), "]");
}
