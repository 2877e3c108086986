/*
 * Works out, for the chests of one grade, whether the first can be opened, at what price and with
 * which rewards. Counts and times are read from storage at each call, under keys made of the grade
 * and an ending. Adding to an empty queue starts a wait; Unlock finds that wait over or takes
 * money for the rest of it, and Open must follow to use the chest up and start the next wait. The
 * rewards on offer are drawn from the groups and saved as JSON until they are cleared.
 */
#include "progression/gacha/GotchaChest.h"

#include <algorithm>

#include "backend/config/JSONManager.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductChest.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Ref.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/text/Enums.h"
#include "engine/text/Json.h"
#include "engine/text/Text.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "market/shop/MarketControllerUI.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE_RECORD(GotchaReward) {
  FIELD(id);
  FIELD(type);
  FIELD(amount);
  FIELD(cost);
}

DESCRIBE_RECORD(GotchaRewardGroup) {
  FIELD(name);
  FIELD(selectionType);
  FIELD(rewards);
}

DESCRIBE_RECORD(GotchaChest) {
  FIELD(type);
  FIELD(openMoney);
  FIELD(maxOpenPrice);
  FIELD(actualOpenPrice);
  FIELD(costModifier);
  FIELD(secondsToOpen);
  FIELD(rewardGroups);
}

void GotchaReward::GiveReward() const {
  if (type == GotchaRewardType::Cash) return settings::GiveCashWithAnimation(amount, {}, false);
  if (type == GotchaRewardType::Gold) return settings::GiveGoldWithAnimation(amount, {}, false);
  const Ref<Product> product = ProductConfig::GetProduct(id);
  if (product && MarketController::BuyProduct(*product, true, amount) && product->Purchased())
    MarketController::EquipBetter(*product);
}

// Takes 11107 to h = 3, m = 5, s = 7 and so to "3:05:07"; 724 has no hours and gives "12:04".
std::string ChestCountdownText(int seconds) {
  const int h = seconds / 3600 % 24, m = seconds / 60 % 60, s = seconds % 60;
  if (h > 0) return Join(h, ":", Padded(m, 2), ":", Padded(s, 2));
  return m > 0 ? Join(m, ":", Padded(s, 2)) : ToText(s);
}

// --- Stored ---

std::string GotchaChest::Key(std::string_view ending) const { return Join(type, ending); }
int GotchaChest::count() const { return ZAVStorage::Get<int>(Key("_count")); }
int GotchaChest::unlockTime() const {
  const int now = JSONManager::Instance().GetServerTime();
  // A wait can end one full secondsToOpen from now at the latest, so that is the limit. While the
  // server time is 0 there is no such moment, and the limit is 0 too.
  return StoredMoment{Key("_openTime")}.NotAfter(now == 0 ? 0 : now + secondsToOpen);
}
float GotchaChest::moneyBox() const { return ZAVStorage::Get<float>(Key("_moneyBox")); }
bool GotchaChest::addedWithNoTime() const { return ZAVStorage::Get<bool>(Key("_addedWithNoTime")); }

void GotchaChest::SetCount(int value) {
  // The floor is what keeps a wooden chest in stock: Open on the last one asks for 0 and stores 1.
  ZAVStorage::Set<int>(Key("_count"), std::max(value, type == GotchaChestType::Wooden ? 1 : 0), true);
  countChanged();
}

void GotchaChest::SetUnlockTime(int serverTime) {
  ZAVStorage::Set<int>(Key("_openTime"), serverTime, true);
  unlockTimeChanged();
}

// A dear prize may take more than the box holds; the box then stops at 0.
void GotchaChest::SetMoneyBox(float value) { ZAVStorage::Set<float>(Key("_moneyBox"), std::max(value, 0.0f), true); }

// --- The queue ---

void GotchaChest::Add(int number) {
  const StoreTransaction transaction;
  // Must come before SetCount, as it asks whether the queue was empty. Chests added behind a
  // waiting one leave its wait alone.
  if (number > 0 && count() == 0) UpdateUnlockTime();
  SetCount(count() + number);
}

void GotchaChest::UpdateUnlockTime() {
  const JSONManager& server = JSONManager::Instance();
  // Written before SetUnlockTime, whose listeners call ResetTimer: a flag still set there would
  // lead back here without end. Without the clock only the flag is stored, and the wait starts at
  // a later ResetTimer.
  ZAVStorage::Set<bool>(Key("_addedWithNoTime"), !server.ServerTimeLoad());
  if (server.ServerTimeLoad()) SetUnlockTime(server.GetServerTime() + secondsToOpen);
}

void GotchaChest::ResetTimer() {
  if (addedWithNoTime()) UpdateUnlockTime();
}

int GotchaChest::SecondsLeft() const { return unlockTime() - JSONManager::Instance().GetServerTime(); }
bool GotchaChest::IsUnlocked() const {
  // An unlock time of 0 means that none is set, so it does not count as long past.
  return count() >= 1 && !addedWithNoTime() && unlockTime() != 0 && SecondsLeft() <= 0;
}

void GotchaChest::SetActualOpenPrice() {
  actualOpenPrice = maxOpenPrice;
  if (!JSONManager::Instance().ServerTimeLoad()) return;
  // With half of the wait left, a highest price of 30 becomes 15. Fractions are cut off, and near
  // the end the price stays at 1, never 0.
  const float share = static_cast<float>(SecondsLeft()) / static_cast<float>(secondsToOpen);
  actualOpenPrice = std::max(1, static_cast<int>(maxOpenPrice * Clamp01(share)));
}

bool GotchaChest::Unlock() {
  // Taken before the payment, because SetUnlockTime below makes IsUnlocked true and the event
  // could no longer tell the two cases apart.
  const bool isFree = IsUnlocked();
  if (!isFree) {
    if (count() < 1) return false;
    const StoreTransaction transaction;
    // The price is the one that SetActualOpenPrice worked out last; it is not worked out anew
    // here.
    if (!settings::SpendMoney(actualOpenPrice, openMoney)) {
      MarketControllerUI::OpenBank(openMoney);
      return false;
    }
    // One second in the past leaves SecondsLeft at -1, so the chest counts as unlocked from now
    // on.
    SetUnlockTime(JSONManager::Instance().GetServerTime() - 1);
  }
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_CHESTS_OPEN_TYPE, {{Join(type), isFree ? "Free_open" : "Hard_open"}});
  return true;
}

void GotchaChest::Open() {
  SetCount(count() - 1);
  // The next wait starts only now, at full length. For wooden chests this holds after each
  // opening, as their count stays at 1 or more.
  if (count() > 0) UpdateUnlockTime();
}

// --- What the next one offers ---

namespace {

/// Without the products that the player has, or cannot use yet.
GotchaRewards GetActualRewards(GotchaRewards rewards) {
  // Money stays in the list. A product that follows another one is held back until its predecessor
  // is purchased.
  std::erase_if(rewards, [](const GotchaReward& reward) {
    if (reward.type != GotchaRewardType::Product) return false;
    const Ref<Product> product = ProductConfig::GetProduct(reward.id);
    return !product || product->Purchased() || !product->CanBeGranted() ||
           (product->prevProduct && !product->prevProduct->Purchased());
  });
  return rewards;
}

std::optional<GotchaReward> GetRewardFromGroup(const GotchaRewardGroup& group) {
  const GotchaRewards open = GetActualRewards(group.rewards);
  if (open.empty() || group.selectionType == GotchaRewardSelectionType::Non) return std::nullopt;
  // Of A, B and C with A already purchased, Order gives B, while Random picks B or C.
  return group.selectionType == GotchaRewardSelectionType::Order ? open.front() : Random::Shared().Pick(open);
}

std::string StoredListKey(GotchaChestType type) { return Join("Actual_rewards_", type); }

}  // namespace

GotchaRewards GotchaChest::GetChestRewards() {
  // The saved list is filtered again, since a product may have been purchased after the draw. What
  // is left is offered without a replacement; only when nothing is left are the groups drawn
  // again.
  GotchaRewards rewards = GetActualRewards(TryLoadActualRewards());
  if (!rewards.empty()) return rewards;
  for (const GotchaRewardGroup& group : rewardGroups)
    if (const std::optional<GotchaReward> reward = GetRewardFromGroup(group)) rewards.push_back(*reward);
  SaveActualRewards(rewards);
  return rewards;
}

void GotchaChest::ClearActualRewards() { ZAVStorage::Set<std::string>(StoredListKey(type), ""); }

void GotchaChest::SaveActualRewards(const GotchaRewards& rewards) {
  Json list = Json::object();
  // The index in the key keeps the order, as the loader counts up from 0. The weight is not saved,
  // because Weigh sets it before use.
  for (std::size_t i = 0; i < rewards.size(); ++i)
    list[Join("GotchaReward_", i)] = {{"id", rewards[i].id},
                                      {"type", static_cast<int>(rewards[i].type)},
                                      {"amount", rewards[i].amount},
                                      {"cost", rewards[i].cost}};
  ZAVStorage::Set<std::string>(StoredListKey(type), WriteJson(list));
}

GotchaRewards GotchaChest::TryLoadActualRewards() const {
  const std::optional<Json> list = ReadJson(ZAVStorage::Get<std::string>(StoredListKey(type)));
  if (!list || !list->is_object()) return {};
  GotchaRewards rewards;
  try {
    // Expects the keys to run from 0 without a gap; a missing key or a wrong type throws and gives
    // up the whole list.
    for (std::size_t i = 0; i < list->size(); ++i) {
      const Json& entry = list->at(Join("GotchaReward_", i));
      rewards.push_back({entry.at("id").get<std::string>(), static_cast<GotchaRewardType>(entry.at("type").get<int>()),
                         entry.at("amount").get<int>(), entry.at("cost").get<float>()});
    }
  } catch (const Json::exception&) {
    return {};  // a damaged list is drawn anew
  }
  return rewards;
}
