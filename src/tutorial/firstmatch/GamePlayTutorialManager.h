#pragma once

/// Leads a new player through his first match.
class GamePlayTutorialManager {
 public:
  static thread_local bool isActive;

  /// Kept from run to run.
  static bool isComplete();
  static void SetIsComplete(bool value);
};
