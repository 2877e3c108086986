#pragma once

#include "engine/core/Component.h"

class Label;

/// Counts who is left of a battle royale, and ends the round for the last.
// STAND-IN: nobody is counted, and no round ends
class PlayersAliveControll : public Component {
 public:
  static thread_local Ref<PlayersAliveControll> instance;

  Ref<Label> countOfPlayers;

  int numberOfPlayersAlive = 0;  // as last counted
  int startedCountForLabel = 0;  // players at the start; in a room of parties, those

  /// The match has started.
  void SetNumberOfPlayersStarted();
  /// Now: players, or in a room of parties those.
  int CountPlayerOrTeam() const;
  int GetCountPlayersAlive() const;

  void Wake() override { instance = this; }
};
