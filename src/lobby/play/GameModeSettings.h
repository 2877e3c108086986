#pragma once

#include "foundation/TypeGame.h"

/// A game type as the lobby offers it.
// STAND-IN: only the level that is needed
struct GameModeSettings {
  TypeGame gameType = TypeGame::none;
  int neededLevelToPlay = 0;

  /// What the server's game settings say, else neededLevelToPlay.
  int GetNeededLevelToPlayFromJSON() const;
};
