#pragma once

#include "vehicles/garage/SeatedStart.h"

/// Where a mech fights for its pilot: whoever appears sits in his at once.
class MechdropController : public SeatedStart {
 public:
  static thread_local Ref<MechdropController> instance;

  void SpawnTitan(const SpawnPoint& point) { Board(point); }

  void Wake() override;

 protected:
  TypeGame GameType() const override { return TypeGame::WalkingRobots; }
  Ref<EntityBehavior> Call(const SpawnPoint& point) override;
};
