#include "content/match/Match.h"
#include "content/modes/Mode.h"
#include "engine/core/SceneObject.h"
#include "vehicles/titans/MechdropController.h"

MODE(TypeGame::WalkingRobots) {
  mode.place = 62;
  mode.title = {"Walking robots", "Шагающие роботы"};
  mode.about = {"Two teams of mechs fight for three flags. Each one scores for who holds it.",
                "Две команды мехов сражаются за три флага. Каждый приносит очки тем, кто его держит."};
  mode.card = {"mech2_quarry", {-8, 40, -70}, {{"ShopGuns/Titanic_02", {-1.2f, -1.5f, 3.4f}, 155, 0.4f}}};
  mode.arenas = {"mech2_quarry"};

  mode.windows = {"TwoListsStart", "TwoLists"};
  mode.roundSeconds = 300;
  mode.arenaRules = {"Flags"};
  mode.hasFlags = true;

  mode.streaks = Streaks::InTeams;
}

MATCH_PIECE(90) { match.managers->Add<MechdropController>(); }
