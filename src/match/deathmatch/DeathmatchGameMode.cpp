/*
 * Fits the default mode to a match without teams. It holds the start back until enough players
 * have joined, passes the start and restart of a round on to the DeathMatchController, and fills
 * the score list. TeamExtensions ranks the players by the current mode's PointsOf, and the rows
 * show what PointsOf gives here.
 */
#include "match/deathmatch/DeathmatchGameMode.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "hud/scores/PvPLeaderbord.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchController.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/objectives/GameTypeRulesControlPoints.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/objectives/VictoryPointManager.h"
#include "net/maps/MatchSettings.h"
#include "social/friends/FriendsUIGame.h"

bool DeathmatchGameMode::CanStartNow() const {
  if (settings::offlineMode()) return DefaultGameMode::CanStartNow();  // against the computer
  const auto hasStarted = [](const Ref<PlayerBehavior>& player) { return player && player->StartPVPInProps(); };
  // One who has started is not enough, two are: 1 > 1 fails, 2 > 1 holds. Empty references count
  // as not started.
  return DefaultGameMode::CanStartNow() && std::ranges::count_if(GameController::instance->listPlayers, hasStarted) > 1;
}

void DeathmatchGameMode::StartRound() {
  DefaultGameMode::StartRound();
  if (DeathMatchController::instance) DeathMatchController::instance->StartGame();
}

void DeathmatchGameMode::RestartRound() {
  DefaultGameMode::RestartRound();
  // The base restarts in either case; the rest needs a controller that is there and enabled.
  if (!DeathMatchController::instance || !DeathMatchController::instance->IsEnabled()) return;
  DeathMatchController::instance->Restart();
  if (PvPLeaderbord::instance) PvPLeaderbord::instance->SwitchListPlayers(false);
  if (FriendsUIGame::instance) FriendsUIGame::instance->CleanInvitePlayer();
}

Ref<MatchSettings> DeathmatchGameMode::GetMatchSettings() const {
  return DeathMatchController::instance ? DeathMatchController::instance->matchSettings : nullptr;
}

std::string DeathmatchGameMode::EndGameModeTitle() const { return ScriptLocalization::Get("Game_Common/coop_over"); }

const char* DeathmatchGameMode::PointsTerm() const {
  const Ref<GameTypeRulesController>& rules = GameTypeRulesController::instance;
  // The cast gives null for another kind of rule, and then the points are called kills.
  const bool isForFlags = rules && dynamic_cast<GameTypeRulesControlPointBase*>(rules->CurrentRule().Get());
  return isForFlags ? "Hud/Flag" : "Hud/Kills";
}

/// What decides the round, and so also what he had before he left and came back.
int DeathmatchGameMode::PointsOf(const PlayerBehavior& player) const {
  return VictoryPointController::instance ? VictoryPointController::instance->GetPoints(player) : player.Points();
}

std::vector<PlayerInfoPanelParams> DeathmatchGameMode::GetPlayersList(const PlayerFilter& filter) {
  std::vector<PlayerInfoPanelParams> rows;
  for (const Ref<PlayerBehavior>& player : TeamExtensions::RankPlayers(filter, TeamExtensions::SortPlayersByResult)) {
    // The place is the number of rows made so far plus one: 1 for the first, 3 once two are in. So
    // equal players still get different places.
    PlayerInfoPanelParams row = TeamExtensions::RowOf(*player, static_cast<int>(rows.size()) + 1, PointsOf(*player));
    // RowOf has given his own row its colour, which stays; the others become white.
    if (player != PlayerBehavior::MyPlayer()) row.textColor = {1, 1, 1, 1};
    rows.push_back(std::move(row));
  }
  return rows;
}
