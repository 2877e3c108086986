#pragma once

#include "engine/core/Component.h"

class PlayerBehavior;
struct SpawnPoint;

/// Where a mech fights for its pilot: whoever appears sits in his at once.
class MechdropController : public Component {
 public:
  static thread_local Ref<MechdropController> instance;

  /// Puts the local player into his mech, there.
  void SpawnTitan(const SpawnPoint& point);
  void SpawnWherePlayerStands();

  void Wake() override;

 private:
  Routine Board(SpawnPoint point);

  RoutineHandle _boarding;
};
