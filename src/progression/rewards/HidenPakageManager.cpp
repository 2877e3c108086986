/*
 * Places the hidden coins of a level, pays for a coin when the local player touches it, and offers
 * tools for laying coins out. Wake recounts the totals over all levels, and InitPakages then
 * places the coins that are not yet marked as collected. A touch runs from OnTriggerEnter through
 * AddToCollectedPakages, which updates the counters, queues a message, gives the gold and stores
 * the mark. The editing methods work on the coins in the scene and write them back to the level's
 * list.
 */
#include "progression/rewards/HidenPakageManager.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "missions/achievements/AchievementsManager.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "store/analytics/AnalyticsWrapper.h"

DESCRIBE(HidenPakage, Component) {
  FIELD(PakageType);
  FIELD(PakageIndex);
}

DESCRIBE(HidenPakageManager, Component) {
  FIELD(listsHolder).Required();
  FIELD(coinTemplate).Required();
  FIELD(pakageList);
  OPERATION(StartEdit);
  OPERATION(SaveEdit);
  OPERATION(EndEdit);
  OPERATION(AddAndSaveNewPakages);
}

thread_local Ref<HidenPakageManager> HidenPakageManager::instance;

// --- A coin ---

void HidenPakage::OnTriggerEnter(Collider& other) {
  const Ref<PlayerBehavior> finder = other.object.Find<PlayerBehavior>();
  // Bodies of other players and objects set nothing off.
  if (!finder || finder != PlayerBehavior::MyPlayer()) return;
  if (PakageIndex <= 0) return Log::Warning("Pakage index must be greater than zero! PakageIndex = ", PakageIndex);
  CollectPakage();
  // The coin is switched off, not destroyed, so the references in newCollectedPakages can still be
  // read by SaveAllCollectedPakages.
  Disable();
}

void HidenPakage::CollectPakage() { HidenPakageManager::instance->AddToCollectedPakages(*this); }

void HidenPakage::Disable() { object.SetActive(false); }

// --- The level ---

void HidenPakageManager::Wake() {
  instance = this;
  listsHolder->RefreshAllCoins();
}

bool HidenPakageManager::HasList() const {
  if (!pakageList) Log::Error("Create pakage list for this level!");
  return bool(pakageList);
}

// Marks are stored under the active scene's name, while the totals over all levels use levelNme of
// each list. The two must be equal for a level, or its finds are missing from the totals.
bool HidenPakageManager::IsCollected(const PakageSettings& package) { return package.IsCollectedIn(Scenes::Active()); }

void HidenPakageManager::InitPakages() {
  if (!HasList()) return;
  for (const PakageSettings& package : pakageList->packageSettingsList) {
    if (package.PakageType != HidenPakageType::Coins) continue;
    // Found coins count as well, so levelCoinsCount is the level's full number. The counters are
    // not reset here, and a second call would add everything again.
    ++levelCoinsCount;
    if (IsCollected(package)) ++levelCoinsCollected;
    else Place(package);
  }
}

void HidenPakageManager::Place(const PakageSettings& package) {
  HidenPakage& coin = CopyBelow(*coinTemplate, object);
  coin.object.SetPosition(package.Position);
  coin.PakageType = package.PakageType;
  coin.PakageIndex = package.PakageIndex;
}

void HidenPakageManager::AddToCollectedPakages(HidenPakage& package) {
  newCollectedPakages.emplace_back(package);
  if (package.PakageType != HidenPakageType::Coins) return;
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_HIDEN_COINS,
                             {{"Coins_ID", Join(Scenes::Active(), "_", package.PakageIndex)}});
  ++levelCoinsCollected;
  // Raised before the text is filled in, so the message already includes this coin: after 6 finds
  // it says 7.
  ++listsHolder->allCoinsCollected;

  GameplayEvent find{.rewardType = GameplayRewardType::HiddenCoinCollected};
  // The event only carries the news; the gold is given separately below.
  find.offlineXP = find.pvpXP = 0;
  find.offlineREP = find.pvpREP = 0;
  find.name = Fill(ScriptLocalization::GetGameCommonLocalizationFormat("lb_CoinCollected"),
                   {ToText(listsHolder->allCoinsCollected), ToText(listsHolder->allCoinsCount)});
  if (GameplayRewardManager::instance) {
    GameplayRewardManager::instance->AddToRewardQueue(find, false);
    GameplayRewardManager::instance->TryShowMessage();
  }

  // Lives until the method returns, so the gold, the mark and the deed all fall within it.
  const StoreTransaction transaction;  // a coin that is paid for does not come back
  constexpr int gold = 20;
  settings::GiveGoldWithAnimation(gold, package.object.Position(), true);
  // KeyIn uses only the type and the index, so the position can stay empty.
  ZAVStorage::Set<bool>(PakageSettings{package.PakageType, package.PakageIndex, {}}.KeyIn(Scenes::Active()), true);
  AchievementsManager::Count(Deed::CollectHiddenCoin);
}

void HidenPakageManager::SaveAllCollectedPakages() {
  // Writes the same marks as AddToCollectedPakages, so repeating it changes nothing. References to
  // coins that are gone are skipped.
  for (const Ref<HidenPakage>& coin : newCollectedPakages)
    if (coin)
      ZAVStorage::Set<bool>(PakageSettings{coin->PakageType, coin->PakageIndex, {}}.KeyIn(Scenes::Active()), true);
}

// Changes only the stored marks. The counters keep their values until RefreshAllCoins runs, and
// coins already switched off stay so.
void HidenPakageManager::SetAllAsNotCollected() {
  for (const Ref<PakageSettingsList>& list : listsHolder->allLevelsPakageLists) {
    if (!list) continue;
    for (const PakageSettings& package : list->packageSettingsList)
      ZAVStorage::Set<bool>(package.KeyIn(list->levelNme), false);
  }
}

// --- Laying them out ---

void HidenPakageManager::StartEdit() {
  if (!HasList()) return;
  // Places collected coins too, unlike InitPakages, because SaveEdit rebuilds the list from what
  // stands in the scene.
  for (const PakageSettings& package : pakageList->packageSettingsList) Place(package);
}

void HidenPakageManager::SaveEdit() {
  if (!HasList()) return;
  // From here the scene is the only source, so StartEdit must have placed the coins before. One
  // that was removed by hand leaves the list.
  pakageList->packageSettingsList.clear();
  for (const Ref<HidenPakage>& coin : Scenes::FindAll<HidenPakage>()) {
    // A coin without an index is neither saved nor destroyed; AddAndSaveNewPakages is what numbers
    // it.
    if (coin->PakageIndex == 0) continue;
    pakageList->AddNewSettings(coin->PakageType, coin->PakageIndex, coin->object.Position());
    Destroy(coin->object);
  }
  listsHolder->RefreshAllCoins();
}

// Clears the numbered coins away without saving where they were moved.
void HidenPakageManager::EndEdit() {
  if (!HasList()) return;
  for (const Ref<HidenPakage>& coin : Scenes::FindAll<HidenPakage>())
    if (coin->PakageIndex != 0) Destroy(coin->object);
}

void HidenPakageManager::AddAndSaveNewPakages() {
  if (!HasList()) return;
  for (const Ref<HidenPakage>& coin : Scenes::FindAll<HidenPakage>()) {
    if (coin->PakageIndex == 0) {
      // Each new coin joins the list before the next asks for an index, so no two get the same.
      // With 1, 2 and 4 in use, two new coins get 3 and 5.
      coin->PakageIndex = GetNewIndex();
      pakageList->AddNewSettings(coin->PakageType, coin->PakageIndex, coin->object.Position());
    }
    Destroy(coin->object);
  }
  listsHolder->RefreshAllCoins();
}

int HidenPakageManager::GetNewIndex() const { return HasList() ? pakageList->GetNewIndex() : 0; }
