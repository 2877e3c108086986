#include "match/deathmatch/GameTypeStategy.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchController.h"
#include "match/deathmatch/TDMManager.h"
#include "modes/zombies/ZombieManager.h"

DESCRIBE(GameTypeStategy, Component) {
  wakeOrder(-90);  // right after the match, so that all others find the controller
}

void GameTypeStategy::Wake() {
  switch (GameController::instance->curTypeGame) {
    case TypeGame::deathmath:
    case TypeGame::MechdropV2:
      object.Add<DeathMatchController>();
      break;
    case TypeGame::TDM:
    case TypeGame::WalkingRobots:
      object.Add<TDMManager>();
      break;
    case TypeGame::Zombie:
      object.Add<ZombieManager>();
      break;
    default:
      break;
  }
}
