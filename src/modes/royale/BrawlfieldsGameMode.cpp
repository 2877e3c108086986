/*
 * Runs a battle royale round on top of DeathmatchGameMode and leaves the match itself to
 * BrawlfieldsController. StartRound puts the local player into the plane and starts the stopwatch;
 * EndRound stops it, settles the result and sends the statistics, so it counts on StartRound
 * having run. EndRound also needs a living controller, whereas the restart and the small queries
 * have an answer without one.
 */
#include "modes/royale/BrawlfieldsGameMode.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Maths.h"
#include "engine/network/Room.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"
#include "progression/levels/LevelManager.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "store/analytics/KillRateStorage.h"

void BrawlfieldsGameMode::StartRound() {
  DeathmatchGameMode::StartRound();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  me->SetPoints(0);
  TDMManager::SetStartPVP(true);
  me->SetActiveComponentBesidesControl(true);
  me->GetInPlane();
  _stopWatch.StartTimer();
  // The HUD changes three seconds after boarding. The lambda captures nothing and looks up each
  // instance when it runs, as the windows may be gone by then.
  CoroutineRunner::Invoke(3, [] {
    if (!GameController::instance) return;  // he has left meanwhile
    if (GameInfoWindow::instance) GameInfoWindow::instance->HideInterface();
    GameController::instance->showWindowGame();
    if (PvPLeaderbord::instance) PvPLeaderbord::instance->EnableLeaderboard(true);
  });
}

void BrawlfieldsGameMode::RestartRound() {
  if (BrawlfieldsController::instance) BrawlfieldsController::instance->RestartGame();
  KillRateStorage::Instance().Reset();
}

void BrawlfieldsGameMode::EndRound() {
  _stopWatch.StopTimer();
  BrawlfieldsController& match = *BrawlfieldsController::instance;
  match.ResultMatch();
  LevelManager::SetAddExpirianceimmediately(true);
  match.killSphere->EndGame();
  KillRateStorage::Instance().UpdateStatistic();
  const std::string type = ToText(GameType());
  AnalyticsWrapperStatistic::SendMultiplayerModeRatingOnEndMaych(type);
  AnalyticsWrapperStatistic::SendSettingsOnEndRound();
  // Only the master sends the duration, so a match is not reported once per player.
  if (Room::IsMaster()) AnalyticsWrapperStatistic::SendTimeByMatch(type, Rounded(_stopWatch.DeltaTime()));
}

bool BrawlfieldsGameMode::TakesLatecomers() const { return !BrawlfieldsController::StartOfMatch(); }

Ref<MatchSettings> BrawlfieldsGameMode::GetMatchSettings() const {
  return BrawlfieldsController::instance ? BrawlfieldsController::instance->matchSettings : nullptr;
}

// 1 is the whole: without a controller nothing is cut.
float BrawlfieldsGameMode::PartTaken() const {
  return BrawlfieldsController::instance ? BrawlfieldsController::instance->PartTaken() : 1;
}
