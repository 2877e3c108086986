#pragma once

#include "engine/core/Component.h"

/// The rules of a zombie match.
// STAND-IN: nothing is played, and its base GameModeControllerBase is lacking
class ZombieManager : public Component {
 public:
  static thread_local Ref<ZombieManager> instance;

  /// What poison does to the local player besides hurting.
  void UseBuffZombiePoisoning([[maybe_unused]] float time) {}

  void Wake() override { instance = this; }
};
