#pragma once

#include <string>
#include <vector>

#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "foundation/TypeGame.h"

struct KillInfo;
struct Reward;

/// Non pays without a card; a medal also shows the way to it.
NAMED_ENUM(KillStreakType, Non = 0, KillStreak = 1, Medal = 2);
NAMED_ENUM(PlayerType, Non = 0, Human = 1, Zombie = 2);

/// A feat of the one who plays here, and what it pays.
class KillStreak : public Component {
 public:
  /// Any one was paid, or was part of a greater one that was.
  static thread_local Event<const KillStreak&> onAchieved;

  std::string id;  // names its texts and its icon
  int needeKills = 0;
  int score = 0;  // for the round
  int coolDownSeconds = 0;
  KillStreakType killStreakType = KillStreakType::Non;
  std::vector<Reward> rewardList;
  bool saveAchieved = false;  // from match to match, as its chain says

  KillStreak();
  ~KillStreak() override;

  bool achieved() const;
  /// Achieving it begins its cooldown.
  void SetAchieved(bool isAchieved);
  /// By the device's clock.
  bool onCoolDown() const;
  void SetOnCoolDown(bool isOn);
  void Reset() { SetAchieved(false); }

  void GiveReward();
  void ShowProgress(int currentCount, int neededCount);

 private:
  bool _achieved = false;
};

/// Counts the kills that meet its conditions, and pays its streaks one after the other.
class KillStreakChain : public Component {
 public:
  std::string name;
  std::vector<Ref<KillStreak>> killStreaks;  // by their kills
  bool looped = false;                       // begins anew with each life and each round
  bool saveCount = false;                    // from match to match
  float delay = 0;                           // above 0: after so many seconds the last one achieved is paid, alone

  // --- Which kills count ---
  TypeGame allowedGameTypes{};
  PlayerType myPlayerType = PlayerType::Non;
  bool myKill = true;  // else those of all others
  bool neededHeadshot = false;
  bool revengeMy = false;        // of whoever killed the player last
  bool revengeTeammate = false;  // of one who has just killed another
  WeaponTypeSpecific weaponTypeSpecific = WeaponTypeSpecific::Non;
  std::vector<std::string> specificWeaponIDs;
  float minDamagePercent = -1, maxDamagePercent = -1;  // of the victim's health, that the player took

  int currentKills() const;
  void SetCurrentKills(int kills);
  /// All its streaks are.
  bool onCoolDown() const;

  void Init();
  /// Says whether the kill counts. The killer is the number of a view.
  bool Check(const KillInfo& killInfo, int killerID);
  void CheckAfterDelay();
  void Reset();
  /// With the cooldowns.
  void HardReset();

 private:
  bool Qualifies(const KillInfo& killInfo, int killerID) const;
  bool TakesRevenge(const KillInfo& killInfo);
  void Count();

  int _currentKills = 0;
  bool _isPayoutPending = false;
};

/// The kill streaks of a match, and the score that they have brought in this round.
class KillStreaksManager : public Component {
 public:
  static thread_local Ref<KillStreaksManager> instance;

  std::vector<Ref<KillStreakChain>> killStreakChains;
  std::vector<Ref<KillStreak>> unitaryKillStreaks;  // others report these by id
  int roundScore = 0;

  void OnNewKill(const KillInfo& killInfo, int killerID, const std::string& killedPlayerId);
  void GiveUnitaryKillStreak(const std::string& killStreakID);
  /// Pays it if the value is enough, and says so.
  bool ChekUnitaryKillStreak(const std::string& killStreakID, float value);

  void ResetLoodedKillStreakChains();
  void ResetAllKillStreakChains();
  void ResetRoundScore();
  void HardReset();

  void Wake() override;
};
