#include "match/rounds/BaseGameModSettings.h"

#include "engine/core/content/Describe.h"

DESCRIBE(BaseGameModSettings, Asset) {
  field("minPlayerToStart", &BaseGameModSettings::minPlayerToStart);
  field("maxPlayers", &BaseGameModSettings::maxPlayers);
  field("roundTime", &BaseGameModSettings::roundTime);
}
