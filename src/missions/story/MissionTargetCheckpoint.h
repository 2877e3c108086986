#pragma once

#include <vector>

#include "engine/text/Enums.h"
#include "missions/story/MissionTargetTimer.h"

class CheckpointForMT;
class PointerPanel;

/// What has to pass the checkpoints. A tank is a car with a gun. A vehicle counts only with nobody missing in it, so
/// whoever plays alone needs one with a single seat.
NAMED_ENUM(EntityForMT, player = 0, car = 1, tank = 2, boat = 3, helic = 4, allCarBoat = 5);

/// Checkpoints, one after the other. The time runs from the first one on.
class MissionTargetCheckpoint : public MissionTargetTimer {
 public:
  EntityForMT triggerTarget = EntityForMT::player;
  std::vector<Ref<CheckpointForMT>> arrCheckpoint;

  Ref<PointerPanel> pointer;  // to the next one

  /// The next one was passed.
  void OnChangeCheckPoint(CheckpointForMT& checkpoint);

  bool OnStartTarget() override;
  void OnUpdateTarget() override;
  void OnStopTarget() override;
  void OnShowStartMsg() override;
  bool ShowTimer() const override { return true; }
  void OnTimeStart() override;
  void OnUpdateTimer() override;
  void OnTimeOut() override;
  void Start() override;
  void OnDisable() override;

 private:
  void ActivateCheckpoint(int index);
  void ResetCheckpoint();
  void PointTo(int index);

  bool _isVehicleLost = false;
};
