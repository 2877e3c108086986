/*
 * Names the settings of a mode that content can fill in.
 */
#include "match/rounds/BaseGameModSettings.h"

#include "engine/core/content/Describe.h"

DESCRIBE(BaseGameModSettings, Asset) {
  FIELD(minPlayerToStart);
  FIELD(maxPlayers);
  FIELD(roundTime);
}
