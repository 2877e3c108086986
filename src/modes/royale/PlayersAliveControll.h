#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Label;
class PlayerBehavior;

/// Counts who is left of a battle royale, and ends the round for the last. Only those count who were there at its
/// start.
class PlayersAliveControll : public Component {
 public:
  static thread_local Ref<PlayersAliveControll> instance;

  Ref<Label> countOfPlayers;

  int startedCountForLabel = 0;  // players at the start; in a room of parties, those
  int placeOfMySide = 0;         // how many were left when its last one died, with it

  /// The match has started.
  void SetNumberOfPlayersStarted();
  /// Now: players, or in a room of parties those.
  int CountPlayerOrTeam() const;
  int GetCountPlayersAlive() const;
  int GetCountTeamAlive() const;
  /// The local player, or one of his party.
  bool IsMySideAlive() const;
  /// Where nobody is left: those have won whose death the master has heard last.
  bool HasMySideFallenLast() const;

  void Wake() override;
  void Start() override;
  void Update() override;

 private:
  Routine WatchPlayersAlive();
  bool IsDecided() const;
  void TellEnd() const;
  void Enrol();
  void LetPartyFightItself();
  int NumberOf(const PlayerBehavior& player) const;
  int PartyOf(const PlayerBehavior& player) const;
  bool IsMate(const PlayerBehavior& player) const;
  bool IsOfMySide(const PlayerBehavior& player) const;
  std::vector<Ref<PlayerBehavior>> PlayersAlive() const;

  std::map<std::string, int>
      _participants;             // the parties' numbers, by the backend's ids; before the start everybody is one
  std::set<std::string> _mates;  // those of the start, by their user ids
  int _lastFallen = 0;           // his number in the room
  RoutineHandle _watchPlayersAlive;
};
