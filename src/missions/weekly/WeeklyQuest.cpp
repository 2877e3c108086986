#include "missions/weekly/WeeklyQuest.h"

thread_local Event<WeeklyQuest&> WeeklyQuest::onChangeState;

WeeklyQuest::WeeklyQuest(const WeeklyQuestConfig&) {}
std::string WeeklyQuest::GetKeyNewInfo(const UnixTime&) const { return {}; }
std::string WeeklyQuest::GetSave() const { return {}; }
void WeeklyQuest::ApplySave(const std::string&) {}

int WeeklyDayQuest::GetNumDayQuest() const { return 0; }
int WeeklyDayQuest::CountCompleteQuest() const { return 0; }
bool WeeklyDayQuest::IsComplete() const { return false; }
void WeeklyDayQuest::GiveReward() {}
void WeeklyDayQuest::ActiveQuest(bool) {}
void WeeklyDayQuest::ClearQuest() {}
void WeeklyDayQuest::ForceCompleteWithoutReward() {}
void WeeklyDayQuest::ForceCompleteOneTask() {}
void WeeklyDayQuest::ForceCompleteAllTask() {}

void WeeklyDayTaskAbstract::GiveReward() {}
