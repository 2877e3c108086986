/*
 * Chooses the player's quest, restores it at the start and moves it on when the day changes. Wake
 * reads the day last counted, StartQuest waits for the server's clock and sets the quest up, and
 * from then on each Update compares that day with the present one. For every day gone through, the
 * ended day is paid first, then the quest moves forward or back, then the level band is checked.
 * The chosen line, its band, the progress and the day are stored under separate keys, so
 * transactions keep those that belong together in step.
 */
#include "missions/weekly/WeeklyQuestController.h"

#include <algorithm>

#include "backend/config/JSONGameSettingsStorage.h"
#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "foundation/ZAVUtils.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/controllerMenu.h"
#include "missions/weekly/WeeklyQuest.h"
#include "net/maps/BoilerManager.h"
#include "progression/rewards/RewardsGrid.h"

DESCRIBE_RECORD(WeeklyDayTaskSettings) {
  FIELD(productCategoryName);
  FIELD(productSubCategoryName);
  FIELD(productId);
  FIELD(typeGame);
  FIELD(matchResult);
  FIELD(matchPlace);
  FIELD(killStreakId);
  FIELD(weaponId);
  FIELD(categoryWeapon);
}

DESCRIBE_RECORD(WeeklyDayTaskConfig) {
  FIELD(localizationKey).Term();
  FIELD(iconName);
  FIELD(taskType);
  FIELD(maxProgress);
  FIELD(taskSettings);
  FIELD(taskReward);
}

DESCRIBE_RECORD(WeeklyDayQuestConfig) {
  FIELD(tasks);
  FIELD(dayQuestReward);
  FIELD(isCheckPoint);
}

DESCRIBE_RECORD(WeeklyQuestConfig) { FIELD(dayQuests); }

DESCRIBE_RECORD(WeeklyQuestBoilerConfig) {
  FIELD(questId);
  FIELD(weeklyBoilerConfigList);
}

DESCRIBE(WeeklyQuestController, Component) {
  FIELD(_weeklyConfigQuests);
  FIELD(devMode);
  FIELD(_hourForReset);
  FIELD(_minuteForReset);
  FIELD(notificationMinutesOffset);
}

thread_local Ref<WeeklyQuestController> WeeklyQuestController::instance;

namespace {

/// For a player of that band; the highest ones may share the last.
int TierFor(const WeeklyQuestBoilerConfig& line, int band) {
  // A line of three quests gives band 1 index 1 and band 5 index 2. The line must have at least
  // one quest, or the index would be -1.
  return std::min(band, static_cast<int>(line.weeklyBoilerConfigList.size()) - 1);
}

UnixTime TimeIn(int zone) {
  const WeeklyQuestJsonSettings settings = WeeklyQuestController::Settings();
  // Taking the reset time off moves midnight to it: with a reset at 3:30, 12600 seconds go, so
  // 3:30 reads as 0:00 and 3:29 still belongs to the day before.
  return UnixTime(JSONManager::Instance().GetServerTime() + zone - 3600 * settings.hourForReset -
                  60 * settings.minuteForReset);
}

}  // namespace

// Both are defined here because the header only declares WeeklyQuest, and the unique_ptr needs the
// whole type to delete it.
WeeklyQuestController::WeeklyQuestController() = default;
WeeklyQuestController::~WeeklyQuestController() = default;

Ref<WeeklyQuest> WeeklyQuestController::CurrentWeeklyQuest() const { return _quest.get(); }
Ref<WeeklyDayQuest> WeeklyQuestController::CurrentDayQuest() const {
  return _quest ? _quest->GetCurrentQuest() : nullptr;
}

void WeeklyQuestController::ForceCompleteAllTasksInCurrentDay() {
  if (const Ref<WeeklyDayQuest> today = CurrentDayQuest()) today->ForceCompleteAllTask();
}
void WeeklyQuestController::ForceCompleteOneTaskInCurrentDay() {
  if (const Ref<WeeklyDayQuest> today = CurrentDayQuest()) today->ForceCompleteOneTask();
}

// --- The clock ---

WeeklyQuestJsonSettings WeeklyQuestController::Settings() {
  if (!instance || !instance->devMode) return JSONGameSettingsStorage::WeeklyQuestSettings();
  return {instance->_hourForReset, instance->_minuteForReset, instance->notificationMinutesOffset};
}

UnixTime WeeklyQuestController::CurrentTime() { return TimeIn(TimeZone()); }

int WeeklyQuestController::WeekdayOf(const UnixTime& time) {
  const int day = static_cast<int>(time.GetDayOfWeek());
  // Sunday comes as 0 and becomes 7, so that it is the last day of its week and not the first.
  return day == 0 ? 7 : day;
}

int WeeklyQuestController::SecondsToReset() {
  const int day = ZAVUtils::DayToSeconds(1);
  // One hour into the day leaves 86400 - 3600 = 82800 seconds. At the very start of a day the
  // result is a whole day, not 0.
  return day - CurrentTime().Timestamp() % day;
}

int WeeklyQuestController::TimeZone() {
  // Returns without keeping the 0, so that the zone is still chosen once the server's clock is
  // there.
  if (!instance || !JSONManager::Instance().ServerTimeLoad()) return 0;
  // Chosen once and kept for the run, so that the quests' time does not jump while the game is
  // open.
  if (!instance->_timeZone) instance->_timeZone = instance->ChooseTimeZone();
  return *instance->_timeZone;
}

/// The device's zone. Whoever travels takes the new one over at a start at which it is the same day in both: days come
/// by the server's clock alone, and setting the device brings none.
int WeeklyQuestController::ChooseTimeZone() const {
  const int device = static_cast<int>(Clock::LocalDeviceTime() - Clock::DeviceTime());
  const int known = ZAVStorage::Get<int>(timeZoneKey);
  // With 0 known and a device nine hours ahead, 20:00 in the one is 5:00 of the next day in the
  // other, so the known zone stays. Before the first quest there is no day to protect, and the
  // device's zone is taken at once.
  if (_lastWeek != 0 && TimeIn(known).GetNumDay() != TimeIn(device).GetNumDay()) return known;
  ZAVStorage::Set<int>(timeZoneKey, device, true);
  return device;
}

// --- The quest ---

void WeeklyQuestController::Wake() {
  instance = this;
  // Read before StartQuest runs, which takes two zeros as the sign of a first start.
  _lastDay = ZAVStorage::Get<int>(WEEKLY_QUEST_LAST_COUNT_DAY);
  _lastWeek = ZAVStorage::Get<int>(WEEKLY_QUEST_LAST_COUNT_WEEK);
}

Routine WeeklyQuestController::StartQuest() {
  while (!JSONManager::Instance().ServerTimeLoad()) co_await NextFrame();
  // Must come before the quest is made: restoring and choosing both begin a day, and the save is
  // written by this listener.
  WeeklyQuest::onChangeState.Add(this, &WeeklyQuestController::SaveCurrentQuest);
  const bool isFirst = _lastDay == 0 && _lastWeek == 0;
  // A save that cannot be used leads to a new quest, but the last counted day stays, so the days
  // since then are still gone through.
  if (isFirst || !RestoreQuest()) SelectedNewWeeklyQuest();
  if (isFirst) {
    // A first start stands at the present day; from zero, CheckCurrentWeeklyQuest would go through
    // days that were never played.
    _lastDay = WeekdayOf(CurrentTime());
    _lastWeek = CurrentTime().GetNumWeek();
    StoreDay();
  }
  // Update already runs while this routine waits, and CheckCurrentWeeklyQuest holds back until
  // this is set.
  _initTime = true;
}

bool WeeklyQuestController::RestoreQuest() {
  const std::string save = ZAVStorage::Get<std::string>(WEEKLY_QUEST_SAVE_KEY);
  const WeeklyQuestBoilerConfig* line = GetQuestByKey(ZAVStorage::Get<std::string>(WEEKLY_QUEST_CURRENT_ID_KEY));
  if (!line || save.empty()) return false;
  // Uses the band the quest was chosen for, not the present one, as the saved progress belongs to
  // that quest's days. FollowLevel deals with a new band at the next change of day.
  const int tier = TierFor(*line, ZAVStorage::Get<int>(WEEKLY_QUEST_BOILER_KEY));
  _quest = std::make_unique<WeeklyQuest>(line->weeklyBoilerConfigList[tier]);
  // Comes after _quest is set, because it raises the event and listeners ask the controller for
  // the current quest.
  _quest->ApplySave(save);
  return true;
}

void WeeklyQuestController::SelectedNewWeeklyQuest() {
  if (_weeklyConfigQuests.empty()) return;
  std::vector<const WeeklyQuestBoilerConfig*> others;
  const std::string last = ZAVStorage::Get<std::string>(WEEKLY_QUEST_CURRENT_ID_KEY);
  // Leaves out the line played last, so that it does not come twice in a row unless it is the only
  // one.
  for (const WeeklyQuestBoilerConfig& line : _weeklyConfigQuests)
    if (line.questId != last) others.push_back(&line);
  Random chance(static_cast<uint64_t>(JSONManager::Instance().GetServerTime()));
  const WeeklyQuestBoilerConfig& line = others.empty() ? _weeklyConfigQuests[0] : *chance.Pick(others);

  // The line, the band and the progress must change together: RestoreQuest finds the config by the
  // first two and lays the third over it.
  const StoreTransaction transaction;
  const int band = BoilerManager::CurrentBoiler();
  ZAVStorage::Set<std::string>(WEEKLY_QUEST_CURRENT_ID_KEY, line.questId, true);
  ZAVStorage::Set<int>(WEEKLY_QUEST_BOILER_KEY, band, true);
  // Destroys the old quest with its days, so whatever a caller needs from them has to be read
  // before.
  _quest = std::make_unique<WeeklyQuest>(line.weeklyBoilerConfigList[TierFor(line, band)]);
  // Raises the event, through which the new quest's text is written before Save below.
  _quest->DayQuests[0]->ActiveQuest(true);
  ZAVStorage::Save(WEEKLY_QUEST_SAVE_KEY, true);
}

void WeeklyQuestController::SaveCurrentQuest(WeeklyQuest& quest) {
  ZAVStorage::Set<std::string>(WEEKLY_QUEST_SAVE_KEY, quest.GetSave());
}

const WeeklyQuestBoilerConfig* WeeklyQuestController::GetQuestByKey(const std::string& id) const {
  const auto found = std::ranges::find(_weeklyConfigQuests, id, &WeeklyQuestBoilerConfig::questId);
  return found == _weeklyConfigQuests.end() ? nullptr : &*found;
}

// --- From day to day ---

void WeeklyQuestController::CheckCurrentWeeklyQuest() {
  if (!_initTime || !controllerMenu::thisScript || !JSONManager::Instance().ServerTimeLoad()) return;
  const UnixTime now = CurrentTime();
  const int day = WeekdayOf(now), week = now.GetNumWeek();
  if (_lastDay == day && _lastWeek == week) return;
  // The week is compared first, so day 7 of week 10 comes before day 1 of week 11.
  if (std::pair(_lastWeek, _lastDay) > std::pair(week, day)) {  // the clock was ahead: that day begins anew
    _lastDay = day;
    _lastWeek = week;
    return StoreDay();
  }

  RewardsList paid;
  {
    // A game that is killed now finds all of it or nothing, and neither pays nor changes the day twice.
    const StoreTransaction transaction;
    constexpr int mostDays = 8;
    // Each turn is one day. Someone who finished day 1 on Monday and returns on Thursday takes
    // three: on to day 2, back to day 1 as day 2 was not done, and day 1 again, if no checkpoint
    // or new band comes between. After a month the loop ends at eight, and the lines below it jump
    // to the present day.
    for (int i = 0; i < mostDays && (_lastDay != day || _lastWeek != week); ++i) {
      // Must come before ChangeDay, which may clear the day or replace the quest and so lose what
      // was earned.
      if (const Ref<WeeklyDayQuest> ended = CurrentDayQuest()) ended->PayWhatIsDue(paid);
      ChangeDay();
      StepOn();
    }
    _lastDay = day;
    _lastWeek = week;
    ZAVStorage::Save(WEEKLY_QUEST_SAVE_KEY, true);
    StoreDay();
  }
  if (!paid.List().empty()) RewardWindowUI::Instance().ShowRewards(paid.List(), true);
}

void WeeklyQuestController::StepOn() {
  if (++_lastDay <= 7) return;
  _lastDay = 1;
  ++_lastWeek;
}

void WeeklyQuestController::ChangeDay() {
  const Ref<WeeklyDayQuest> ended = CurrentDayQuest();
  if (!ended) return;
  if (ended->IsComplete()) ActivateNextQuestOfDay();
  else ActivatePreviousQuestOfDay();
  // Comes last, so that a new band takes over the day just moved to. The ended day may be gone by
  // now and must not be used here.
  FollowLevel();
}

void WeeklyQuestController::ActivateNextQuestOfDay() {
  // The number counts from 1, so it is also the index of the following day: day 3 sits at 2, and 3
  // is day 4. After the last day it equals the size, and a new quest is chosen.
  const std::size_t next = CurrentDayQuest()->GetNumDayQuest();
  if (next == _quest->DayQuests.size()) return SelectedNewWeeklyQuest();
  // The old day is ended first, since GetCurrentQuest would otherwise go on finding it.
  CurrentDayQuest()->ActiveQuest(false);
  _quest->DayQuests[next]->ActiveQuest(true);
}

void WeeklyQuestController::ActivatePreviousQuestOfDay() {
  WeeklyDayQuest& failed = *CurrentDayQuest();
  failed.ClearQuest();
  failed.ActiveQuest(false);
  const int index = failed.GetNumDayQuest() - 1;
  // A failure at index 3 leads to 2, or stays at 3 for a checkpoint; the first day can only lead
  // to itself.
  WeeklyDayQuest& next = *_quest->DayQuests[failed.config.isCheckPoint ? index : std::max(index - 1, 0)];
  // The day before was done already and has to be emptied, or it would count as complete at once.
  next.ClearQuest();
  next.ActiveQuest(true);
}

/// Whoever has reached another band of levels gets a quest of that band, at the same day.
void WeeklyQuestController::FollowLevel() {
  const WeeklyQuestBoilerConfig* line = GetQuestByKey(ZAVStorage::Get<std::string>(WEEKLY_QUEST_CURRENT_ID_KEY));
  if (!line) return;
  const int chosenFor = ZAVStorage::Get<int>(WEEKLY_QUEST_BOILER_KEY);
  // Compares the quests and not the bands: in a line of three, going from band 3 to 5 gives index
  // 2 both times, and the progress stays.
  if (TierFor(*line, chosenFor) == TierFor(*line, BoilerManager::CurrentBoiler())) return;

  // Read before the choice below destroys the day it is asked of.
  const std::size_t reached = CurrentDayQuest()->GetNumDayQuest() - 1;
  SelectedNewWeeklyQuest();
  // The new quest may be shorter: index 6 becomes 4 in one of five days.
  const std::size_t index = std::min(reached, _quest->DayQuests.size() - 1);
  if (index == 0) return;
  // Counts the skipped days as done and paid, so they give no rewards, and also ends the first
  // day, which choosing the quest has begun.
  for (std::size_t i = 0; i < index; ++i) _quest->DayQuests[i]->ForceCompleteWithoutReward();
  _quest->DayQuests[index]->ActiveQuest(true);
}

void WeeklyQuestController::StoreDay() const {
  // Day and week only make sense together: a new day with an old week would point to another date.
  const StoreTransaction transaction;
  ZAVStorage::Set<int>(WEEKLY_QUEST_LAST_COUNT_DAY, _lastDay, true);
  ZAVStorage::Set<int>(WEEKLY_QUEST_LAST_COUNT_WEEK, _lastWeek, true);
}
