#pragma once

#include "engine/core/Component.h"

/// Freezes the particles of its object for good, soon after they have begun.
// STAND-IN: no level has such an effect yet
class PauseParticle : public Component {
 public:
  float pauseAfterTime = 2;  // on weaker devices after one frame

  void Pause();

  void Start() override;
};
