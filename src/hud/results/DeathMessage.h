#pragma once

#include "engine/core/Component.h"

/// Tells a dead player who killed him.
class DeathMessage : public Component {
 public:
  void Hide() {}
};
