#pragma once

/// Leads a new player through his first match.
class GamePlayTutorialManager {
 public:
  static thread_local bool isActive;
};
