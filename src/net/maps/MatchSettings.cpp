#include "net/maps/MatchSettings.h"

#include "backend/config/JSONGameSettingsStorage.h"
#include "engine/core/content/Describe.h"
#include "foundation/Team.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"

DESCRIBE_RECORD(GameTypeRulesSettings::TimeRespawnByTimeRoudn) {
  using Step = GameTypeRulesSettings::TimeRespawnByTimeRoudn;
  field("timeRound", &Step::timeRound);
  field("timeRespawn", &Step::timeRespawn);
}
DESCRIBE_RECORD(GameTypeRulesSettings::TeamTimeRespawn) {
  using Table = GameTypeRulesSettings::TeamTimeRespawn;
  field("timeRespawn", &Table::timeRespawn);
  field("team", &Table::team);
}
DESCRIBE_RECORD(GameTypeRulesSettings) {
  using Settings = GameTypeRulesSettings;
  field("victoryPointForKill", &Settings::victoryPointForKill);
  field("victoryPointForEarlyEndGame", &Settings::victoryPointForEarlyEndGame);
  field("respawnTime", &Settings::respawnTime);
  field("spectratorMode", &Settings::spectratorMode);
  field("killCameraMode", &Settings::killCameraMode);
  field("staticCameraMode", &Settings::staticCameraMode);
  field("listTimeRespawnByTeam", &Settings::listTimeRespawnByTeam);
}
DESCRIBE(MatchSettings, Asset) {
  field("nameScene", &MatchSettings::nameScene);
  field("rules", &MatchSettings::rules);
  field("roundTime", &MatchSettings::roundTime);
  field("maxPlayer", &MatchSettings::maxPlayer);
  field("minPlayer", &MatchSettings::minPlayer);
  field("neededBoilerToPlay", &MatchSettings::neededBoilerToPlay);
  field("neededLevelToPlay", &MatchSettings::neededLevelToPlay);
  field("_victoryPointForKill", &MatchSettings::_victoryPointForKill);
  field("_victoryPointForEarlyEndGame", &MatchSettings::_victoryPointForEarlyEndGame);
  field("_listTimeRespawnByTeam", &MatchSettings::_listTimeRespawnByTeam);
  field("_spectratorMode", &MatchSettings::_spectratorMode);
  field("_killCameraMode", &MatchSettings::_killCameraMode);
  field("_staticCameraMode", &MatchSettings::_staticCameraMode);
}

// --- What the server's game settings say, else the map ---

int MatchSettings::GetMaxPlayerFromJSON(TypeGame gameType) const {
  const MapSettings* remote = JSONGameSettingsStorage::GetMapSettings(gameType, nameScene);
  return remote ? remote->maxPlayersCount : maxPlayer;
}
int MatchSettings::GetMinPlayerFromJSON(TypeGame gameType) const {
  const MapSettings* remote = JSONGameSettingsStorage::GetMapSettings(gameType, nameScene);
  return remote ? remote->minPlayersCount : minPlayer;
}
int MatchSettings::GetNeededBoilerToPlayFromJSON(TypeGame gameType) const {
  const MapSettings* remote = JSONGameSettingsStorage::GetMapSettings(gameType, nameScene);
  return remote ? remote->availableAtBoiler : neededBoilerToPlay;
}
int MatchSettings::GetNeededLevelToPlayFromJSON(TypeGame gameType) const {
  const MapSettings* remote = JSONGameSettingsStorage::GetMapSettings(gameType, nameScene);
  return remote ? remote->availableAtLevel : neededLevelToPlay;
}

// --- What the rule in force says, else the map ---

namespace {

int RuleOr(const std::optional<GameTypeRulesSettings>& rule, int GameTypeRulesSettings::* value, int otherwise) {
  return rule && (*rule).*value != -1 ? (*rule).*value : otherwise;
}

}  // namespace

int MatchSettings::VictoryPointForKill() const {
  return RuleOr(ruleSettings, &GameTypeRulesSettings::victoryPointForKill, _victoryPointForKill);
}
int MatchSettings::VictoryPointForEarlyEndGame() const {
  return RuleOr(ruleSettings, &GameTypeRulesSettings::victoryPointForEarlyEndGame, _victoryPointForEarlyEndGame);
}
bool MatchSettings::SpectratorMode() const {
  return RuleOr(ruleSettings, &GameTypeRulesSettings::spectratorMode, _spectratorMode) > 0;
}
bool MatchSettings::KillCameraMode() const {
  return RuleOr(ruleSettings, &GameTypeRulesSettings::killCameraMode, _killCameraMode) > 0;
}
bool MatchSettings::StaticCameraMode() const {
  return RuleOr(ruleSettings, &GameTypeRulesSettings::staticCameraMode, _staticCameraMode) > 0;
}
const std::vector<GameTypeRulesSettings::TeamTimeRespawn>& MatchSettings::ListTimeRespawnByTeam() const {
  const bool hasRule = ruleSettings && !ruleSettings->listTimeRespawnByTeam.empty();
  return hasRule ? ruleSettings->listTimeRespawnByTeam : _listTimeRespawnByTeam;
}

// --- Waiting for the respawn ---

namespace {

/// Of the round; other types have no such clock.
float TimeLeft() {
  const TypeGame type = GameController::instance ? GameController::instance->curTypeGame : TypeGame::none;
  const bool hasClock = type == TypeGame::deathmath || type == TypeGame::TDM || type == TypeGame::Zombie;
  return hasClock && RoomTimer::instance ? RoomTimer::instance->GetTime() : 0;
}

}  // namespace

float MatchSettings::GetTimeForRespawn(Team team) const {
  const float left = TimeLeft();
  float time = -1;
  for (const auto& table : ListTimeRespawnByTeam())
    if (table.team == team)
      for (const auto& step : table.timeRespawn)
        if (step.timeRound <= left) time = step.timeRespawn;
  return time;
}
