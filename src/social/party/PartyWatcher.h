#pragma once

class PlayerBehavior;

/// Remembers that the local player has died in a room of parties, so that later deaths may settle the place of his own.
class PartyWatcher {
 public:
  static void Init();
  static void RemoveSettings() { _isWatching = false; }
  static bool CheckInstance() { return _isWatching; }
  /// Whether that is a member of the player's party.
  static bool CheckIsMyPlayer(const PlayerBehavior& player);

 private:
  static inline thread_local bool _isWatching = false;
};
