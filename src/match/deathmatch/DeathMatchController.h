#pragma once

#include "match/rounds/GameModeControllerBase.h"

class PlayerBehavior;

/// The match of each against all.
class DeathMatchController : public GameModeControllerBase {
 public:
  static thread_local Ref<DeathMatchController> instance;

  void StartGame();
  /// The player here joins the next round.
  void Restart();
  /// In the game of the one who was killed: the killer scores.
  void KillPlayer(PlayerBehavior& killed, const Ref<PlayerBehavior>& killer);
  /// In the killer's game: a step towards his achievements.
  void OnKillPlayer() { ++_achievementKills; }
  void EndGame(const Verdict& verdict) override;
  Participant GetParticipant() const override;

  void Wake() override;
  void OnEnable() override;

 private:
  void ReportAchievements();

  int _achievementKills = 0;  // of this round
};
