/*
 * Describes the battle royale to the lobby and the match: one arena, 2 to 30 players and windows
 * of its own.
 */
#include "content/modes/Mode.h"

MODE(TypeGame::Brawlfields) {
  mode.place = 30;
  mode.title = {"Battle royale", "Королевская битва"};
  mode.about = {"Be the last one in the zone.", "Останьтесь последним в зоне."};
  mode.card = {"Brawlfields1",
               {-70, 42, -105},
               {{"Cards/shablon_04", {-1.30f, -1.9f, 3.0f}, 155}, {"Cards/shablon_08", {1.30f, -1.9f, 3.0f}, 205}}};
  mode.arenas = {"Brawlfields1"};
  mode.weight = 0;  // only who asks for it gets into it
  // There is no `roundSeconds` here, as Check in Mode.cpp refuses one for a mode without a clock.
  mode.fewestPlayers = 2;
  mode.mostPlayers = 30;
  mode.isWatchedByTheDead = true;
  mode.windows = {"RoyaleStart", "Royale"};
  mode.firstWin = {.moneyType = MoneyType::Gold, .count = 10};
  mode.statistics = {3, "SetStatsBrawlfields"};
}
