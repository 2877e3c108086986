#pragma once

/// What the one who plays here has done in this round; his rewards count by it.
struct GameRoundStatistic {
  float DamagePerRound = 0;
  int KillPerRound = 0;
  int DeathsPerRound = 0;
  int HeadshotKills = 0;
  int CashOfMobs = 0, ExperienceOfMobs = 0;  // the computer's people pay as they fall

  static GameRoundStatistic& Instance() {
    static thread_local GameRoundStatistic instance;
    return instance;
  }
  static void Reset() { Instance() = {}; }
};
