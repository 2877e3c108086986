#pragma once

/// The player's experience.
// STAND-IN: only reads the stored level; no experience is earned
class LevelManager {
 public:
  /// From 1 on.
  static int CurrentLevel();
};
