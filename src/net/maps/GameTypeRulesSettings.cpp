/*
 * Takes a map's respawn time from the server's game settings, or the step's own timeRespawn if the
 * map has no entry there.
 */
#include "net/maps/GameTypeRulesSettings.h"

#include "backend/config/JSONGameSettingsStorage.h"

float GameTypeRulesSettings::TimeRespawnByTimeRoudn::GetTimeRespawnFromJSON(TypeGame gameType,
                                                                            std::string_view mapName) const {
  const MapSettings* map = JSONGameSettingsStorage::GetMapSettings(gameType, mapName);
  return map ? map->playerRespawnTime : timeRespawn;
}
