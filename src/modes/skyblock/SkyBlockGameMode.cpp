/*
 * Adds the islands to the rules of a team match. Each start or restart lets the base class do its
 * part and then, through ShowRound, brings up the interface, the colours and the first hint. The
 * end of a round clears the islands, and ReportRound sends the counts kept in SkyBlockStatistics.
 */
#include "modes/skyblock/SkyBlockGameMode.h"

#include "combatants/player/PlayerBehavior.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/flags/ZAVFlagManager.h"
#include "modes/skyblock/SkyBlockController.h"
#include "modes/skyblock/SkyBlockStatistics.h"
#include "store/analytics/AnalyticsWrapper.h"

/// Once the camera has come down to the player.
static void ShowRound() {
  DefaultGameMode::LaterInRound(2.5f, [] {
    if (GameInfoWindow::instance) GameInfoWindow::instance->HideInterface();
    GameController::instance->showWindowGame();
    // The delayed call may find no islands any more, so they are looked up now and not when the
    // round started.
    const Ref<SkyBlockController>& islands = SkyBlockController::instance;
    if (!islands) return;
    islands->UpdateColors();
    // The round may still be waiting for players after the 2.5 seconds; the hint to go stealing
    // waits until it runs.
    When(islands, &RoomTimer::IsRoundRunning, [islands] { islands->ShowCaptureFlagNotification(); });
  });
}

void SkyBlockGameMode::StartRound() {
  TDMGameMode::StartRound();
  ShowRound();
}

void SkyBlockGameMode::RestartRound() {
  TDMGameMode::RestartRound();
  ShowRound();
}

void SkyBlockGameMode::EndRound() {
  TDMGameMode::EndRound();
  // Reset also sets the counts in SkyBlockStatistics to zero, so a report made after this would
  // hold zeros.
  if (SkyBlockController::instance) SkyBlockController::instance->Reset();
  if (ZAVFlagManager::instance) ZAVFlagManager::instance->beganRestart = false;
}

int SkyBlockGameMode::PointsOf(const PlayerBehavior& player) const {
  return VictoryPointManager::Instance().GetVictoryPoint(player);
}

void SkyBlockGameMode::ReportRound() const {
  const Ref<ZAVFlagManager> block = ZAVFlagManager::instance;
  if (!block) return;
  // The grabs and deliveries are those of all players in the room, as this game has seen them.
  // Without a winner noted in the manager the round counts as decided by score.
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_SKYBLOCKS_STATS,
                             {{"Special_block_grab", ToText(SkyBlockStatistics::blocksPickedUp)},
                              {"Special_block_drop", ToText(SkyBlockStatistics::blocksStacked)},
                              {"Victory_condition", block->winerTeam == NetTeam::none ? "Score" : "Holy_block"}});
}

std::string SkyBlockGameMode::EndGameModeTitle() const { return ScriptLocalization::Get("Game_Common/sb_over"); }
