/*
 * Runs the creature hunt as a variation of team deathmatch. Round length and winner come from
 * CritterraController, a player's points from VictoryPointManager, and the result goes out as an
 * analytics event.
 */
#include "modes/critterra/CritterraGameMode.h"

#include "combatants/player/PlayerBehavior.h"
#include "match/objectives/VictoryPointManager.h"
#include "modes/critterra/CritterraController.h"
#include "store/analytics/AnalyticsWrapper.h"

float CritterraGameMode::RoundSeconds() const { return CritterraController::timeRound; }

void CritterraGameMode::StartRound() {
  TDMGameMode::StartRound();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Either can be absent when the round starts, and then nothing is asked for.
  if (me && CritterraController::instance) CritterraController::instance->GetInfoFromMaster(*me);
}

/// Without his kills, which his own points count too.
int CritterraGameMode::PointsOf(const PlayerBehavior& player) const {
  return VictoryPointManager::Instance().GetVictoryPoint(player);
}

void CritterraGameMode::ReportRound() const {
  const Ref<CritterraController> hunt = CritterraController::instance;
  if (!hunt) return;
  // No winning team on the controller is reported as a win by score.
  const bool isWonByScore = hunt->winnerTeam == TDMResult::None;
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_CRITTERRA_VICTORY,
                             {{"Victory_condition", isWonByScore ? "Score" : "Critterra"}});
}
