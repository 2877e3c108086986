#pragma once

#include "engine/core/content/Resources.h"

/// How many play a mode, and how long.
// STAND-IN: only the numbers of players and the round's time
class BaseGameModSettings : public Asset {
 public:
  int minPlayerToStart = 0;
  int maxPlayers = 0;
  float roundTime = 0;
};
