#pragma once

#include "match/deathmatch/TeamGameMode.h"

/// The rules of both ways to play against zombies. Which one it is, the level says: one with a ZombieController is
/// about an infection.
class ZombieGameMode : public TDMGameMode {
 public:
  /// An infection first gathers its players.
  bool CanStartNow() const override;
  void RestartRound() override;
  /// Whoever holds out in an infection need not score.
  bool DoesDrawCount() const override;
  /// How many players are still missing.
  std::string GameModeTitle() const override;
  std::string EndGameModeTitle() const override;
  Ref<MatchSettings> GetMatchSettings() const override;
  /// In an infection, by how many play: so either side can win.
  float GetTimeForRespawn(Team team) const override;
};
