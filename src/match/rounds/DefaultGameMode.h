#pragma once

#include "engine/core/Event.h"

class MatchSettings;

/// The rules of a match, and the base of those of all game modes: how a round begins and ends.
// STAND-IN: only the round's events and its index
class DefaultGameMode : public Object {
 public:
  static thread_local Event<> OnStartRound;  // the first one
  static thread_local Event<> OnRestartRound;
  static thread_local Event<> OnRoundEnd;

  virtual void StartRound() { OnStartRound(); }
  virtual void RestartRound();
  virtual void EndRound();
  /// All members of the room count alike.
  int GetIndexRound();
  /// None where the mode has no maps of its own.
  virtual Ref<MatchSettings> GetMatchSettings() const { return nullptr; }

 private:
  int _roundIndex = -1;  // not read yet
};
