#include "modes/mechs/WalkingRobotsGameMode.h"

#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"
#include "vehicles/titans/TitanTargetDetector.h"

void WalkingRobotsGameMode::EndRound() {
  const Ref<TitanBehavior> titan = TitanSpawner::instance ? TitanSpawner::instance->currentTitan : nullptr;
  if (titan) titan->TargetDetector().StopWatchEnemyTitans();
  CloseRound();
}
