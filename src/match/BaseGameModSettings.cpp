/*
 * Makes three settings of a game mode known by name for its asset.
 */
#include "match/BaseGameModSettings.h"

#include "engine/core/Describe.h"

DESCRIBE(BaseGameModSettings, Asset) {
  field("minPlayerToStart", &BaseGameModSettings::minPlayerToStart);
  field("maxPlayers", &BaseGameModSettings::maxPlayers);
  field("roundTime", &BaseGameModSettings::roundTime);
}
