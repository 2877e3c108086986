#pragma once

#include "engine/core/content/Resources.h"

/// How many play a mode, and how long.
class BaseGameModSettings : public Asset {
 public:
  int minPlayerToStart = 3;
  int maxPlayers = 7;
  float roundTime = 360;  // seconds
};
