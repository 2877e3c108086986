#pragma once

#include "foundation/TypeGame.h"

/// A game type as the lobby offers it.
struct GameModeSettings {
  TypeGame gameType = TypeGame::none;
  int neededLevelToPlay = 0;

  /// What the server's game settings say, else neededLevelToPlay.
  int GetNeededLevelToPlayFromJSON() const;
};
