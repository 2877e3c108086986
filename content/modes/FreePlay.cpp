#include "content/modes/Mode.h"

/// The city and the arenas without any aim.
MODE(TypeGame::normal) {
  mode.wayIn = WayIn::Button;
  mode.weight = 0;
  mode.arenas = {"pvp1_island", "pvp8_hospital", "pvp6_port", "Track", "Level1"};
  mode.streaks = Streaks::Alone;
}
