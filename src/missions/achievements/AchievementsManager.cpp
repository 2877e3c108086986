/*
 * Adds progress to the achievements whose deed the player has just done, and announces the reached
 * ones through a panel that shows one at a time. ShowAchievementUnlokedPanel puts an achievement
 * at the end of a queue, and TryShowAchievementUnlokedPanel takes the oldest from its front. While
 * achievementUnlokedMessage is set the queue only grows; the panel sets that flag and, when it has
 * slid out, clears it and asks for the next.
 */
#include "missions/achievements/AchievementsManager.h"

#include "catalogue/ownership/MarketController.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/windows/GameTopWindow.h"
#include "lobby/controllerMenu.h"
#include "missions/achievements/AchievementLists.h"
#include "missions/achievements/AchivmentUnlokedPanel.h"

DESCRIBE(AchievementsManager, Component) {}

thread_local Ref<AchievementsManager> AchievementsManager::instanse;

void AchievementsManager::Count(Deed deed, int amount) {
  // Without a manager the deed is dropped. Non has to be refused, or it would match achievements
  // whose own deed is Non.
  if (!instanse || deed == Deed::Non) return;
  for (const Ref<Achievement>& achievement : instanse->allAchievements)
    if (achievement->deed == deed) achievement->AddProgress(amount);
}

void AchievementsManager::CountWay(Deed deed, float& way, float least) {
  // The exchange hands over the old length and sets `way` to 0. With `least` at 500, 499.9 goes on
  // growing, while 512.7 counts 512 and loses the 0.7.
  if (way >= least) Count(deed, static_cast<int>(std::exchange(way, 0)));
}

// --- Announcing ---

void AchievementsManager::Start() { FindPanel(); }

void AchievementsManager::FindPanel() {
  // Once found, the panel is kept. A lobby menu takes precedence over the HUD's window.
  if (achivmentUnlokedPanelGO) return;
  if (controllerMenu::thisScript) achivmentUnlokedPanelGO = controllerMenu::thisScript->panelAchievement;
  else if (GameTopWindow::instance) achivmentUnlokedPanelGO = GameTopWindow::instance->panelAchievement;
}

void AchievementsManager::ShowAchievementUnlokedPanel(Achievement& achievement) {
  achievementUnlokedMessagesList.emplace_back(&achievement, achievement.list.Get());
  TryShowAchievementUnlokedPanel();
}

void AchievementsManager::TryShowAchievementUnlokedPanel() {
  if (achievementUnlokedMessage || achievementUnlokedMessagesList.empty()) return;
  FindPanel();
  // Tested before the queue is touched, so that the achievement still waits there for a later try.
  if (!achivmentUnlokedPanelGO) return;
  const Ref<Achievement> oldest = achievementUnlokedMessagesList.front();
  achievementUnlokedMessagesList.pop_front();
  achivmentUnlokedPanelGO->SetLocalPosition({-7, -450, 0});
  // The flag that holds the others back is set by Init, not here.
  StartRoutine(achivmentUnlokedPanelGO->Find<AchivmentUnlokedPanel>()->Init(oldest, 5));
}

void AchievementsManager::GiveAchievementReward(const Reward& reward, Vector3 position) {
  switch (reward.rewardGroup) {
    case RewardGroups::Cash:
      return settings::GiveCashWithAnimation(reward.rewardAmount, position, false);
    case RewardGroups::Coins:
      return settings::GiveGoldWithAnimation(reward.rewardAmount, position, false);
    case RewardGroups::Product:
      MarketController::BuyProduct(reward.rewerdID, true);
      return;
    case RewardGroups::ProductConsumable:
      MarketController::BuyProduct(reward.rewerdID, true, reward.rewardAmount);
      return;
    default:
      return;
  }
}

// --- The store ---

void AchievementsManager::SaveAllAchievementsStates() {
  for (const Ref<Achievement>& achievement : allAchievements)
    if (achievement) achievement->SaveAchievementState();
}

void AchievementsManager::UnsetAllAchievements() {
  for (const Ref<Achievement>& achievement : allAchievements) {
    achievement->Unset();
    achievement->Init();
  }
  ZAVStorage::Set<bool>(AllUnitaryAchievements::normalQuestAchievementsInitKey, false, true);
}

void AchievementsManager::OnDestroy() {
  // In other scenes nothing is stored here; there the panel stores an achievement as it pays it.
  if (Scenes::Active() == "Lobby") SaveAllAchievementsStates();
}
