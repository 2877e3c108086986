#pragma once

#include <vector>

#include "engine/text/Enums.h"
#include "missions/story/MissionTargetBase.h"

class CheckpointForMT;

/// What has to pass the checkpoints. A tank is a car with a gun.
NAMED_ENUM(EntityForMT, player = 0, car = 1, tank = 2, boat = 3, helic = 4, allCarBoat = 5);

/// Checkpoints, one after the other.
// STAND-IN: none is ever shown
class MissionTargetCheckpoint : public MissionTargetBase {
 public:
  EntityForMT triggerTarget = EntityForMT::player;
  std::vector<Ref<CheckpointForMT>> arrCheckpoint;

  /// The next one was passed.
  void OnChangeCheckPoint(CheckpointForMT& checkpoint);
};
