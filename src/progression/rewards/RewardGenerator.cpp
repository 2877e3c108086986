/*
 * Computes the cash and experience that a match result earns, from the figures of its mode. The
 * overloads that take a mode look up its RewardInfo and pass it to those that do the work. Cash is
 * the sum of three parts, each rounded and raised by the player's buffs on its own; experience
 * comes from a table of places or from the result of a team. Each computation overwrites the
 * stored parts, so they have to be read before the next one. Nothing is paid here.
 */
#include "progression/rewards/RewardGenerator.h"

#include <algorithm>
#include <cmath>

#include "backend/config/JSONGameSettingsStorage.h"
#include "buffs/PlayerBuffManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "match/rounds/MatchResultParams.h"

DESCRIBE_RECORD(RewardConfig::RewardInfo) {
  FIELD(typeGame);
  FIELD(cashBaseReward);
  FIELD(cashPlaceFactor);
  FIELD(cashRewardForKill);
  FIELD(cashRewardForDamage);
  FIELD(expRewardByPlace);
  FIELD(expBaseReward);
  FIELD(expFactorWin);
  FIELD(expFactorDraw);
  FIELD(expFactorLose);
}

DESCRIBE(RewardConfig, Asset) { FIELD(rewards).Required(); }

// Where the game settings know the mode, their value counts even if it is 0. The asset's own is
// used only when they have no entry.
float RewardConfig::RewardInfo::GetCashBaseRewardFromJSON() const {
  const GameModeParameters* remote = JSONGameSettingsStorage::GetGameModeParameters(typeGame);
  return remote ? remote->cashBaseReward : cashBaseReward;
}

float RewardConfig::RewardInfo::GetCashRewardForKillFromJSON() const {
  const GameModeParameters* remote = JSONGameSettingsStorage::GetGameModeParameters(typeGame);
  return remote ? remote->cashRewardForKill : cashRewardForKill;
}

RewardConfig::RewardInfo RewardConfig::GetRewardInfo(TypeGame typeGame) const {
  // If a mode is listed twice, the first entry counts. The result is a copy, because the fallback
  // has no place in the list to refer to.
  const auto found = std::ranges::find(rewards, typeGame, &RewardInfo::typeGame);
  if (found != rewards.end()) return *found;
  Log::Warning("\"EndGameRewardConfig\" says nothing about ", ToText(typeGame), ", so it pays nothing.");
  return {};
}

// Inside RewardGenerator the plain name means this method, so the type needs the leading colons.
const RewardConfig& RewardGenerator::RewardConfig() { return *Resources::Load<::RewardConfig>("EndGameRewardConfig"); }

// --- Cash ---

namespace {

int RoundedWithBonus(float cash) {
  // Rounded before the buff is asked, so the bonus is reckoned from whole cash and cut to a whole
  // number itself. A part of 99.6 becomes 100, and a buff of 25.7 on it makes 125. Without a
  // player or a buff manager the part stays as it is.
  const int part = Rounded(cash);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !me->buffManager) return part;
  const int bonus = Truncated(me->buffManager->GetBuff(BuffType::CashChange, static_cast<float>(part)));
  return Truncated(static_cast<double>(part) + bonus);
}

}  // namespace

int RewardGenerator::GetRewarForKill(const RewardInfo& info, float killPerRound) {
  return RoundedWithBonus(info.GetCashRewardForKillFromJSON() * killPerRound);
}

int RewardGenerator::GetRewardForDamage(const RewardInfo& info, float damagePerRound) {
  // The rate for damage comes straight from the asset; the game settings are not asked.
  return RoundedWithBonus(info.cashRewardForDamage * damagePerRound);
}

int RewardGenerator::GetRewardForPlace(const RewardInfo& info, float countPlayer, float myPlace) {
  // The exponent is 1 for the last place and the number of players for the first. With a base of
  // 10, a factor of 1.5 and 3 players, the last gets 15 and the first 33.75, rounded to 34 before
  // buffs.
  return RoundedWithBonus(info.GetCashBaseRewardFromJSON() * std::pow(info.cashPlaceFactor, countPlayer + 1 - myPlace));
}

Reward RewardGenerator::GetRewardCash(TypeGame typeGame, float countPlayer, float myPlace, float killPerRound,
                                      float damagePerRound) {
  return GetRewardCash(RewardConfig().GetRewardInfo(typeGame), countPlayer, myPlace, killPerRound, damagePerRound);
}

Reward RewardGenerator::GetRewardCash(const RewardInfo& info, float countPlayer, float myPlace, float killPerRound,
                                      float damagePerRound) {
  KillCash = GetRewarForKill(info, killPerRound);
  DamageCash = GetRewardForDamage(info, damagePerRound);
  PlaceCash = GetRewardForPlace(info, countPlayer, myPlace);
  // Added as double to keep the sum from overflowing an int. A negative total pays 0, while the
  // stored parts keep their signs.
  return GetRewardCash(std::max(0, Truncated(static_cast<double>(KillCash) + DamageCash + PlaceCash)));
}

// --- Experience ---

Reward RewardGenerator::GetRewardExp(TypeGame typeGame, int myPlace) {
  return GetRewardExp(RewardConfig().GetRewardInfo(typeGame), myPlace);
}

Reward RewardGenerator::GetRewardExp(const RewardInfo& info, int myPlace) {
  // Places count from 1 and the table from 0. With {50, 30}, place 2 earns 30, and places 0 and 3
  // earn nothing.
  ExpReward = myPlace >= 1 && myPlace <= std::ssize(info.expRewardByPlace) ? info.expRewardByPlace[myPlace - 1] : 0;
  return {RewardGroups::Expiriance, "", ExpReward};
}

Reward RewardGenerator::GetRewardExpTDM(TypeGame typeGame, TDMResult result) {
  return GetRewardExpTDM(RewardConfig().GetRewardInfo(typeGame), result);
}

Reward RewardGenerator::GetRewardExpTDM(const RewardInfo& info, TDMResult result) {
  // A result other than these three leaves the base as it is.
  const float factor = result == TDMResult::Winner  ? info.expFactorWin
                       : result == TDMResult::Loser ? info.expFactorLose
                       : result == TDMResult::Draw  ? info.expFactorDraw
                                                    : 1;
  ExpReward = Rounded(static_cast<float>(info.expBaseReward) * factor);
  return {RewardGroups::Expiriance, "", ExpReward};
}
