/*
 * Holds the state of a quest's days: which one is under way, what was earned on it and what was
 * paid. Changes are announced through onChangeState, and the controller answers by writing GetSave
 * to the storage, so state has to be right before the event is raised. Rewards of a day go through
 * WeeklyQuest::Pay, which binds the payment to its mark. ApplySave lays a stored text over days
 * freshly built from the config, then begins the day it names.
 */
#include "missions/weekly/WeeklyQuest.h"

#include <algorithm>

#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "missions/ReadMember.h"
#include "missions/weekly/WeeklyQuestController.h"

// Belongs to the class and not to one quest, so listeners stay connected when the controller
// replaces the quest.
thread_local Event<WeeklyQuest&> WeeklyQuest::onChangeState;

namespace {

/// Lets each part read its entry, as far as there are any.
template <typename Parts>
void ReadEach(const Json& record, const char* name, const Parts& parts, auto read) {
  const auto found = record.find(name);
  if (found == record.end() || !found->is_array()) return;
  // The config may have changed since the save: with 7 entries and 5 parts the last two entries
  // are ignored, with 3 entries the last two parts stay as they were built.
  const std::size_t count = std::min(found->size(), parts.size());
  for (std::size_t i = 0; i < count; ++i)
    if ((*found)[i].is_object()) read(*parts[i], (*found)[i]);
}

}  // namespace

// --- A day ---

WeeklyDayQuest::WeeklyDayQuest(WeeklyQuest& quest, const WeeklyDayQuestConfig& config) : quest(quest), config(config) {
  // A task without a handler is left out, so positions in Tasks can differ from those in
  // config.tasks. Saves go by the positions in Tasks.
  for (const WeeklyDayTaskConfig& task : config.tasks)
    if (auto counting = WeeklyDayTaskFactory::GetHandler(*this, task)) Tasks.push_back(std::move(counting));
}

int WeeklyDayQuest::GetNumDayQuest() const {
  // Found by its address, so the number follows from the place in the list: the third day is at 2
  // and gets 3.
  const auto place = std::ranges::find(quest->DayQuests, this, &std::unique_ptr<WeeklyDayQuest>::get);
  return static_cast<int>(place - quest->DayQuests.begin()) + 1;
}

int WeeklyDayQuest::CountCompleteQuest() const {
  return static_cast<int>(std::ranges::count_if(Tasks, [](const auto& task) { return task->IsComplete(); }));
}

bool WeeklyDayQuest::IsExpire(const UnixTime& time) const {
  return quest->IsExpire(time) || GetNumDayQuest() < WeeklyQuestController::WeekdayOf(time);
}

void WeeklyDayQuest::GiveReward() { quest->Pay(config.dayQuestReward, _givedReward); }

void WeeklyDayQuest::PayWhatIsDue(RewardsList& paid) {
  // Giving the day's reward sets the mark that this check reads, so a second call does not pay it
  // again.
  if (CanGiveReward()) {
    GiveReward();
    paid.Add(config.dayQuestReward);
  }
  for (const auto& task : Tasks) {
    if (!task->CanGiveReward()) continue;
    task->GiveReward();
    paid.Add(task->config.taskReward);
  }
}

void WeeklyDayQuest::ActiveQuest(bool isActivate) {
  _currentDay = isActivate;
  if (isActivate) {
    // Must come before ChangeState, since the listener that saves writes this index.
    quest->IndexDayQuestActive = GetNumDayQuest() - 1;
    quest->ChangeState();
  }
  for (const auto& task : Tasks) task->Activate(isActivate);
  // A second pass, so that the whole day is active before a task is completed by force. A task
  // that can no longer be fulfilled would otherwise keep the day from ever being complete.
  for (const auto& task : Tasks)
    if (isActivate && !task->CanBeComplete()) task->ForceComplete();
}

void WeeklyDayQuest::ClearQuest() {
  _givedReward = false;
  for (const auto& task : Tasks) task->ClearProgress();
}

void WeeklyDayQuest::ForceCompleteWithoutReward() {
  _givedReward = true;
  for (const auto& task : Tasks) task->ForceCompleteWithoutReward();
  // Takes the day's mark as the current one away as well, or GetCurrentQuest could still find it.
  ActiveQuest(false);
}

void WeeklyDayQuest::ForceCompleteOneTask() {
  // The first open one in the order of the config; with none open nothing happens.
  const auto open = std::ranges::find_if(Tasks, [](const auto& task) { return !task->IsComplete(); });
  if (open != Tasks.end()) (*open)->ForceComplete();
}

void WeeklyDayQuest::ForceCompleteAllTask() {
  for (const auto& task : Tasks) task->ForceComplete();
}

Json WeeklyDayQuest::GetSave() const {
  Json tasks = Json::array();
  for (const auto& task : Tasks)
    tasks.push_back({{"currentProgress", task->CurrentProgress()}, {"givedReward", task->GivedReward()}});
  return {{"tasks", std::move(tasks)}, {"givedReward", _givedReward}};
}

void WeeklyDayQuest::ApplySave(const Json& save) {
  _givedReward = ReadMember<bool>(save, "givedReward");
  ReadEach(save, "tasks", Tasks, [](WeeklyDayTaskAbstract& task, const Json& saved) {
    task.ApplySave(ReadMember<int>(saved, "currentProgress"), ReadMember<bool>(saved, "givedReward"));
  });
}

// --- All days ---

WeeklyQuest::WeeklyQuest(const WeeklyQuestConfig& config) {
  for (const WeeklyDayQuestConfig& day : config.dayQuests)
    DayQuests.push_back(std::make_unique<WeeklyDayQuest>(*this, day));
}

void WeeklyQuest::Pay(const Reward& reward, bool& isGiven) {
  // Holds the reward and its mark together, so that neither is stored without the other.
  const StoreTransaction transaction;
  reward.GiveReward();
  // The mark is set before the event, so the text that the controller writes already contains it.
  // Save follows, once that text is there.
  if (!std::exchange(isGiven, true)) ChangeState();
  ZAVStorage::Save(WeeklyQuestController::WEEKLY_QUEST_SAVE_KEY, true);
}

Ref<WeeklyDayQuest> WeeklyQuest::GetCurrentQuest() const {
  // Takes the first day that is marked, so a day must be ended before a later one is begun.
  const auto current = std::ranges::find_if(DayQuests, [](const auto& day) { return day->IsCurrentDayQuest(); });
  return current == DayQuests.end() ? nullptr : current->get();
}

Ref<WeeklyDayQuest> WeeklyQuest::GetCurrentDayQuest(const UnixTime& time) const {
  // WeekdayOf gives at least 1, so this cannot wrap below zero. In a quest of five days Saturday
  // gives index 5, and there is no day for it.
  const std::size_t index = WeeklyQuestController::WeekdayOf(time) - 1;
  return index < DayQuests.size() ? DayQuests[index].get() : nullptr;
}

RewardsList WeeklyQuest::GiveExpiredDayQuestsRewards(const UnixTime& time) {
  RewardsList paid;
  for (const auto& day : DayQuests)
    if (day->IsExpire(time)) day->PayWhatIsDue(paid);
  return paid;
}

std::string WeeklyQuest::GetKeyNewInfo(const UnixTime& time) const {
  std::string key = ToText(time.GetNumDay());
  // Adds whether each task is complete, not its count: going from 1 to 2 of 5 leaves the key as it
  // was, reaching 5 changes it.
  if (const Ref<WeeklyDayQuest> today = GetCurrentQuest())
    for (const auto& task : today->Tasks) key += Join("_", task->IsComplete());
  return key;
}

std::string WeeklyQuest::GetSave() const {
  Json days = Json::array();
  for (const auto& day : DayQuests) days.push_back(day->GetSave());
  return WriteJson(
      {{"numWeek", NumWeek}, {"indexDayQuestActive", IndexDayQuestActive}, {"dayQuests", std::move(days)}});
}

void WeeklyQuest::ApplySave(const std::string& text) {
  Json save = ReadJson(text).value_or(Json());
  // Text that cannot be read, or is no object, is treated as a save without entries, and the days
  // stay as they were built.
  if (!save.is_object()) save = Json::object();
  NumWeek = ReadMember<int>(save, "numWeek");
  // Must come before the day is begun: ActiveQuest raises the event, and the save written then
  // would hold days without their progress.
  ReadEach(save, "dayQuests", DayQuests, [](WeeklyDayQuest& day, const Json& saved) { day.ApplySave(saved); });
  const int last = static_cast<int>(DayQuests.size()) - 1;
  // A saved index of 6 in a quest that now has five days becomes 4.
  DayQuests[std::clamp(ReadMember<int>(save, "indexDayQuestActive"), 0, last)]->ActiveQuest(true);
}
