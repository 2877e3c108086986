#pragma once

#include "engine/core/Component.h"

/// Calls the player's mech in, once he has earned it by the damage that he took.
// STAND-IN: no mech is called in
class TitanSpawner : public Component {
 public:
  static thread_local Ref<TitanSpawner> instance;

  float titanSpawnRecharge = 0;
  float myDamagePointsMuliplaer = 1;  // of a point of damage

  void Wake() override { instance = this; }
};
