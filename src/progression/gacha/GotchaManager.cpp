/*
 * Holds the chests of the four grades, draws a prize by weight and keeps it in storage until it is
 * given. The money box of a chest links one draw to the next: it changes the weights, and the
 * drawn prize then changes the box. A spin calls GetSpinReward and SetLastSpinReward, and
 * GiveLastSpinReward ends it, possibly after a restart.
 */
#include "progression/gacha/GotchaManager.h"

#include "catalogue/products/ProductChest.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Random.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaShowButton.h"

DESCRIBE(GotchaManager, Component) {
  FIELD(WoodenChest);
  FIELD(BronzeChest);
  FIELD(SilvernChest);
  FIELD(GoldenChest);
  FIELD(costFrontier);
  FIELD(costMultyplyer);
}

namespace {

thread_local Ref<GotchaManager> theChests;

constexpr StoredValue<bool> isPrizePending{"GotLastSpinReward"};
constexpr StoredValue<std::string> pendingId{"GotLastSpinReward_ID"};
constexpr StoredValue<int> pendingAmount{"GotLastSpinReward_AMOUNT"};

}  // namespace

GotchaManager& GotchaManager::instance() {
  if (!theChests) Copy(*Resources::Load<SceneObject>("GotchaManager"));
  // Relies on Wake having run during the copy, as that is where theChests is set.
  return *theChests;
}

void GotchaManager::Wake() {
  theChests = this;
  // SetCount never stores less than 1 for wooden chests, so 0 means that nothing was stored yet.
  // The unlock time 1 is long past, while 0 would count as not set.
  if (WoodenChest.count() == 0) {  // the very first one is open at once
    const StoreTransaction transaction;
    WoodenChest.SetCount(1);
    WoodenChest.SetUnlockTime(1);
  }
  for (GotchaChest* chest : allCests()) chest->ResetTimer();
}

GotchaChest* GotchaManager::ChestOf(GotchaChestType type) {
  for (GotchaChest* chest : allCests())
    if (chest->type == type) return chest;
  return nullptr;
}

void GotchaManager::AddChest(GotchaChestType type, int count) {
  if (GotchaChest* chest = ChestOf(type)) chest->Add(count);
  if (GotchaShowButton::instance) GotchaShowButton::instance->SetUI();
}

float GotchaManager::Weigh(GotchaRewards& rewards, const GotchaChest& chest) {
  float sum = 0, total = 0;
  for (const GotchaReward& reward : rewards) sum += reward.cost;
  for (GotchaReward& reward : rewards) {
    // Costs of 100 and 400 sum to 500 and weigh 5 and 1.25, so 80 and 20 percent. With
    // costModifier 5 and a box of 1000 the cheaper one weighs 10, and above 2000 both do. The cost
    // is a divisor and must not be 0.
    reward.weight = chest.moneyBox() > reward.cost * chest.costModifier ? 10 : sum / reward.cost;
    total += reward.weight;
  }
  return total;
}

std::optional<GotchaReward> GotchaManager::GetSpinReward(GotchaRewards& rewards, GotchaChest& chest) const {
  if (rewards.empty()) return std::nullopt;
  float rest = Random::Shared().Range(0.0f, Weigh(rewards, chest));
  // The last one also takes the very end of the range.
  const GotchaReward& drawn = *std::find_if(rewards.begin(), rewards.end() - 1,
                                            [&](const GotchaReward& reward) { return (rest -= reward.weight) < 0; });
  // With the default values a prize of cost 1000 adds 150 to the box, and one of cost 2000 takes
  // 2000 out.
  chest.SetMoneyBox(chest.moneyBox() + drawn.cost * (drawn.cost >= costFrontier ? -costMultyplyer : 0.15f));
  return drawn;
}

bool GotchaManager::gotLastSpinReward() { return isPrizePending; }

GotchaReward GotchaManager::lastSpinReward() {
  // The type is not stored but told from the id, so money rewards must carry exactly "cash" or
  // "gold". The cost is not kept and reads 0.
  const std::string id = pendingId;
  return {id,
          id == "cash"   ? GotchaRewardType::Cash
          : id == "gold" ? GotchaRewardType::Gold
                         : GotchaRewardType::Product,
          pendingAmount};
}

void GotchaManager::SetLastSpinReward(const GotchaReward& reward) {
  const StoreTransaction transaction;
  isPrizePending = true;
  pendingId = reward.id;
  pendingAmount = reward.amount;
}

void GotchaManager::GiveLastSpinReward() {
  if (!gotLastSpinReward()) return;
  const StoreTransaction transaction;
  // Clearing the mark and giving the prize share one transaction. The id and the amount stay
  // stored, so they can still be read on the next line.
  isPrizePending = false;
  lastSpinReward().GiveReward();
}
