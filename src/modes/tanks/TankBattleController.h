#pragma once

#include "vehicles/garage/SeatedStart.h"

/// Puts whoever appears in a tank battle into the tank that he has chosen.
class TankBattleController : public SeatedStart {
 public:
  static thread_local Ref<TankBattleController> instance;

  void SpawnTank(const SpawnPoint& point) { Board(point); }

  void Wake() override;

 protected:
  TypeGame GameType() const override { return TypeGame::tanks; }
  Ref<EntityBehavior> Call(const SpawnPoint& point) override;

 private:
  bool gotMyTank = false;  // it is made once for a match, and called again to each later place
};
