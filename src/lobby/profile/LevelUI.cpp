/*
 * Shows level and experience, pays the rewards of new levels and celebrates them. LevelUpUI::Show
 * pays at once and gathers the gifts in newLevels, where they wait until Celebrate finds an active
 * lobby. Meanwhile TellInMatch reports them as notifications as soon as the player can read them,
 * and gives up if they have been celebrated first. Celebrate empties newLevels, fills the window
 * and runs the bar from the old experience to the new.
 */
#include "lobby/profile/LevelUI.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "catalogue/products/ProductConfig.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/sound/AudioSource.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "lobby/scene/GameUI.h"
#include "progression/levels/LevelManager.h"
#include "progression/rewards/Reward.h"
#include "progression/rewards/RewardsGrid.h"

DESCRIBE(LevelUI, Component) {
  FIELD(levelLabel).Required();
  FIELD(expirianceLabel).Required();
  FIELD(expirianceBar).Required();
}

DESCRIBE(LevelUpUI, Component) {
  FIELD(levelLabel).Required();
  FIELD(expirianceLabel).Required();
  FIELD(expirianceBar).Required();
  FIELD(_levelUpSound);
  FIELD(rewardPanel).Required();
  FIELD(durationBarAnimation);
  OPERATION(Hide);
}

DESCRIBE(LevelSlider, Component) {
  FIELD(updateLevelOnEnable);
  FIELD(levelNumber).Required();
  FIELD(levelSlider).Required();
}

thread_local Ref<LevelUpUI> LevelUpUI::instance;

// --- The widget ---

void LevelUI::OnEnable() {
  LevelManager::onLevelChanged.Add(this, &LevelUI::UpdateUI);
  LevelManager::onExpirianceChanged.Add(this, &LevelUI::UpdateUI);
  // Changes made while the widget was disabled did not reach it, so it catches up here.
  UpdateUI();
}

void LevelUI::OnDisable() {
  LevelManager::onLevelChanged.RemoveAll(this);
  LevelManager::onExpirianceChanged.RemoveAll(this);
}

void LevelUI::UpdateUI() {
  const int level = LevelManager::CurrentLevel(), sum = LevelManager::SumExpiriance();
  const int next = LevelManager::GetSumExperienceForLevel(level, true);
  const bool isTop = level == LevelManager::MaxLevel();
  levelLabel->text = ToText(level);
  expirianceLabel->text = isTop ? ScriptLocalization::Get("Lobby/MaxLevel") : Join(sum, " / ", next);
  // The bar divides the whole sum by the level's upper limit, without taking off the lower one:
  // 150 of 200 fills 0.75. At the top level it is simply full.
  expirianceBar->SetFillAmount(isTop ? 1 : static_cast<float>(sum) / static_cast<float>(next));
}

// --- The celebration ---

namespace {

// The level and experience from before the first level-up that is still waiting, and the gifts of
// all that have come since.
struct NewLevels {
  int startLevel, startValue;
  RewardsList rewards;
};

thread_local std::optional<NewLevels> newLevels;  // not celebrated yet

/// What he has bought before is paid back.
Reward OrItsPrice(const Reward& gift) {
  const Ref<Product> product =
      gift.rewardGroup == RewardGroups::Product ? ProductConfig::GetProduct(gift.rewerdID) : nullptr;
  // Anything but a product he already owns passes unchanged. An owned one priced at 300 in Gold
  // becomes 300 Coins; any other currency becomes Cash. The cast drops a fraction of the price.
  if (!product || !product->Purchased()) return gift;
  return {product->PriceIn() == MoneyType::Gold ? RewardGroups::Coins : RewardGroups::Cash, "",
          static_cast<int>(product->Price())};
}

/// Not on the way there, nor under the title of the results.
bool ReadsNews() {
  const Ref<SceneObject> loading = MessageWindow::panelLoading();
  const Ref<GameInfoWindow> rounds = GameInfoWindow::instance;
  // A loading panel or results window that does not exist counts as not being in the way, but
  // without the notification controller there is nothing to tell with.
  return GameplayNotificationController::instance && !(loading && loading->IsActiveSelf()) &&
         !(rounds && (rounds->roundEnded || rounds->holder->IsActiveSelf()));
}

/// The celebration waits for the lobby, but the time of what is lent runs.
void TellInMatch(const RewardsList& gifts) {
  // The wait also ends when newLevels is emptied; otherwise it would outlast a celebration in the
  // lobby. The second lambda holds its own copy of the gifts, because Show's list is gone by then.
  if (!ReadsNews())
    return When(
        LevelManager::instance(), [] { return !newLevels || ReadsNews(); },
        [=] {
          if (newLevels) TellInMatch(gifts);  // else he was celebrated meanwhile
        });
  const auto tell = [&](const char* term, std::initializer_list<std::string> values) {
    GameplayNotificationController::instance->AddTopNotification(Fill(ScriptLocalization::Get(term), values), 0,
                                                                 TypeOfNotification::Default);
  };
  tell("Hud/NewLevel", {ToText(LevelManager::CurrentLevel())});
  // Of the gifts only lent products are named, with rewardAmount taken as seconds.
  for (const Reward& gift : gifts.List())
    if (const Ref<Product> product =
            gift.rewardGroup == RewardGroups::ProductRent ? ProductConfig::GetProduct(gift.rewerdID) : nullptr)
      tell("Hud/Lent", {product->GetLocalizationTitle(), ZAVExtensions::SecondsToHoursAndMinutes(gift.rewardAmount)});
}

}  // namespace

void LevelUpUI::Show() {
  const int startLevel = LevelManager::levelBeforeLastAddExpirinace;
  // Only the first level-up sets the start, so several in one match make a single run. If 40
  // points brought the sum to 250, the bar starts at 210; a later level-up leaves that alone and
  // only adds its gifts.
  if (!newLevels) newLevels = {startLevel, LevelManager::SumExpiriance() - LevelManager::lastAddedExpiriance, {}};
  RewardsList gifts;
  // The range ends one below the new level: rising from 3 to 5 asks for 3 to 4.
  for (const Reward& gift : LevelManager::GetRewards(startLevel, LevelManager::CurrentLevel() - 1)) {
    // What is really given goes into both lists, so the messages and the window show the price
    // paid back and not the product.
    const Reward reward = OrItsPrice(gift);
    reward.GiveReward();
    gifts.Add(reward);
    newLevels->rewards.Add(reward);
  }
  TellInMatch(gifts);
  // Without an active lobby this does nothing and newLevels stays for a later call. In the lobby
  // it empties newLevels, which silences a notification that is still waiting.
  Celebrate();
}

void LevelUpUI::Celebrate() {
  if (!newLevels || !GameUI::instance || !GameUI::instance->object.IsActive()) return;
  // Taken out before anything is shown, so another call finds nothing left to celebrate.
  const NewLevels levels = *std::exchange(newLevels, std::nullopt);
  // The copy sets `instance` in its Wake, and the lines below rely on that.
  if (!instance) Copy(*Resources::Load<LevelUpUI>("LevelSystem/LevelUpUI"), {.parent = &GameUI::instance->object});
  instance->object.SetActive(true);
  instance->_openedAt = Clock::RealTime();
  instance->rewardPanel->ShowRewards(levels.rewards.List());
  // The bar of an earlier celebration may still be running, and two routines would write to the
  // same label and bar.
  instance->StopAllRoutines();
  instance->StartRoutine(instance->RunBar(levels.startLevel, LevelManager::CurrentLevel(), levels.startValue,
                                          LevelManager::SumExpiriance()));
  AudioSource::PlayFlat(instance->_levelUpSound);
}

// The shown value carries over from level to level. Say level 3 ends at 200 and level 4 at 300,
// and experience goes from 150 to 240: the bar runs from 0.75 to 1, restarts at 200 / 300 and
// stops at 0.8. Speed is set anew for each level, so with a duration of 1 those last 40 of 100
// points take 0.4 seconds.
Routine LevelUpUI::RunBar(int startLevel, int endLevel, int startValue, int endValue) {
  float shown = static_cast<float>(startValue);
  for (int level = startLevel; level <= endLevel; ++level) {
    const int low = LevelManager::GetSumExperienceForLevel(level, false),
              high = LevelManager::GetSumExperienceForLevel(level, true);
    const float goal = static_cast<float>(std::min(high, endValue)),
                speed = static_cast<float>(high - low) / durationBarAnimation;
    levelLabel->text = ToText(level);
    while (true) {
      expirianceLabel->text = Join(Truncated(shown), "/", high);
      expirianceBar->SetFillAmount(shown / static_cast<float>(high));
      // Tested after drawing, so the goal itself is shown, and a level with nothing left to run is
      // still drawn once.
      if (shown >= goal) break;
      co_await NextFrame();
      shown = MoveToward(shown, goal, speed * Clock::FrameTime());
    }
  }
}

bool LevelUpUI::IsActive() { return instance && instance->object.IsActiveSelf(); }
bool LevelUpUI::IsNews() {
  constexpr double timeToRead = 6;
  // A window opened at second 10 is news until second 16, and no longer once it is hidden.
  return IsActive() && Clock::RealTime() < instance->_openedAt + timeToRead;
}
void LevelUpUI::Hide() { object.SetActive(false); }

// --- The first level ---

void LevelSlider::OnEnable() {
  if (updateLevelOnEnable) UpdateLevel();
}

void LevelSlider::UpdateLevel() {
  // Fixed values: LevelManager is not asked.
  levelNumber->text = "1";
  levelSlider->SetFillAmount(0);
}
