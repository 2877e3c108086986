#pragma once

#include "engine/core/Component.h"
#include "foundation/TypeGame.h"

class EntityBehavior;
struct SpawnPoint;

/// Where a machine fights for its driver: whoever appears sits in his at once. Base of the modes' own.
class SeatedStart : public Component {
 public:
  /// Puts the local player into his machine, there.
  void Board(const SpawnPoint& point);
  void BoardWherePlayerStands();

  void Wake() override;

 protected:
  virtual TypeGame GameType() const = 0;
  /// Brings the player's own there; none while it cannot come.
  virtual Ref<EntityBehavior> Call(const SpawnPoint& point) = 0;

 private:
  Routine SitDown(SpawnPoint point);

  RoutineHandle _boarding;
};
