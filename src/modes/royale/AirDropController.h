#pragma once

#include "engine/core/Component.h"

/// Drops crates into a battle royale, where and when the master has planned it.
// STAND-IN: none falls
class AirDropController : public Component {
 public:
  static thread_local Ref<AirDropController> instance;

  /// Once the zone's stages are known.
  void GenerateAirDrops();

  void Wake() override { instance = this; }
};
