#include "lobby/play/GameModeSettings.h"

#include "backend/config/JSONGameSettingsStorage.h"

int GameModeSettings::GetNeededLevelToPlayFromJSON() const {
  const int level = JSONGameSettingsStorage::GetNeededLevelToPlayGameMode(gameType);
  return level == -1 ? neededLevelToPlay : level;
}
