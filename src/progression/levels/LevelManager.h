#pragma once

/// The player's experience.
class LevelManager {
 public:
  /// From 1 on.
  static int CurrentLevel();
};
