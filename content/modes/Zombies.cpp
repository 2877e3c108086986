#include "content/modes/Mode.h"

// STAND-IN: nobody can play it yet
MODE(TypeGame::Zombie) {
  mode.wayIn = WayIn::None;
  mode.windows = {"TwoListsStart", "Zombies"};
  mode.streaks = Streaks::Alone;
}
