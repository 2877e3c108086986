/*
 * Declares the tank battle, a team mode with rounds of five minutes and a goal of 20, and adds its
 * controller to the match's managers.
 */
#include "content/match/Match.h"
#include "content/modes/Mode.h"
#include "engine/core/SceneObject.h"
#include "modes/tanks/TankBattleController.h"

MODE(TypeGame::tanks) {
  mode.place = 58;
  mode.title = {"Tank battle", "Танковый бой"};
  mode.about = {"Keep your front to the enemy.", "Держитесь к врагу лбом."};
  mode.card = {"tank1_ridge", {-26, 24, -52}, {{"ShopGuns/_car_tank_Heavy", {0.9f, -1.3f, 3.6f}, 215, 0.36f}}};
  mode.arenas = {"tank1_ridge"};

  mode.windows = {"TwoListsStart", "TwoLists"};
  mode.roundSeconds = 300;
  mode.killsToWin = 20;
  mode.respawnSeconds = 3;
  mode.rules = {"Plain"};
  mode.task = {"Destroy the other team's tanks", "Подбивайте танки соперников"};

  mode.streaks = Streaks::InTeams;
}

// The body does not ask which mode is played, so nothing here limits the controller to tank
// matches.
MATCH_PIECE(90) { match.managers->Add<TankBattleController>(); }
