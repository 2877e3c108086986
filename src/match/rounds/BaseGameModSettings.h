#pragma once

#include "engine/core/content/Resources.h"

/// How many play a mode, and how long.
class BaseGameModSettings : public Asset {
 public:
  int minPlayerToStart = 0;
  int maxPlayers = 0;
  float roundTime = 0;
};
