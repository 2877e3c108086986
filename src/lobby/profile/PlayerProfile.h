#pragma once

#include <string>

#include "engine/core/Event.h"

/// What the player is called.
// STAND-IN: only the name
class PlayerProfile {
 public:
  static thread_local Event<> onPlayerNameChenged;

  static std::string PlayerName();
  /// Masks bad words and trims. Nothing changes for an empty or equal name.
  static void SetPlayerName(const std::string& name);
};
