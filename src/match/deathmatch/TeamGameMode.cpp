/*
 * Decides when a match of two teams may start, sets up its rounds and supplies the ranked rows of
 * players. StartRound() and RestartRound() run the default round first, then BeginTeamRound(),
 * which starts a fresh wait for a team. TDMGameMode adds the spawn of the local player and clears
 * the flag result and his points on a restart. TDMManager tells the local team, and CanStartNow()
 * fails until there is one.
 */
#include "match/deathmatch/TeamGameMode.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/scores/PvPLeaderbord.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/rounds/PVPManager.h"
#include "modes/flags/ZAVFlagController.h"
#include "modes/flags/ZAVFlagManager.h"
#include "net/maps/MatchSettings.h"
#include "social/friends/FriendsUIGame.h"
#include "store/analytics/AnalyticsWrapper.h"

bool TeamGameMode::CanStartNow() const {
  // FewestPlayers() counts both sides together, and the whole-number division rounds down: 8 asks
  // for 4 on each side, 7 for 3.
  const int half = FewestPlayers() / 2;
  return HasReadyPlayers(half, half);
}

int TeamGameMode::FewestPlayers() const { return PVPManager::instance->CountPlayerForStart(); }

bool TeamGameMode::HasReadyPlayers(int neededMates, int neededOthers) const {
  // Without the check on the team, players who have none yet would equal MyTeam() and be counted
  // as mates.
  if (!DefaultGameMode::CanStartNow() || TDMManager::MyTeam() == Team::None) return false;
  int mates = 0, others = 0;
  for (const Ref<PlayerBehavior>& player : GameController::instance->listPlayers)
    if (player && player->props->startPVP) ++(player->localTeam() == TDMManager::MyTeam() ? mates : others);
  return mates >= neededMates && others >= neededOthers;
}

void TeamGameMode::StartRound() {
  DefaultGameMode::StartRound();
  BeginTeamRound();
}

void TeamGameMode::RestartRound() {
  DefaultGameMode::RestartRound();
  BeginTeamRound();
}

void TeamGameMode::BeginTeamRound() {
  // A restart can come while the last round's loop still waits, so that loop is stopped before its
  // handle is overwritten.
  _switchMaster.Stop();
  _switchMaster = CoroutineRunner::Instance().StartRoutine(SwitchMasterInSeconds(7));
  PVPManager::SetCancelEndTdm(10);
}

Routine TeamGameMode::SwitchMasterInSeconds(float seconds) {
  for (;;) {
    co_await Seconds(seconds);
    // Checked after the wait, so a master gets the full 7 seconds to give a team. Having a team or
    // losing the connection ends the loop; otherwise the next player in the room takes over and
    // the wait begins anew.
    if (TDMManager::MyTeam() != Team::None || !Network::IsConnected()) co_return;
    const Ref<NetPlayer> next = Room::Master() ? Room::NextAfter(*Room::Master()) : nullptr;
    if (next) Room::SetMaster(*next);
  }
}

void TeamGameMode::ReportRound() const {
  if (const Ref<ZAVFlagManager> flag = ZAVFlagManager::instance)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_TDM_VICTORY_CONDITION,
                               {{ToText(GameType()), flag->winerTeam == NetTeam::none ? "Score" : "Flag"}});
}

Ref<MatchSettings> TeamGameMode::GetMatchSettings() const {
  return TDMManager::instance ? TDMManager::instance->matchSettings : nullptr;
}

std::string TeamGameMode::EndGameModeTitle() const { return ScriptLocalization::Get("Game_Common/coop_over"); }

std::vector<PlayerInfoPanelParams> TeamGameMode::GetPlayersList(const PlayerFilter& filter) {
  std::vector<PlayerInfoPanelParams> rows;
  // The place comes from the rows kept so far, so one who has left the room leaves no gap: with
  // the second of three gone, the third is shown as 2.
  for (const Ref<PlayerBehavior>& player : TeamExtensions::RankPlayers(filter))
    if (Room::Player(player->ownerId()))
      rows.push_back(TeamExtensions::RowOf(*player, static_cast<int>(rows.size()) + 1, PointsOf(*player)));
  return rows;
}

// --- Team deathmatch ---

void TDMGameMode::StartRound() {
  TeamGameMode::StartRound();
  CoroutineRunner::Instance().StartRoutine(PVPManager::WaitForSectorsLoad([] {
    // Looked up when the sectors are loaded, not when the round starts, as the character may come
    // or go in between.
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    if (!me) return;
    me->CancelRespawn();  // any sooner, and he may have no team yet, and appear among his enemies
    me->FirstSpawn(2);
  }));
}

void TDMGameMode::RestartRound() {
  TeamGameMode::RestartRound();
  // ReportRound() reads this, and a winner left from the last round would be logged as "Flag".
  if (ZAVFlagManager::instance) ZAVFlagManager::instance->winerTeam = NetTeam::none;
  if (const Ref<ZAVFlagController> flags = ZAVFlagController::instance) {
    flags->winnerTeam = TDMResult::None;
    if (!Room::IsMaster()) flags->Reset();
  }
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->SetPoints(0);
  if (TDMManager::instance) TDMManager::instance->Restart();
  if (PvPLeaderbord::instance) PvPLeaderbord::instance->SwitchListPlayers(false);
}

void TDMGameMode::RestartTeamMatch() {
  if (FriendsUIGame::instance) FriendsUIGame::instance->CleanInvitePlayer();
}
