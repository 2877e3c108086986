#pragma once

#include "engine/core/Component.h"

/// Turns its object about the upright axis, so that the camera always sees the same side of it.
class LookatOnCamera : public Component {
 public:
  void Start() override;
  void Update() override;

 private:
  float _startEulerAngelY = 0;  // 0 shows its front
};
