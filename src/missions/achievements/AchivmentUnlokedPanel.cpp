/*
 * Announces one achievement: it waits until no window covers the view, slides the panel up, pays
 * and stores on arrival, and slides it back after five seconds. Each step starts the next, from
 * Init through SlideIn, Arrive and SlideOut to SelfDestruct. The manager's
 * achievementUnlokedMessage is set at the first step and cleared at the last, which then asks the
 * manager for the next in its queue.
 */
#include "missions/achievements/AchivmentUnlokedPanel.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/StoreTransaction.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "lobby/controllerMenu.h"
#include "lobby/profile/LevelUI.h"
#include "market/shop/MarketControllerUI.h"
#include "missions/achievements/AchievementsManager.h"
#include "progression/rewards/RewardUI.h"
#include "store/offers/X3AndBonusInMenu.h"

DESCRIBE(AchivmentUnlokedPanel, Component) {
  FIELD(nameLabel1).Required();
  FIELD(nameLabel2).Required();
  FIELD(descriptionLabel).Required();
  FIELD(iconSprite).Required();
  FIELD(panel).Required();
  FIELD(rewardPanel).Required();
}

namespace {

constexpr float slideTime = 0.75f, fadeTime = 0.7f, faded = 0.01f;

// The manager puts the panel at -450 before Init, so it comes to rest at -50 in the lobby and at
// -250 elsewhere. SlideOut goes down by the same amount.
float Rise() { return Scenes::Active() == "Lobby" ? 400 : 200; }

/// A round's results, and whatever else takes the place of the HUD.
bool IsMatchCovered() {
  const Ref<GameTopWindow> top = GameTopWindow::instance;
  const Ref<GameInfoWindow> rounds = GameInfoWindow::instance;
  return top && (!top->isInView || (rounds && rounds->holder->IsActive()));
}

/// By a window, which he would look at instead, and money would come without a word. If he leaves meanwhile, the lobby
/// announces it.
bool IsCovered() {
  return IsMatchCovered() || LevelUpUI::IsActive() ||
         (MarketControllerUI::instance && MarketControllerUI::instance->MarketActive()) ||
         (controllerMenu::thisScript && !X3AndBonusInMenu::IsLobbyFree());
}

// Only the height is taken from the panel. Its x becomes 0, so from the manager's -7 it also moves
// 7 sideways on the way up.
Vector3 Above(const SceneObject& panel, float rise) { return {0, panel.LocalPosition().y + rise, 0}; }

}  // namespace

Routine AchivmentUnlokedPanel::Init(Ref<Achievement> achievement, float) {
  // Set before the wait, or another achievement reached meanwhile would start a second Init on the
  // same panel.
  AchievementsManager::instanse->achievementUnlokedMessage = true;
  while (IsCovered()) co_await NextFrame();
  currentAchievement = achievement;
  nameLabel1->text = nameLabel2->text = achievement->Title();
  descriptionLabel->text = achievement->Description();
  iconSprite->sprite = achievement->achievementIcon;
  rewardPanel->Init(achievement->reward);
  SlideIn();
}

void AchivmentUnlokedPanel::SlideIn() {
  panel->alpha = faded;
  Tweens::LocalPosition(object, Above(object, Rise()), slideTime).OnComplete(this, [this] { Arrive(); });
  Tweens::Value(*panel, &Panel::alpha, 1, fadeTime);
}

/// The marks are stored with the reward, or a game that is killed now would pay again.
void AchivmentUnlokedPanel::Arrive() {
  {
    const StoreTransaction transaction;
    // What may not be paid is still marked and stored below.
    if (currentAchievement->canGiveReward) currentAchievement->GiveReward(rewardPanel->object.Position());
    currentAchievement->SaveRewarded(true);
    currentAchievement->SaveAchievementState();
  }
  // Run by the CoroutineRunner rather than by the panel, so the panel may be gone after the pause.
  // That is why SlideOut is static, holds a Ref and tests it.
  CoroutineRunner::Instance().StartRoutine(SlideOut(this));
}

Routine AchivmentUnlokedPanel::SlideOut(Ref<AchivmentUnlokedPanel> panel) {
  co_await Seconds(5);
  if (!panel) co_return;
  Tweens::LocalPosition(panel->object, Above(panel->object, -Rise()), slideTime)
      .RealTime()
      .OnComplete(panel, SelfDestruct);
  Tweens::Value(*panel->panel, &Panel::alpha, faded, fadeTime);
}

void AchivmentUnlokedPanel::SelfDestruct() {
  AchievementsManager::instanse->achievementUnlokedMessage = false;
  // The flag has to be cleared first, as this returns at once while it is set.
  AchievementsManager::instanse->TryShowAchievementUnlokedPanel();
}
