#include "missions/story/MissionTargetCheckpoint.h"

#include "engine/core/content/Describe.h"
#include "missions/beacons/CheckpointForMT.h"

DESCRIBE(MissionTargetCheckpoint, MissionTargetBase) {
  FIELD(triggerTarget);
  FIELD(arrCheckpoint);
}

void MissionTargetCheckpoint::OnChangeCheckPoint(CheckpointForMT&) {}
