#pragma once

#include "engine/core/Event.h"

/// After a grenade the next one has to wait.
// STAND-IN: only its event; nothing waits
class DeathMatchGrenadeCooldown {
 public:
  static thread_local Event<bool> OnUseCooldownGrenade;  // true when the wait begins
};
