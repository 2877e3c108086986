#pragma once

/// The player's level.
class LevelManager {
 public:
  /// From 1 up.
  static int CurrentLevel();
};
