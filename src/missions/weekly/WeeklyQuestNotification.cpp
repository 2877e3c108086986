/*
 * Sets the reminder by the quests' own clock, so it is wanted only once the controller and the
 * server's time are there.
 */
#include "missions/weekly/WeeklyQuestNotification.h"

#include "backend/config/JSONManager.h"
#include "foundation/languages/ScriptLocalization.h"
#include "missions/weekly/WeeklyQuestController.h"

bool WeeklyQuestNotification::NeedNotify() const {
  return WeeklyQuestController::instance && JSONManager::Instance().ServerTimeLoad();
}

int WeeklyQuestNotification::GetTime() const {
  // Moves the reminder relative to the reset: 3600 seconds left and an offset of 30 minutes give
  // 5400.
  return WeeklyQuestController::SecondsToReset() + 60 * WeeklyQuestController::Settings().notificationMinutesOffset;
}

std::string WeeklyQuestNotification::GetTitle() const { return ScriptLocalization::Get("Common/PushContract_title"); }
std::string WeeklyQuestNotification::GetText() const { return ScriptLocalization::Get("Common/PushContract_text"); }
