/*
 * Sends analytics events when a player enters a mode, spends time in it and leaves it. The names
 * come from ReportedMode::Current(), and an empty one either drops the event or is replaced.
 */
#include "engine/core/Clock.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/analytics/ReportedMode.h"

void GameController::ReportEntering() const {
  const std::string name = ReportedMode::Current().played;
  // Online zombie matches are left out here; offline, the type of game does not matter.
  if (!name.empty() && (settings::offlineMode() || curTypeGame != TypeGame::Zombie))
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_GAME_MODES, {{"Enter in to the mode", name}});
}

void GameController::ReportTimeSpent() const {
  const std::string name = ReportedMode::Current().played;
  // Measured from the start of the game and not from the last report, so the times sent at each
  // pause and return overlap.
  const std::string time = AnalyticsWrapper::TimeSpend(Clock::DeviceTime() - gameStartUnixTime);
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_GAME_MODES,
                             {{Join(name.empty() ? "Other" : name, " Time Spent"), time}});
}

void GameController::ReportLeaving() const {
  if (settings::offlineMode())
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_REPUTATION_RETURN_TO_LOBBY_STAGE_OFFLINE);
  else if (curTypeGame == TypeGame::normal)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_REPUTATION_RETURN_TO_LOBBY_STAGE_ONLINE);
  // Sent in addition to the lobby event above, if that was sent at all.
  if (const std::string name = ReportedMode::Current().left; !name.empty())
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_MODES_LEAVES_RATING,
                               {{name, "complete"}, {"Penalty", "without penalty"}});
}
