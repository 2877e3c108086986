/*
 * Describes a game mode for the content and finds the level it asks for.
 */
#include "lobby/play/GameModeSettings.h"

#include "backend/config/JSONGameSettingsStorage.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Texture.h"

DESCRIBE_RECORD(GameModeSettings) {
  FIELD(gameType);
  FIELD(neededLevelToPlay);
  FIELD(gameIcon);
  FIELD(localizeKey).Required().Term();
  FIELD(localizeModeDescription).Required().Term();
  FIELD(dontShowNewGameLabel);
}

int GameModeSettings::GetNeededLevelToPlayFromJSON() const {
  const int level = JSONGameSettingsStorage::GetNeededLevelToPlayGameMode(gameType);
  // An answer of -1 means that the settings name no level: 5 in the content then stays 5. A 0 is a
  // real answer and replaces it.
  return level == -1 ? neededLevelToPlay : level;
}
