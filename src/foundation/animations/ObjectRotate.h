#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// Spins its object without end.
class ObjectRotate : public Component {
 public:
  float time = 0;  // of one turn
  Vector3 direction{0, 1, 0};

  void Start() override;
};
