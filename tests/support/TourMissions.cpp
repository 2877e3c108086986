#include "support/TourMissions.h"

#include "missions/beacons/CheckpointForMT.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetCheckpoint.h"

bool HasMission() { return bool(ManagerMissions::currMission); }

MissionTargetCheckpoint& Gates() {
  return *dynamic_cast<MissionTargetCheckpoint*>(ManagerMissions::currMission->StartedTarget()->target.Get());
}

Vector3 NextGate() { return Gates().arrCheckpoint.at(Gates().curCountTarget)->object.Position(); }
