#pragma once

#include <vector>

#include "engine/core/content/Resources.h"
#include "foundation/TypeGame.h"
#include "progression/rewards/Reward.h"

enum class TDMResult : int;

/// What each mode pays at the end of a match: the resource "EndGameRewardConfig".
class RewardConfig : public Asset {
 public:
  struct RewardInfo {
    TypeGame typeGame{};
    float cashBaseReward = 0;
    float cashPlaceFactor = 0;  // for each place above the last
    float cashRewardForKill = 0;
    float cashRewardForDamage = 0;  // for each point
    std::vector<int> expRewardByPlace;
    int expBaseReward = 0;  // of a team
    float expFactorWin = 0, expFactorDraw = 0, expFactorLose = 0;

    // The game settings have the last word on these two.
    float GetCashBaseRewardFromJSON() const;
    float GetCashRewardForKillFromJSON() const;
  };

  std::vector<RewardInfo> rewards;

  /// One that pays nothing for a mode that is not listed.
  RewardInfo GetRewardInfo(TypeGame typeGame) const;
};

/// Turns the local player's result into rewards, for the caller to give. It remembers the parts for the end window.
class RewardGenerator {
 public:
  using RewardInfo = ::RewardConfig::RewardInfo;

  static const ::RewardConfig& RewardConfig();

  static Reward GetRewardCash(int amount) { return {RewardGroups::Cash, "", amount}; }
  static Reward GetRewardGold(int amount) { return {RewardGroups::Coins, "", amount}; }

  /// Place 1 is the best.
  Reward GetRewardCash(TypeGame typeGame, float countPlayer, float myPlace, float killPerRound, float damagePerRound);
  Reward GetRewardCash(const RewardInfo& info, float countPlayer, float myPlace, float killPerRound,
                       float damagePerRound);
  Reward GetRewardExp(TypeGame typeGame, int myPlace);
  Reward GetRewardExp(const RewardInfo& info, int myPlace);
  Reward GetRewardExpTDM(TypeGame typeGame, TDMResult result);
  Reward GetRewardExpTDM(const RewardInfo& info, TDMResult result);

  // --- The parts of the cash, each with what the player's buffs add ---
  static int GetRewarForKill(const RewardInfo& info, float killPerRound);
  static int GetRewardForDamage(const RewardInfo& info, float damagePerRound);
  static int GetRewardForPlace(const RewardInfo& info, float countPlayer, float myPlace);

  // --- As last computed ---
  int KillCash = 0, DamageCash = 0, PlaceCash = 0, ExpReward = 0;
};
