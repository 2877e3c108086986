/*
 * Declares the team battle with its three arenas, rounds of five minutes and a goal of 40, along
 * with its rules, rewards and statistics.
 */
#include "content/modes/Mode.h"

MODE(TypeGame::TDM) {
  mode.place = 20;
  mode.title = {"Team battle", "Командный бой"};
  mode.about = {"Outscore the other team.", "Наберите больше очков."};
  mode.card = {"pvp6_port",
               {24, 14, -26},
               {{"Cards/shablon_02", {-1.40f, -1.9f, 3.0f}, 155},
                {"Cards/shablon_05", {-0.70f, -1.9f, 3.5f}, 160},
                {"Cards/shablon_03", {1.30f, -1.9f, 3.0f}, 205}}};
  mode.arenas = {"pvp1_island", "pvp8_hospital", "pvp6_port"};

  mode.windows = {"TwoListsStart", "TwoLists"};
  mode.roundSeconds = 300;
  mode.killsToWin = 40;
  mode.rules = {"Plain", "Plain"};
  mode.task = {"Take out the other team", "Побеждайте другую команду"};
  mode.arenaRules = {"OnePoint", "AllPoints", "Assault", "Flags"};
  mode.hasFlags = true;

  // Only the count is named, so any other field of firstWin keeps its default. The assignment
  // replaces the whole value.
  mode.firstWin = {.count = 500};
  mode.streaks = Streaks::InTeams;
  mode.hasArenaChests = mode.hasLeaders = true;
  mode.statistics = {1, "SetStatsTDM"};  // with which the lobby opens them
}
