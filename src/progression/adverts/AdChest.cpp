/*
 * Reads the chests from JSON and pays out their sets of rewards, one for each video watched. How
 * far a chest has come is not kept in the object but in ZAVStorage, under a key made of its name,
 * which is why the methods can be const. OnSuccessfulAdWatch gives the current set and moves the
 * index on; after the last set the chest starts over and AdChestManager goes to the next one.
 */
#include "progression/adverts/AdChest.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "progression/adverts/AdChestManager.h"

DESCRIBE_RECORD(AdChestReward) { FIELD(rewards); }

DESCRIBE_RECORD(AdChest) {
  FIELD(name);
  FIELD(adChestGrphics);
  FIELD(coolDownSeconds);
  FIELD(probability);
  FIELD(viewRewards);
}

DESCRIBE_RECORD(AdChestsSettings) {
  FIELD(totalRefreshSeconds);
  FIELD(resetCoolDownOnLevelUp);
  FIELD(resetCoolDownOnWinRow);
  FIELD(winRowCount);
  FIELD(chestList);
  FIELD(freeChestList);
}

namespace {

// Renaming a chest loses its progress, and two of the same name would share it.
std::string KeyOfNextSet(const AdChest& chest) { return Join("AdChest_", chest.name, "_currentRewardIndex"); }

/// Of the same kind as the default, or the default.
template <typename T>
T MemberOf(const Json& json, const char* name, T standard) {
  const auto found = json.is_object() ? json.find(name) : json.end();
  if (found == json.end()) return standard;
  // A value of the wrong kind counts as missing. Numbers lose their fraction and are not let below
  // 0, so -5 becomes 0.
  if constexpr (std::is_same_v<T, bool>) return found->is_boolean() ? found->template get<bool>() : standard;
  else if constexpr (std::is_same_v<T, std::string>)
    return found->is_string() ? found->template get<std::string>() : standard;
  else return found->is_number() ? std::max(Truncated(found->template get<double>()), 0) : standard;
}

template <typename T>
std::vector<T> ListIn(const Json& json, const char* name, T (*read)(const Json&)) {
  std::vector<T> list;
  // A missing list, or something that is not an array, gives an empty one.
  const auto found = json.is_object() ? json.find(name) : json.end();
  if (found != json.end() && found->is_array())
    for (const Json& entry : *found) list.push_back(read(entry));
  return list;
}

}  // namespace

AdChest AdChest::FromJson(const Json& json) {
  const auto readSet =
      +[](const Json& set) { return AdChestReward{ListIn<Reward>(set, "rewards", &Reward::FromJson)}; };
  const AdChest standard;
  return {.name = MemberOf(json, "name", standard.name),
          .adChestGrphics = MemberOf(json, "adChestGrphics", standard.adChestGrphics),
          .coolDownSeconds = MemberOf(json, "coolDownSeconds", standard.coolDownSeconds),
          .probability = MemberOf(json, "probability", standard.probability),
          .viewRewards = ListIn<AdChestReward>(json, "viewRewards", readSet)};
}

AdChestsSettings AdChestsSettings::FromJson(const Json& json) {
  const AdChestsSettings standard;
  return {.totalRefreshSeconds = MemberOf(json, "totalRefreshSeconds", standard.totalRefreshSeconds),
          .resetCoolDownOnLevelUp = MemberOf(json, "resetCoolDownOnLevelUp", standard.resetCoolDownOnLevelUp),
          .resetCoolDownOnWinRow = MemberOf(json, "resetCoolDownOnWinRow", standard.resetCoolDownOnWinRow),
          .winRowCount = MemberOf(json, "winRowCount", standard.winRowCount),
          .chestList = ListIn<AdChest>(json, "chestList", &AdChest::FromJson),
          .freeChestList = ListIn<AdChest>(json, "freeChestList", &AdChest::FromJson)};
}

// --- Its sets ---

int AdChest::CurrentRewardIndex() const {
  // The saved index may be from a longer list: 4 with only 3 sets becomes 2. Without sets last is
  // -1, and the inner max keeps the range valid.
  const int last = static_cast<int>(viewRewards.size()) - 1;
  return std::clamp(ZAVStorage::Get<int>(KeyOfNextSet(*this)), 0, std::max(last, 0));
}

void AdChest::SetCurrentRewardIndex(int index) const { ZAVStorage::Set<int>(KeyOfNextSet(*this), index); }

const std::vector<Reward>& AdChest::currentRewards() const {
  // Static, because a reference to it is returned.
  static const std::vector<Reward> none;
  return viewRewards.empty() ? none : viewRewards[CurrentRewardIndex()].rewards;
}

void AdChest::OnSuccessfulAdWatch() const {
  if (viewRewards.empty()) return OnChestFinished();
  // Lives to the end of the method, so it spans the rewards and the new index alike.
  const StoreTransaction transaction;
  for (const Reward& reward : currentRewards()) reward.GiveReward();
  // Only after the giving, since currentRewards goes by the saved index. With 3 sets, index 2
  // leads to 3 and finishes the chest.
  const int next = CurrentRewardIndex() + 1;
  if (next < static_cast<int>(viewRewards.size())) SetCurrentRewardIndex(next);
  else OnChestFinished();
}

void AdChest::OnChestFinished() const {
  // Set back before moving on, so that the chest begins with its first set when its turn comes
  // again.
  Reset();
  AdChestManager::instance->MoveToNextChest();
}
