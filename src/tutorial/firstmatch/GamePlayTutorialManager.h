#pragma once

/// Leads a new player through his first match.
// STAND-IN: only its two flags; there is no tutorial
class GamePlayTutorialManager {
 public:
  static thread_local bool isActive;

  /// Kept from run to run.
  static bool isComplete();
  static void SetIsComplete(bool value);
};
