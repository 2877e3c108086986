/*
 * Keeps the local player's side, None until set, and recognises team games; without a controller
 * there is none.
 */
#include "match/TDMManager.h"

#include "foundation/ZAVExtensions.h"
#include "match/GameController.h"

thread_local Team TDMManager::_myTeam = Team::None;

bool TDMManager::isTeamGameType() {
  return GameController::instance && ZAVExtensions::IsTeamType(GameController::instance->curTypeGame);
}
