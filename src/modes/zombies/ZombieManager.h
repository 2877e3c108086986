#pragma once

#include "engine/core/Component.h"

/// The rules of a zombie match.
class ZombieManager : public Component {
 public:
  static thread_local Ref<ZombieManager> instance;

  /// What poison does to the local player besides hurting.
  void UseBuffZombiePoisoning(float /*time*/) {}

  void Wake() override { instance = this; }
};
