/*
 * Declares the sky blocks mode, in which teams on foot carry blocks in rounds of five minutes, and
 * the texts about delivered and stolen blocks.
 */
#include "content/modes/Mode.h"
#include "content/texts/Texts.h"

MODE(TypeGame::SkyBlock) {
  mode.place = 50;
  mode.title = {"Sky blocks", "Небесные блоки"};
  mode.about = {"Steal blocks, build your road.", "Крадите блоки и стройте."};
  mode.card = {"sky1_islands",
               {-30, 17, -36},
               {{"Cards/shablon_06", {-1.30f, -1.9f, 3.0f}, 155}, {"Cards/shablon_02", {1.30f, -1.9f, 3.0f}, 205}}};
  // Has to follow the card: assigning the whole card afterwards would put isNew back to its
  // default.
  mode.card.isNew = true;
  mode.arenas = {"sky1_islands"};

  mode.windows = {"TwoListsStart", "TwoLists"};
  mode.roundSeconds = 300;
  mode.killsToWin = 5;  // blocks
  mode.rules = {"SkyBlocks"};
  mode.hasFlags = true;
  mode.isOnFoot = true;

  mode.streaks = Streaks::InTeams;
}

TEXTS("SkyBlocks") {
  text("Delivered", "Blocks", "Блоки");
  text("Stolen", "Your block is stolen: stop the thief!", "Ваш блок крадут: остановите вора!");
}
