/*
 * Keeps the cash and experience of a match under way in stored values, so that they outlive the
 * game. Keep writes them, Settle pays them out on a later start, and Forget drops them.
 */
#include "modes/royale/UnfinishedRoyale.h"

#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "progression/rewards/Reward.h"

namespace {

constexpr StoredValue<bool> isUnfinished{"RoyaleUnfinished"};
constexpr StoredValue<int> keptCash{"RoyaleUnfinishedCash"}, keptExperience{"RoyaleUnfinishedExperience"};

}  // namespace

void UnfinishedRoyale::Keep(const Reward& cash, const Reward& experience) {
  if (isUnfinished && keptCash == cash.rewardAmount && keptExperience == experience.rewardAmount) return;
  const StoreTransaction transaction;
  isUnfinished = true;
  keptCash = cash.rewardAmount;
  keptExperience = experience.rewardAmount;
}

void UnfinishedRoyale::Forget() {
  if (!isUnfinished) return;
  const StoreTransaction transaction;
  isUnfinished = false;
}

std::optional<int> UnfinishedRoyale::Settle() {
  if (!isUnfinished) return std::nullopt;
  const StoreTransaction transaction;
  // The flag goes first, so a second call finds nothing to pay; the amounts themselves stay
  // stored, which is why keptCash can still be returned below.
  isUnfinished = false;
  Reward{RewardGroups::Cash, "", keptCash}.GiveReward();
  Reward{RewardGroups::Expiriance, "", keptExperience}.GiveReward();
  return keptCash;
}
