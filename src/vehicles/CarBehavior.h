#pragma once

#include "vehicles/EntityBehavior.h"

/// A vehicle on wheels.
class CarBehavior : public EntityBehavior {
 public:
  /// Of all its materials.
  void SetRenderQueue(int queue);
};
