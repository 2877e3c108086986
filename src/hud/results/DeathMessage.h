#pragma once

#include "engine/core/Component.h"

/// Tells a dead player who killed him.
// STAND-IN: nothing is shown
class DeathMessage : public Component {
 public:
  void Hide() {}
};
