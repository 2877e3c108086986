#pragma once

#include <string>

#include "engine/core/Component.h"

/// A seat of a vehicle.
// STAND-IN: only the trigger; nobody sits down
class SitPoint : public Component {
 public:
  std::string animState;  // the trigger that has a character sit here
};
