#include "content/modes/Mode.h"

// STAND-IN: nobody can play it yet
MODE(TypeGame::race) {
  mode.wayIn = WayIn::None;
  mode.windows = {"OneListStart", "OneList"};
  mode.waitsForPlayers = true;
}
