/*
 * Runs two lobby chests whose pauses and position are kept in storage. Wake loads the settings and
 * subscribes to the server's time and VideoAdWrapper's events; Start then resumes the pauses and
 * begins the round anew if its total refresh is over. For a video, ShowAd asks for one,
 * OnAdAvailability starts it or reports that there is none, and OnSuccessfulAdWatch tells the
 * chest and opens the reward window. The free chest takes a shorter way: OpenFreeChest draws by
 * weight, gives the rewards itself and begins its own pause.
 */
#include "progression/adverts/AdChestManager.h"

#include <algorithm>
#include <utility>

#include "backend/URLs.h"
#include "backend/config/JSONManager.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "foundation/TypeGame.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/profile/PlayerProfile.h"
#include "progression/adverts/AdChestUI.h"
#include "progression/levels/LevelManager.h"
#include "store/adverts/VideoAdWrapper.h"

DESCRIBE(AdChestManager, Component) {
  FIELD(settings);
  OPERATION(GiveUpWaiting);
}

thread_local Ref<AdChestManager> AdChestManager::instance;
thread_local Event<> AdChestManager::onOpenFreeChest;

namespace {

constexpr StoredValue<int> storedChest{"AdChestManager_currentChestIndex"};
constexpr StoredValue<int> storedLevel{"AdChestManager_lastLevel"};

/// Also outside of the lobby, for the reminder.
const ServerPause& FreePause() {
  static const ServerPause pause{"AdChestManager_FreeChestCoolDown"};
  return pause;
}

}  // namespace

void AdChestManager::Wake() {
  instance = this;
  ApplySettingsJson(JSONManager::GetJSON(URLs::adChestSettingsPath()));
  JSONManager::Instance().serverTimeUpdate.Add(this, &AdChestManager::GoOnWithPauses);
  VideoAdWrapper::videoAvailability.Add(this, &AdChestManager::OnAdAvailability);
  VideoAdWrapper::successVideoWatch.Add(this, &AdChestManager::OnSuccessfulAdWatch);
  VideoAdWrapper::canceledVideoWatch.Add(this, &AdChestManager::OnCanceledAdWatch);
}

void AdChestManager::Start() {
  GoOnWithPauses();
  if (_totalRefresh.IsOver()) {
    // Set before currentChest() is called, so that the first chest gets the Reset and not the one
    // reached before.
    storedChest = 0;
    if (const AdChest* first = currentChest()) first->Reset();
  }
  ResetCoolDownIfNeeded();
}

void AdChestManager::ApplySettingsJson(const std::string& text) {
  const std::optional<Json> served = ReadJson(text);
  if (served && served->is_object()) settings = AdChestsSettings::FromJson(*served);
}

/// Those that were begun without the server's time.
void AdChestManager::GoOnWithPauses() {
  _coolDown.GoOn();
  _totalRefresh.GoOn();
  FreePause().GoOn();
}

void AdChestManager::OnPause(bool isPaused) {
  if (!isPaused) adsAvailable = true;
}

int AdChestManager::freeChestCoolDown() { return FreePause().SecondsLeft(); }
bool AdChestManager::internetConnected() { return JSONManager::Instance().ServerTimeLoad(); }

// --- The chest for videos ---

int AdChestManager::currentChestIndex() const {
  // The stored index may be past the end of a shorter list: a stored 5 with 3 chests gives 2, and
  // an empty list gives 0.
  const int last = static_cast<int>(settings.chestList.size()) - 1;
  return std::clamp<int>(storedChest, 0, std::max(last, 0));
}

// Points into settings.chestList, so it must not be kept across ApplySettingsJson.
const AdChest* AdChestManager::currentChest() const {
  return settings.chestList.empty() ? nullptr : &settings.chestList[currentChestIndex()];
}

void AdChestManager::ShowAd() {
  constexpr float patience = 10;
  if (!_coolDown.IsOver() || adRequested || !internetConnected() || !VideoAdWrapper::instance) return;
  // Flag and timer come before the request, so that even an answer given within CheckRewardedVideo
  // is taken as meant for it.
  adRequested = true;
  CallLater("GiveUpWaiting", patience);
  VideoAdWrapper::instance->CheckRewardedVideo();
}

void AdChestManager::GiveUpWaiting() {
  if (adRequested) OnAdAvailability(false);
}

void AdChestManager::OnAdAvailability(bool isAvailable) {
  adsAvailable = isAvailable;
  // Without an open request the answer only updates adsAvailable. A video found after
  // GiveUpWaiting therefore no longer starts by itself.
  if (!std::exchange(adRequested, false)) return;
  CancelCalls("GiveUpWaiting");
  AdChestUI::instance->HideBlockPanel();
  _isWatching = isAvailable;
  if (isAvailable) return VideoAdWrapper::instance->ShowRewardedVideo();
  AdChestUI::instance->HideAdRewardUI();
  AdChestUI::instance->ShowMessage(ScriptLocalization::Get("Bank/lb_noVideoAvailable"));
}

void AdChestManager::OnCanceledAdWatch() {
  _isWatching = false;
  if (AdChestUI::instance) AdChestUI::instance->HideNextAdUI();
}

/// Also pays for videos that were watched for something else. Whoever has shown those tells what they brought.
void AdChestManager::OnSuccessfulAdWatch() {
  const AdChest* chest = currentChest();
  if (!chest) return;
  const std::vector<Reward> rewards = chest->currentRewards();
  {
    const StoreTransaction transaction;
    // The first video of the first chest starts the clock for the whole round. It has to run
    // before MoveToNextChest reads what is left of it.
    if (currentChestIndex() == 0 && chest->CurrentRewardIndex() == 0) _totalRefresh.Begin(settings.totalRefreshSeconds);
    chest->OnSuccessfulAdWatch();
  }
  const Ref<AdChestUI> windows = AdChestUI::instance;
  if (!std::exchange(_isWatching, false) || !windows || rewards.empty()) return;
  windows->ShowAdRewardUI(rewards, "Bank/lb_getBonus_ads", [windows] {
    windows->HideAdRewardUI();
    windows->ShowNextAdUI();
  });
}

void AdChestManager::MoveToNextChest() {
  // With 3 chests, index 0 leads to 1 after the chest's own pause, while index 2 leads back to 0
  // and waits for the rest of the total refresh. The pause is begun first because currentChest()
  // follows storedChest. With no chests isLast is true, so the null chest is not touched.
  const int next = currentChestIndex() + 1;
  const bool isLast = next >= static_cast<int>(settings.chestList.size());
  _coolDown.Begin(isLast ? totalRefreshCoolDown() : currentChest()->coolDownSeconds);
  storedChest = isLast ? 0 : next;
}

void AdChestManager::ResetCoolDownIfNeeded() {
  // Back at index 0 the pause is the rest of the total refresh, which neither a level nor wins cut
  // short.
  if (currentChestIndex() == 0) return;
  const int level = LevelManager::CurrentLevel();
  // Going from level 3 to 4 ends a running pause, from 4 to 5 does not. The level is stored below
  // either way, so it cannot count again.
  if (!_coolDown.IsOver() && settings.resetCoolDownOnLevelUp && storedLevel != level && level % 2 == 0)
    EndCoolDown(ScriptLocalization::Get("Bank/lb_levelupCooldown"));
  storedLevel = level;

  const auto wins = PlayerProfile::GetStat(PlayerProfile::RoundsWinInRow_AdChest, TypeGame::none);
  // Asked again, as the level may just have ended the pause; the row of wins is then kept for a
  // later one.
  if (_coolDown.IsOver() || !settings.resetCoolDownOnWinRow || wins < settings.winRowCount) return;
  EndCoolDown(Fill(ScriptLocalization::Get("Bank/lb_winstreakCooldown"), {ToText(settings.winRowCount)}));
  PlayerProfile::SetStat(PlayerProfile::RoundsWinInRow_AdChest, TypeGame::none, 0);
}

void AdChestManager::EndCoolDown(const std::string& message) {
  _coolDown.Begin(0);
  if (AdChestUI::instance) AdChestUI::instance->ShowMessage(message);
}

// --- The free one ---

const AdChest& AdChestManager::Draw(const std::vector<AdChest>& chests, float number) {
  // Weights 1, 2 and 1 with 0.5 give 2 of 4: the first chest leaves 1, and the second, weighing 2,
  // is drawn. With 1.0 no weight exceeds what is left, so the first chest is returned; the list
  // must not be empty.
  float left = 0;
  for (const AdChest& chest : chests) left += chest.probability;
  left *= number;
  for (const AdChest& chest : chests) {
    if (chest.probability > left) return chest;
    left -= chest.probability;
  }
  return chests.front();
}

void AdChestManager::OpenFreeChest() {
  if (settings.freeChestList.empty() || !FreePause().IsOver()) return;
  const AdChest& chest = Draw(settings.freeChestList, Random::Shared().Range(0.0f, 1.0f));
  const std::vector<Reward> rewards = chest.viewRewards.empty() ? std::vector<Reward>() : chest.viewRewards[0].rewards;
  {
    const StoreTransaction transaction;
    for (const Reward& reward : rewards) reward.GiveReward();
    FreePause().Begin(chest.coolDownSeconds);
  }
  if (const Ref<AdChestUI> windows = AdChestUI::instance)
    windows->ShowAdRewardUI(rewards, "Bank/lb_getBonus", [windows] { windows->HideAdRewardUI(); });
  onOpenFreeChest();
}
