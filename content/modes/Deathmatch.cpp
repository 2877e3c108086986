/*
 * Describes the mode in which everyone plays for himself, with plain rounds and some about a hill.
 */
#include "content/modes/Mode.h"

MODE(TypeGame::deathmath) {
  mode.place = 10;
  mode.title = {"Free for all", "Каждый за себя"};
  mode.about = {"The most kills win.", "Больше убийств — победа."};
  mode.card = {"pvp1_island",
               {-20, 9, -24},
               {{"Cards/shablon_01", {-1.25f, -1.9f, 3.0f}, 155}, {"Cards/shablon_07", {1.25f, -1.9f, 3.0f}, 205}}};
  mode.arenas = {"pvp1_island", "pvp8_hospital", "pvp6_port"};

  mode.windows = {"OneListStart", "OneList"};
  mode.roundSeconds = 240;
  mode.killsToWin = 20;
  // Repeated to outweigh the hill: in an even draw among all four entries, three of four rounds
  // are plain.
  mode.rules = {"Plain", "Plain", "Plain"};
  mode.task = {"Take out all others", "Побеждайте всех остальных"};
  // Because of this, Check demands `sites` of each arena above.
  mode.arenaRules = {"Hill"};

  mode.firstWin = {.count = 500};
  mode.streaks = Streaks::Alone;
  mode.hasArenaChests = mode.hasLeaders = true;
  mode.statistics = {2, "SetStatsDeathmath"};
}
