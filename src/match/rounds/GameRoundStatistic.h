#pragma once

#include <algorithm>

/// What the one who plays here has done in this round; his rewards count by it.
struct GameRoundStatistic {
  float DamagePerRound = 0;
  bool WasHit = false;  // by another player
  int KillPerRound = 0;
  int SavedKills = 0;     // of them, in his profile
  int FeatsPerRound = 0;  // what the mode is about: something brought home, a gate broken
  int BallPushes = 0;     // of the ball game, a moment apart
  int DeathsPerRound = 0;
  int HeadshotKills = 0;
  int CashOfMobs = 0, ExperienceOfMobs = 0;  // the computer's people pay as they fall

  /// Feats pay like kills. The master tells of them, and no round has more.
  float PaidKills() const { return static_cast<float>(KillPerRound + std::min(FeatsPerRound, 5)); }

  static GameRoundStatistic& Instance() {
    static thread_local GameRoundStatistic instance;
    return instance;
  }
  static void Reset() { Instance() = {}; }
};
