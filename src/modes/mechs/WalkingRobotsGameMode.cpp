/*
 * At the end of a round the local mech stops looking for enemy mechs before the round is closed,
 * and the report tells by which condition it was won.
 */
#include "modes/mechs/WalkingRobotsGameMode.h"

#include "modes/flags/ZAVFlagController.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"
#include "vehicles/titans/TitanTargetDetector.h"

void WalkingRobotsGameMode::EndRound() {
  const Ref<TitanBehavior> titan = TitanSpawner::instance ? TitanSpawner::instance->currentTitan : nullptr;
  if (titan) titan->TargetDetector().StopWatchEnemyTitans();
  CloseRound();
}

// The controller's winnerTeam decides: None is logged as "Score", any other value as "Flag".
// Without a controller nothing is logged.
void WalkingRobotsGameMode::ReportRound() const {
  if (const Ref<ZAVFlagController> flags = ZAVFlagController::instance)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_MECHDROP_STATS,
                               {{"Victory_condition", flags->winnerTeam == TDMResult::None ? "Score" : "Flag"}});
}
