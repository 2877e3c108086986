#include "content/modes/Mode.h"

/// In the hospital the dead come back on their own side; in the old quarter as zombies.
MODE(TypeGame::Zombie) {
  mode.place = 30;
  mode.title = {"Zombies", "Зомби"};
  mode.about = {"Hunt in packs, or hold out.", "Зомби против живых."};
  mode.card = {"pvp11_Zombie",
               {-3, 10, -30},
               {{"Cards/Zombie", {-1.3f, -1.9f, 3}, 160},
                {"Cards/Zombie", {-0.5f, -1.8f, 3.6f}, 170},
                {"Cards/shablon_06", {1.35f, -1.9f, 3.0f}, 210}}};
  mode.arenas = {"pvp11_Zombie", "pvp8_hospital"};

  mode.windows = {"TwoListsStart", "Zombies"};
  mode.roundSeconds = 240;
  mode.killsToWin = 40;
  mode.respawnSeconds = 4;
  mode.rules = {"Plain"};
  mode.isOnFoot = true;
  mode.firstWin = {.count = 700};
  mode.streaks = Streaks::Alone;
}
