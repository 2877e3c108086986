#include "match/deathmatch/TDMManager.h"

#include "engine/core/content/Describe.h"
#include "foundation/ZAVExtensions.h"
#include "match/GameController.h"
#include "match/teams/TeamController.h"

DESCRIBE(TDMManager, Component) {}

thread_local Ref<TDMManager> TDMManager::instance;
thread_local Team TDMManager::_myTeam = Team::None;

void TDMManager::Wake() {
  instance = this;
  if (!teamController) teamController = object.Find<TeamController>();
}

bool TDMManager::isTeamGameType() {
  return GameController::instance && ZAVExtensions::IsTeamType(GameController::instance->curTypeGame);
}
