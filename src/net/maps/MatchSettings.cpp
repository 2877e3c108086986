/*
 * Describes the content fields of the match settings and works out which value is in force. There
 * are two separate kinds of override: the FromJSON getters prefer the server's entry for the game
 * type and map, and the getters further down prefer ruleSettings to the map's own fields.
 * GetTimeForRespawn builds on the second kind and combines the list in force with the time left in
 * the round.
 */
#include "net/maps/MatchSettings.h"

#include "backend/config/JSONGameSettingsStorage.h"
#include "engine/core/content/Describe.h"
#include "foundation/Team.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"

DESCRIBE_RECORD(GameTypeRulesSettings::TimeRespawnByTimeRoudn) {
  FIELD(timeRound);
  FIELD(timeRespawn);
}
DESCRIBE_RECORD(GameTypeRulesSettings::TeamTimeRespawn) {
  FIELD(timeRespawn);
  FIELD(team);
}
DESCRIBE_RECORD(GameTypeRulesSettings) {
  FIELD(victoryPointForKill);
  FIELD(victoryPointForEarlyEndGame);
  FIELD(respawnTime);
  FIELD(spectratorMode);
  FIELD(killCameraMode);
  FIELD(staticCameraMode);
  FIELD(listTimeRespawnByTeam);
}
DESCRIBE(MatchSettings, Asset) {
  FIELD(nameScene).Required().Term("PVP_map_info/");
  FIELD(rules);
  FIELD(roundTime);
  FIELD(maxPlayer);
  FIELD(minPlayer);
  FIELD(neededBoilerToPlay);
  FIELD(neededLevelToPlay);
  FIELD(_victoryPointForKill);
  FIELD(_victoryPointForEarlyEndGame);
  FIELD(_listTimeRespawnByTeam);
  FIELD(_spectratorMode);
  FIELD(_killCameraMode);
  FIELD(_staticCameraMode);
}

// --- What the server's game settings say, else the map ---

int MatchSettings::GetMaxPlayerFromJSON(TypeGame gameType) const {
  // The entry is found by game type and scene together, so one map can have other limits in
  // another type. Once there is an entry its number is taken as it is, even 0.
  const MapSettings* remote = JSONGameSettingsStorage::GetMapSettings(gameType, nameScene);
  return remote ? remote->maxPlayersCount : maxPlayer;
}
int MatchSettings::GetMinPlayerFromJSON(TypeGame gameType) const {
  const MapSettings* remote = JSONGameSettingsStorage::GetMapSettings(gameType, nameScene);
  return remote ? remote->minPlayersCount : minPlayer;
}
// ManagerPVPLevels::Start writes the result back into neededBoilerToPlay, so from then on the
// fallback is what was written there and no longer the authored number.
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

// Only -1 means that the rule is silent; 0 is a value of its own. With 100 on the map, a rule of 0
// gives 0 and a rule of -1 gives 100.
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
  // A rule can thus switch the mode off with 0 as well as on with 1. If the map's own field is -1
  // and no rule speaks, the mode is off.
  return RuleOr(ruleSettings, &GameTypeRulesSettings::spectratorMode, _spectratorMode) > 0;
}
bool MatchSettings::KillCameraMode() const {
  return RuleOr(ruleSettings, &GameTypeRulesSettings::killCameraMode, _killCameraMode) > 0;
}
bool MatchSettings::StaticCameraMode() const {
  return RuleOr(ruleSettings, &GameTypeRulesSettings::staticCameraMode, _staticCameraMode) > 0;
}
const std::vector<GameTypeRulesSettings::TeamTimeRespawn>& MatchSettings::ListTimeRespawnByTeam() const {
  // A rule's list replaces the map's list as a whole. A team that it leaves out gets no table from
  // the map, and GetTimeForRespawn returns -1 for it.
  const bool hasRule = ruleSettings && !ruleSettings->listTimeRespawnByTeam.empty();
  return hasRule ? ruleSettings->listTimeRespawnByTeam : _listTimeRespawnByTeam;
}

// --- Waiting for the respawn ---

namespace {

/// Of the round; other types have no such clock.
float TimeLeft() {
  const TypeGame type = GameController::instance ? GameController::instance->curTypeGame : TypeGame::none;
  // The type is tested as a set of bits, so sharing one bit with Clocked is enough.
  const bool hasClock = Any(type & GameTypes::Clocked);
  // With 0 left, only steps whose timeRound is 0 or less can apply.
  return hasClock && RoomTimer::instance ? RoomTimer::instance->GetTime() : 0;
}

}  // namespace

// The last step that fits wins, so steps must be listed by rising timeRound. With 0:3, 60:5 and
// 120:10 and 90 seconds left, the first two fit and the wait is 5; in reverse order it would be 3.
// The result is -1 if the team has no table or no step fits.
float MatchSettings::GetTimeForRespawn(Team team) const {
  const float left = TimeLeft();
  float time = -1;
  for (const auto& table : ListTimeRespawnByTeam())
    if (table.team == team)
      for (const auto& step : table.timeRespawn)
        if (step.timeRound <= left) time = step.timeRespawn;
  return time;
}
