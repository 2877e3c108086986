#pragma once

#include <string>

#include "engine/core/Component.h"

/// A seat of a vehicle.
class SitPoint : public Component {
 public:
  std::string animState;  // the trigger that has a character sit here
};
