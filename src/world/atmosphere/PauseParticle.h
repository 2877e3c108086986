#pragma once

#include "engine/core/Component.h"

/// Freezes the particles of its object for good, soon after they have begun.
class PauseParticle : public Component {
 public:
  float pauseAfterTime = 2;  // on weaker devices after one frame

  void Pause();

  void Start() override;
};
