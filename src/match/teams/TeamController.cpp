#include "match/teams/TeamController.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/Team.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"

DESCRIBE(TeamController, Component) {}

bool TeamController::IsMyTeamMate(const PlayerBehavior& player) const {
  return player.localTeam() != Team::None && player.localTeam() == TDMManager::MyTeam() &&
         &player != PlayerBehavior::MyPlayer().Get();
}

bool TeamController::IsMyTeamMate(int ownerId) const {
  return std::ranges::any_of(GameController::instance->listPlayers, [&](const Ref<PlayerBehavior>& player) {
    return player && player->ownerId() == ownerId && IsMyTeamMate(*player);
  });
}

void TeamController::ClearTeams() {
  if (!TDMManager::isTeamGameType()) return;
  for (const Ref<PlayerBehavior>& player : GameController::instance->listPlayers)
    if (player) player->SetLocalTeam(Team::None);
}
