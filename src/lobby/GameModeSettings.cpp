/*
 * Gives the level a mode asks for: the JSON value, or the field neededLevelToPlay where that is
 * -1.
 */
#include "lobby/GameModeSettings.h"

#include "backend/JSONGameSettingsStorage.h"

int GameModeSettings::GetNeededLevelToPlayFromJSON() const {
  const int level = JSONGameSettingsStorage::GetNeededLevelToPlayGameMode(gameType);
  return level == -1 ? neededLevelToPlay : level;
}
