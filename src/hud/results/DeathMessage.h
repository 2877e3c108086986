#pragma once

#include "engine/core/Component.h"

/// Is told of the local player's death, and shows nothing in this release: `DeathWindowManager` does.
class DeathMessage : public Component {
 public:
  void Show() {}
  void Hide() {}
  void ChangeDurationBackground([[maybe_unused]] float duration) {}
};
