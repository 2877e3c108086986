/*
 * Declares the mech mode, played by teams for flags in rounds of five minutes, and adds a
 * MechdropController to the match's managers.
 */
#include "content/match/Match.h"
#include "content/modes/Mode.h"
#include "engine/core/SceneObject.h"
#include "vehicles/titans/MechdropController.h"

MODE(TypeGame::WalkingRobots) {
  mode.place = 62;
  mode.title = {"Mech flags", "Мехи и флаги"};
  mode.about = {"Mechs fight for three flags.", "Бой мехов за три флага."};
  mode.card = {"mech2_quarry", {-8, 40, -70}, {{"ShopGuns/Titanic_02", {-1.2f, -2.0f, 3.4f}, 155, 0.4f}}};
  // Stays below the card's assignment, which would otherwise reset it.
  mode.card.isNew = true;
  mode.arenas = {"mech2_quarry"};

  mode.windows = {"TwoListsStart", "TwoLists"};
  mode.roundSeconds = 300;
  mode.arenaRules = {"Flags"};
  mode.hasFlags = true;

  mode.streaks = Streaks::InTeams;
}

MATCH_PIECE(90) { match.managers->Add<MechdropController>(); }
