/*
 * Describes the creature hunt and adds its rule and texts. The number to win and the length of a
 * round come from CritterraController, so that they are set in one place only.
 */
#include "content/Builder.h"
#include "content/modes/Mode.h"
#include "engine/core/SceneObject.h"
#include "engine/network/NetView.h"
#include "match/objectives/GameTypeRulesController.h"
#include "modes/critterra/CritterraController.h"

MODE(TypeGame::Critterra) {
  mode.place = 40;
  mode.title = {"Creature hunt", "Охота на зверят"};
  // The line below spells the number out in two languages, so a changed constant stops the build
  // until the words are changed, too.
  static_assert(CritterraController::maxCritterrasForWin == 5, "the text says so");
  mode.about = {"Carry five shy creatures home.", "Принесите домой пять зверят."};
  mode.card = {"critter1_glade",
               {-16, 9, 22},
               {{"Cards/shablon_03", {-1.30f, -1.9f, 3.0f}, 155}, {"Cards/shablon_05", {1.30f, -1.9f, 3.0f}, 205}}};
  mode.arenas = {"critter1_glade"};

  mode.windows = {"TwoListsStart", "TwoLists"};
  // Drops any fraction of a second.
  mode.roundSeconds = static_cast<int>(CritterraController::timeRound);
  mode.killsToWin = CritterraController::maxCritterrasForWin;
  mode.rules = {"Creatures"};
  mode.isOnFoot = true;
  mode.streaks = Streaks::InTeams;
}

/// Only what is delivered counts.
TEMPLATE("GameTypeRules/Creatures") {
  root.Add<NetView>();
  GameTypeRulesBase& rule = root.Add<GameTypeRulesBase>();
  rule.settings.victoryPointForKill = 0;
  // The key of a text below: the group "Creatures" and its line "Goal".
  rule.goal = "Creatures/Goal";
}

TEXTS("Creatures") {
  text("Goal", "Catch creatures and carry them to your dock", "Ловите зверят и несите их на свой причал");
  text("Delivered", "Creatures", "Зверята");
  text("BringHome", "Got it! Now off to your dock", "Есть! Теперь несите его на свой причал");
}
