#pragma once

class PlayerBehavior;

/// Says that the local player has died in a room of parties, so that later deaths may settle the place of his own.
// STAND-IN: nobody watches
class PartyWatcher {
 public:
  static void Init();
  static void RemoveSettings();
  static bool CheckInstance();
  /// Whether that is a member of the player's party.
  static bool CheckIsMyPlayer(const PlayerBehavior& player);
};
