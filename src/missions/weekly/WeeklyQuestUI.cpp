/*
 * Shows the weekly quest in the lobby: a button with a mark for news, and a window with the tasks
 * of the current day, a row of days and the time left. Button and window both listen to
 * WeeklyQuest::onChangeState, so progress and payments reach them without being polled. The window
 * hands each task and day to a widget through Init, which fills it and keeps a reference for its
 * button. A press on that button pays through the quest, and the event raised there leads back to
 * a fresh Init.
 */
#include "missions/weekly/WeeklyQuestUI.h"

#include "backend/config/JSONManager.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/Showing.h"
#include "lobby/controllerMenu.h"
#include "missions/weekly/WeeklyQuest.h"
#include "missions/weekly/WeeklyQuestController.h"
#include "net/connection/NetworkStatusUI.h"
#include "progression/rewards/RewardUI.h"
#include "progression/rewards/RewardsGrid.h"

DESCRIBE(WeeklyQuestMainMenuButton, Component) {
  FIELD(_newSprite).Required();
  OPERATION(OnClick);
}

DESCRIBE(WeeklyDayTaskUI, Component) {
  FIELD(_titleLable).Required();
  FIELD(_progressLable).Required();
  FIELD(_titleIcon).Required();
  FIELD(_doneSprite).Required();
  FIELD(_rewardUI).Required();
  FIELD(_giveButton).Required();
  OPERATION(GiveReward);
}

DESCRIBE(WeeklyDayRewardUI, Component) {
  FIELD(_rewardUI).Required();
  FIELD(_giveButton).Required();
  FIELD(_dayLabel).Required();
  FIELD(_questsComplete).Required();
  FIELD(_currentDaySprite).Required();
  FIELD(_doneSprite).Required();
  FIELD(_checkPointSprite).Required();
  FIELD(_notActive).Required();
  FIELD(_rewardNotActiveAlpha);
  OPERATION(GiveReward);
}

DESCRIBE(WeeklyQuestUI, Component) {
  FIELD(container).Required();
  FIELD(_timerText).Required();
  FIELD(_timerGO).Required();
  FIELD(_weeklyDayTaskUIs).Required();
  FIELD(_weeklyDayRewardUIs).Required();
  OPERATION(Close);
}

thread_local Event<> WeeklyQuestMainMenuButton::OnOpenWeeklyQuest;
thread_local Ref<WeeklyQuestUI> WeeklyQuestUI::instance;

namespace {

constexpr std::string_view WEEKLY_QUEST_NEW_INFO_KEY = "CurrentWeeklyQuestNewInfoKey",
                           WEEKLY_QUEST_NEW_INFO_VALUE = "CurrentWeeklyQuestNewInfoValue";

// Null until the controller exists and has set up its quest, so callers check it.
Ref<WeeklyQuest> CurrentQuest() {
  const Ref<WeeklyQuestController>& controller = WeeklyQuestController::instance;
  return controller ? controller->CurrentWeeklyQuest() : nullptr;
}

std::string CountOf(int done, int all) { return Join(done, "/", all); }

/// Where there are fewer parts than there is room for, the rest stays empty.
template <typename Widgets, typename Parts>
void ShowEach(const Widgets& widgets, const Parts& parts) {
  // Goes by the widgets, so seven parts with room for five show the first five.
  for (std::size_t i = 0; i < widgets.size(); ++i) {
    SetShown(widgets[i], i < parts.size());
    if (i < parts.size()) widgets[i]->Init(*parts[i]);
  }
}

}  // namespace

// --- The button ---

void WeeklyQuestMainMenuButton::Wake() {
  // Setting the quest up raises this event too, so a button that wakes before the quest is there
  // catches up.
  WeeklyQuest::onChangeState.Add(this, [this](WeeklyQuest&) { UpdateNewIcon(); });
  UpdateNewIcon();
}

void WeeklyQuestMainMenuButton::UpdateNewIcon() {
  const Ref<WeeklyQuest> quest = CurrentQuest();
  // Without the server's clock the day number would count from 1970, and the key would differ for
  // no reason.
  if (quest && JSONManager::Instance().ServerTimeLoad()) {
    const std::string key = quest->GetKeyNewInfo(WeeklyQuestController::CurrentTime());
    if (ZAVStorage::Get<std::string>(WEEKLY_QUEST_NEW_INFO_KEY) != key) {
      // The key is kept apart from the mark: OnClick takes the mark away but leaves the key, so
      // the icon stays off until a day begins or a task's completion changes.
      ZAVStorage::Set<std::string>(WEEKLY_QUEST_NEW_INFO_KEY, key);
      ZAVStorage::Set<bool>(WEEKLY_QUEST_NEW_INFO_VALUE, true);
    }
  }
  // Outside the check, so that news not looked at yet still shows after a restart, before the
  // quest is there.
  _newSprite->SetActive(ZAVStorage::Get<bool>(WEEKLY_QUEST_NEW_INFO_VALUE));
}

void WeeklyQuestMainMenuButton::OnClick() {
  // A quest is set up only after the server's clock has come, so its absence is shown as a missing
  // connection.
  if (!CurrentQuest()) return NetworkStatusUI::instance->OnNoConnect(true);
  OnOpenWeeklyQuest();
  // Hidden by hand, since opening the window raises no change event that would do it.
  _newSprite->SetActive(false);
  ZAVStorage::Set<bool>(WEEKLY_QUEST_NEW_INFO_VALUE, false);
  WeeklyQuestUI::instance->Show();
}

// --- A task ---

void WeeklyDayTaskUI::Init(WeeklyDayTaskAbstract& task) {
  _task = task;
  const WeeklyDayTaskConfig& config = task.config;
  _titleLable->text =
      Fill(ScriptLocalization::GetOr(config.localizationKey, config.localizationKey), {ToText(config.maxProgress)});
  // Without a name the sprite keeps what it showed before.
  if (!config.iconName.empty()) _titleIcon->sprite = config.iconName;
  _progressLable->text = CountOf(task.CurrentProgress(), config.maxProgress);
  SetShown(_doneSprite, task.GivedReward());
  _rewardUI->SetReward(config.taskReward);
  SetShown(_giveButton, task.CanGiveReward());
}

void WeeklyDayTaskUI::GiveReward() {
  // Asked again at the press, because the task's GiveReward leaves this to its caller; a reward
  // already given is not paid or shown twice.
  if (!_task || !_task->CanGiveReward()) return;
  _task->GiveReward();
  RewardWindowUI::Instance().ShowRewards({_task->config.taskReward}, true);
}

// --- A day ---

void WeeklyDayRewardUI::Init(WeeklyDayQuest& day) {
  _weeklyDayQuest = day;
  // A reward to collect takes the place of the label and the mark of today. Today finished but
  // unpaid shows the button alone of these; once paid, the label, the mark of today and the done
  // sprite appear.
  const bool isToday = day.IsCurrentDayQuest(), canGive = day.CanGiveReward();
  _rewardUI->SetReward(day.config.dayQuestReward);
  _rewardUI->SetAlpha(isToday ? 1 : _rewardNotActiveAlpha);
  SetShown(_giveButton, canGive);
  SetShown(_dayLabel, !canGive);
  _dayLabel->text = Fill(ScriptLocalization::Get("Quests/Day"), {ToText(day.GetNumDayQuest())});
  SetShown(_currentDaySprite, !canGive && isToday);
  // Complete is not enough: until the reward is taken, the button stands for the finished day.
  SetShown(_doneSprite, day.IsComplete() && day.GivedReward());
  SetShown(_checkPointSprite, day.config.isCheckPoint);
  // For days neither done nor under way, whether they lie ahead or were cleared after a failure.
  SetShown(_notActive, !day.IsComplete() && !isToday);
  SetShown(_questsComplete, isToday);
  _questsComplete->text = CountOf(day.CountCompleteQuest(), day.CountMaxQuest());
}

void WeeklyDayRewardUI::GiveReward() {
  // The day's GiveReward does not ask either, so a press without a reward due must end here.
  if (!_weeklyDayQuest || !_weeklyDayQuest->CanGiveReward()) return;
  _weeklyDayQuest->GiveReward();
  RewardWindowUI::Instance().ShowRewards({_weeklyDayQuest->config.dayQuestReward}, true);
}

// --- The window ---

void WeeklyQuestUI::Wake() {
  instance = this;
  container->SetActive(false);
  // Connected for good and not only while open; UpdateInfo itself returns while the window is
  // closed.
  WeeklyQuest::onChangeState.Add(this, &WeeklyQuestUI::UpdateInfo);
}

void WeeklyQuestUI::Show() {
  const Ref<WeeklyQuest> quest = CurrentQuest();
  if (!quest) return;
  // Must come before UpdateInfo, which does nothing while the container is inactive.
  container->SetActive(true);
  UpdateInfo(*quest);
  controllerMenu::AllowTurning(false);
}

void WeeklyQuestUI::UpdateInfo(WeeklyQuest& quest) {
  if (!container->IsActive()) return;
  // With no day under way the task widgets keep what they showed, and the row of days is still
  // refreshed.
  if (const Ref<WeeklyDayQuest> today = quest.GetCurrentQuest()) ShowEach(_weeklyDayTaskUIs, today->Tasks);
  ShowEach(_weeklyDayRewardUIs, quest.DayQuests);
}

void WeeklyQuestUI::Update() {
  if (!container->IsActive()) return;
  const bool isTimeKnown = JSONManager::Instance().ServerTimeLoad();
  // Hidden rather than wrong while the server's clock is unknown, as the time left is worked out
  // from it.
  _timerGO->SetActive(isTimeKnown);
  if (isTimeKnown)
    _timerText->text = ZAVUtils::SecondsToStringTimeSpan(static_cast<float>(WeeklyQuestController::SecondsToReset()));
}

void WeeklyQuestUI::Close() {
  container->SetActive(false);
  // Takes back what Show has set, so each way of closing the window has to come through here.
  controllerMenu::AllowTurning(true);
}
