#pragma once

#include "engine/core/Routine.h"

/// What every road into the game has to do: the one through the first scene, and those straight into a scene or room.
class GameStart {
 public:
  /// The product tables and the game settings, from the configuration server.
  static Routine LoadConfiguration();
  /// Due once configuration and content are there. ProductConfig::initialized says when the player can go on.
  static void Begin();
};
