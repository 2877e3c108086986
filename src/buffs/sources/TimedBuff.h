#pragma once

#include <string>
#include <vector>

#include "buffs/kinds/BuffApplyer.h"

/// A reward that the player has in so many rounds, whatever matches and runs of the game lie between them.
class TimedBuff : public Asset {
 public:
  std::string iconName;
  int roundsCount = 0;
  std::vector<BuffParameters> listBuffs;

  bool isActive() const;
  int roundsInUse() const;
  /// Counts its rounds from 0.
  void SetActive(bool active);
  /// For this round.
  void ApplyBuff();
  void OnEndRound();
  /// In the first round without it.
  void TellItsEnd();

 private:
  void SetRoundsInUse(int rounds);
  void Tell(const char* what) const;

  BuffList _buffs;
};

/// Gives the assets below "TimedBuffs/" at the beginning of each round, and counts at its end.
class TimedBuffManager {
 public:
  static void Init();
  static const std::vector<Ref<TimedBuff>>& allTimedBuffs();
  static std::vector<Ref<TimedBuff>> activeTimedBuffs();
  static void SetActiveTimedBuff(std::string_view buffName, bool active);

 private:
  static void OnRoundStart();
  static void OnRoundEnd();

  static thread_local std::vector<Ref<TimedBuff>> _allTimedBuff;
};
