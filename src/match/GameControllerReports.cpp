#include <algorithm>

#include "engine/core/Clock.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "store/analytics/AnalyticsWrapper.h"

namespace {

/// What the analytics call a mode; none where that is not reported.
struct ModeNames {
  TypeGame type;
  const char* played;
  const char* left;
};

ModeNames NamesOf(TypeGame type) {
  constexpr ModeNames modes[] = {{TypeGame::normal, "PVP Sandbox", nullptr},
                                 {TypeGame::race, "Race", "Racing"},
                                 {TypeGame::tanks, "Tanks", "Tanks"},
                                 {TypeGame::TDM, "Team Deathmatch", "Team_Deathmatch"},
                                 {TypeGame::Zombie, "Zombie", "Zombie"},
                                 {TypeGame::CopsAndRobbers, "Cops And Robbers", "Cops And Robbers"},
                                 {TypeGame::SkyBlock, "SkyBlock", "SkyBlock"},
                                 {TypeGame::Boostball, "Boostball", "Boostball"},
                                 {TypeGame::Critterra, "Critterra", "Critterra"},
                                 {TypeGame::WalkingRobots, "Walking Robots", "Mechdrop"},
                                 {TypeGame::MechdropV2, "MechdropV2", nullptr}};
  const auto found = std::ranges::find(modes, type, &ModeNames::type);
  ModeNames names = found == std::end(modes) ? ModeNames{type, nullptr, nullptr} : *found;
  if (settings::offlineMode()) names.played = "Adventure";
  return names;
}

}  // namespace

void GameController::ReportEntering() const {
  const char* name = NamesOf(curTypeGame).played;
  if (name && (settings::offlineMode() || curTypeGame != TypeGame::Zombie))
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_GAME_MODES, {{"Enter in to the mode", name}});
}

void GameController::ReportTimeSpent() const {
  const char* name = NamesOf(curTypeGame).played;
  const std::string time = AnalyticsWrapper::TimeSpend(Clock::DeviceTime() - gameStartUnixTime);
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_GAME_MODES, {{Join(name ? name : "Other", " Time Spent"), time}});
}

void GameController::ReportLeaving() const {
  if (settings::offlineMode())
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_REPUTATION_RETURN_TO_LOBBY_STAGE_OFFLINE);
  else if (curTypeGame == TypeGame::normal)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_REPUTATION_RETURN_TO_LOBBY_STAGE_ONLINE);
  if (const char* name = NamesOf(curTypeGame).left)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_MODES_LEAVES_RATING,
                               {{name, "complete"}, {"Penalty", "without penalty"}});
}
