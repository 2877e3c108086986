/*
 * Describes a mode of two teams on foot around gates, played in two arenas.
 */
#include "content/modes/Mode.h"

MODE(TypeGame::CopsAndRobbers) {
  mode.place = 35;
  mode.title = {"Cops and robbers", "Полиция и грабители"};
  mode.about = {"Break three gates, or hold them.", "Прорыв или оборона ворот."};
  mode.card = {"cr_1",
               {-12, 17, -34},
               {{"Cards/shablon_04", {-1.30f, -1.9f, 3.0f}, 155}, {"Cards/shablon_07", {1.30f, -1.9f, 3.0f}, 205}}};
  mode.arenas = {"cr_1", "cr_2"};

  mode.windows = {"TwoListsStart", "TwoLists"};
  mode.roundSeconds = 300;
  // The only rule, so each round is about the gates; `killsToWin` stays at 0.
  mode.rules = {"Gates"};
  mode.isOnFoot = true;
  mode.waitsForPlayers = true;
  mode.streaks = Streaks::InTeams;
}
