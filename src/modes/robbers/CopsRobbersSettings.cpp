/*
 * Lists the fields of a chase's settings and answers two questions from them: how long a dead
 * player waits, and where the bonus lies. Both answers depend on the running match, the first on
 * the controller's gates and the second on the active scene.
 */
#include "modes/robbers/CopsRobbersSettings.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "modes/robbers/CopsAndRobbersController.h"

DESCRIBE(CopsRobbersSettings, BaseGameModSettings) {
  FIELD(copSkins);
  FIELD(robberSkins);
  FIELD(inventoryBonusPoint1);
  FIELD(inventoryBonusPoint2);
  FIELD(minCops);
  FIELD(minRobbers);
  FIELD(friendlyFire);
  FIELD(distance);
  FIELD(boilerToGateHealth);
  FIELD(robbersToGateHealth).Required();
  FIELD(robbersStageToRespawnTime).Required();
  FIELD(copsStageToRespawnTime).Required();
  FIELD(timeOutWhenLeave);
}

// The cast is to a reference, so settings of another type throw std::bad_cast instead of giving
// null.
CopsRobbersSettings& CopsRobbersSettings::Instance() {
  return dynamic_cast<CopsRobbersSettings&>(*settings::GetSettings(TypeGame::CopsAndRobbers));
}

int CopsRobbersSettings::GetRespawnTime(Team team, int gateIndex) const {
  constexpr int withoutTeam = 2;
  if (team == Team::None) {
    Log::Warning("Somebody without a team asks for his respawn time.");
    return withoutTeam;
  }
  const int gates = static_cast<int>(CopsAndRobbersController::instance->gates.size());
  const std::vector<int>& times = team == cops ? copsStageToRespawnTime : robbersStageToRespawnTime;
  // The index is held within the gates: with 3 of them, 5 reads entry 2 and -1 reads entry 0. at()
  // throws if the list is too short for that.
  return times.at(std::clamp(gateIndex, 0, std::max(0, gates - 1)));
}

Vector3 CopsRobbersSettings::GetBonusSpawnPoint() const {
  if (Scenes::Active() == "cr_1") return inventoryBonusPoint1;
  return Scenes::Active() == "cr_2" ? inventoryBonusPoint2 : Vector3::Zero;
}
