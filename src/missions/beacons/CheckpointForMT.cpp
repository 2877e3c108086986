#include "missions/beacons/CheckpointForMT.h"

#include "engine/core/content/Describe.h"

DESCRIBE(CheckpointForMT, Component) {}

void CheckpointForMT::SetStateCheckpoint(stateCP) {}
void CheckpointForMT::SetArrowTarget(Vector3, Vector3) {}
