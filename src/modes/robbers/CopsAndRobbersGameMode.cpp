/*
 * Ties the chase to the rounds of the player here: when one may start, how he enters it, what he
 * reads before it and how long he waits to respawn. The controller's StartGame calls StartRound,
 * which sets enoughPlayers once a round runs; EndRound clears it and has the level reset.
 * RestartRound then prepares the next round and clears the controller's flags, without which
 * StartGame would not come here again.
 */
#include "modes/robbers/CopsAndRobbersGameMode.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/Showing.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/CountPlayers.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/flags/ZAVFlagManager.h"
#include "modes/robbers/CopsAndRobbersController.h"
#include "modes/robbers/CopsRobbersSettings.h"
#include "social/friends/FriendsUIGame.h"
#include "store/analytics/AnalyticsWrapper.h"

bool CopsAndRobbersGameMode::CanStartNow() const {
  const Ref<CopsAndRobbersController>& chase = CopsAndRobbersController::instance;
  // A running round can be joined at any stage, but a new one needs stage 0. After a chase the
  // stage may be 1 or -1, and both hold it back until the gates are closed.
  if (!RoomTimer::IsRoundRunning() && chase && chase->GetCurrentStage() != 0) return false;  // gates are still open
  const CopsRobbersSettings& settings = CopsRobbersSettings::Instance();
  return HasReadyPlayers(settings.minRobbers, settings.minCops);
}

void CopsAndRobbersGameMode::StartRound() {
  if (enoughPlayers) return;
  TeamGameMode::StartRound();
  enoughPlayers = RoomTimer::IsRoundRunning();  // else he walks about until it begins
  // Comes after enoughPlayers is set, as GameModeTitle picks its words by that.
  ShowTitle();
  CoroutineRunner::Instance().StartRoutine(PVPManager::WaitForSectorsLoad([] {
    // Looked up only when the wait is over, since the player may have left in the meantime.
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    if (!me) return;
    me->CancelRespawn();  // any sooner, and he may have no team yet
    me->FirstSpawn(2);
  }));
  LaterInRound(2.5f, [] {
    if (const Ref<GameInfoWindow>& window = GameInfoWindow::instance) {
      window->HideInterface();
      window->ShowMiniMap();
    }
    GameController::instance->showWindowGame();
    if (CopsAndRobbersController::instance) CopsAndRobbersController::instance->SpawnInventoryBonus();
  });
}

void CopsAndRobbersGameMode::RestartRound() {
  TeamGameMode::RestartRound();
  if (ZAVFlagManager::instance) ZAVFlagManager::instance->winerTeam = NetTeam::none;
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->SetPoints(0);
  if (FriendsUIGame::instance) FriendsUIGame::instance->CleanInvitePlayer();
  LocalRound::Prepare();
  TDMManager::SetStartPVP(true);
  // Runs later, when this mode may be gone; hence the Ref to itself that is tested, and the other
  // instances looked up anew.
  Later(GameController::instance, 0, [self = Ref(this)] {
    if (CopsAndRobbersController::instance) CopsAndRobbersController::instance->Restart();
    if (GameInfoWindow::instance) GameInfoWindow::instance->ShowStartGameWindow();
    if (self) self->ShowTitle();
  });
}

/// On the screen before the round.
void CopsAndRobbersGameMode::ShowTitle() const {
  const Ref<GameInfoWindow>& window = GameInfoWindow::instance;
  if (!window || !window->labelToStart) return;
  window->KastilSetActiveButtonTimer(false);
  window->labelToStart->object.SetActive(true);
  window->labelToStart->_countPlayer->text = GameModeTitle();
}

void CopsAndRobbersGameMode::EndRound() {
  enoughPlayers = false;
  if (CopsAndRobbersController::instance) CopsAndRobbersController::instance->EndGame();
  TeamGameMode::EndRound();
}

std::string CopsAndRobbersGameMode::GameModeTitle() const {
  const CopsRobbersSettings& settings = CopsRobbersSettings::Instance();
  // If both minimums were 2 and three players were here, one would be missing. With five the
  // result is -1, yet 1 is shown, as the round may still wait for one side.
  const int missing = settings.minCops + settings.minRobbers - Room::PlayerCount();
  return enoughPlayers ? ScriptLocalization::Get("Game_Common/sm_CopsAndRobbers_matchWillBegin")
                       : Fill(ScriptLocalization::Get("Game_Common/sm_CopsAndRobbers_playersToStart"),
                              {ToText(std::max(missing, 1))});
}

std::string CopsAndRobbersGameMode::EndGameModeTitle() const { return ScriptLocalization::Get("Game_Common/cr_over"); }

// Has to come before Restart, which sets the number of gates back to 0.
void CopsAndRobbersGameMode::ReportRound() const {
  if (const Ref<CopsAndRobbersController>& chase = CopsAndRobbersController::instance)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_COPS_AND_ROBBERS_STATS,
                               {{"Gates_destroy", ToText(chase->gatesDestroyed)}});
}

float CopsAndRobbersGameMode::GetTimeForRespawn(Team team) const {
  const Ref<CopsAndRobbersController>& chase = CopsAndRobbersController::instance;
  // The time goes by the current stage, so it may change with each gate that falls.
  return chase && team != Team::None ? static_cast<float>(chase->GetRespawnTime(team))
                                     : TeamGameMode::GetTimeForRespawn(team);
}
