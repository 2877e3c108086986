/*
 * Describes the mech battle: everyone for himself, in one arena, for up to 300 seconds.
 */
#include "content/modes/Mode.h"

MODE(TypeGame::MechdropV2) {
  mode.place = 60;
  mode.title = {"Mech battle", "Битва мехов"};
  mode.about = {"Call your mech from the sky.", "Вызовите меха с неба."};
  mode.card = {"mech1_avenue", {-34, 20, -44}, {{"ShopGuns/Titanic_02", {1.2f, -2.0f, 3.4f}, 205, 0.4f}}};
  mode.arenas = {"mech1_avenue"};

  mode.windows = {"OneListStart", "OneList"};
  mode.roundSeconds = 300;
  mode.killsToWin = 15;
  mode.rules = {"Plain"};
  // Needed for the rule "Plain", which shows this as its goal together with the 15 kills.
  mode.task = {"Call your mech and take out the others", "Вызовите меха и побеждайте остальных"};

  mode.streaks = Streaks::Alone;
  mode.hasArenaChests = true;
}
