#pragma once

#include "engine/core/Component.h"

/// Asks the BackgroundSoundManager for the mix of the moment: the world is quieter in a pause and from under water.
class WorldMix : public Component {
 public:
  void Update() override;
};
