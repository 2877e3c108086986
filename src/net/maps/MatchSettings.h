#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/content/Resources.h"
#include "net/maps/GameTypeRulesSettings.h"

/// How one map is played in one game type. All matches there share it. The server's game settings may say otherwise
/// about players, band and level.
class MatchSettings : public Asset {
 public:
  std::string nameScene;
  std::vector<std::string> rules;  // templates below "GameTypeRules/"; each round takes one of them
  int roundTime = 400;             // seconds
  int maxPlayer = 10;
  int minPlayer = 10;
  int neededBoilerToPlay = 0;  // the lowest level band
  int neededLevelToPlay = 0;
  int _victoryPointForKill = 1;
  int _victoryPointForEarlyEndGame = 0;
  std::vector<GameTypeRulesSettings::TeamTimeRespawn> _listTimeRespawnByTeam;
  bool _spectratorMode = false;
  bool _killCameraMode = true;
  bool _staticCameraMode = true;
  std::optional<GameTypeRulesSettings> ruleSettings;  // of the rule in force; the match writes it

  int GetMaxPlayerFromJSON(TypeGame gameType) const;
  int GetMinPlayerFromJSON(TypeGame gameType) const;
  int GetNeededBoilerToPlayFromJSON(TypeGame gameType) const;
  int GetNeededLevelToPlayFromJSON(TypeGame gameType) const;

  int VictoryPointForKill() const;
  int VictoryPointForEarlyEndGame() const;
  const std::vector<GameTypeRulesSettings::TeamTimeRespawn>& ListTimeRespawnByTeam() const;
  bool SpectratorMode() const;
  bool KillCameraMode() const;
  bool StaticCameraMode() const;
  /// Seconds, by what is left of the round. -1 where nothing is set.
  virtual float GetTimeForRespawn(Team team) const;
};
