#include "content/modes/Mode.h"

// STAND-IN: nobody can play it yet
MODE(TypeGame::Brawlfields) {
  mode.wayIn = WayIn::None;
  mode.windows = {"OneListStart", "Royale"};
  mode.waitsForPlayers = true;
  mode.statistics = {3, "SetStatsBrawlfields"};
}
