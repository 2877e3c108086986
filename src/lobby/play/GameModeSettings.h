#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "foundation/TypeGame.h"

class Texture;

/// A game type as the lobby offers it.
struct GameModeSettings {
  TypeGame gameType = TypeGame::none;  // `none` is announced as coming soon
  int neededLevelToPlay = 0;
  Ref<Texture> gameIcon{};
  std::string localizeKey{};
  std::string localizeModeDescription{};
  bool dontShowNewGameLabel = false;

  /// What the server's game settings say, else neededLevelToPlay.
  int GetNeededLevelToPlayFromJSON() const;
};
