#pragma once

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class ControllablePointFromCube;
class PlayerBehavior;

/// A place that hurts humans and heals zombies. Each game sees to its own player.
class PoisonZone : public Component {
 public:
  Ref<ControllablePointFromCube> cubeZone;
  float _damagePlayer = 10;  // each time
  int _healZombie = 10;

 private:
  void Start() override;
  Routine Watch();
  void Affect(PlayerBehavior& player) const;
  void ZoneControl(bool isInside);

  bool _inZone = false;
};
