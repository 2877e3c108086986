/*
 * Decides whether a mode's daily bonus is due, and hands it out once. The last award of each mode
 * is stored as a timestamp, and its day number is compared with today's. TakeBonus ties the steps
 * together: it checks, stores the stamp, and checks again before it returns a reward.
 */
#include "progression/rewards/BonusAwardManager.h"

#include <algorithm>

#include "backend/config/JSONManager.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "foundation/storage/ZAVStorage.h"
#include "missions/weekly/WeeklyQuestController.h"

DESCRIBE(BonusAwardManager, Component) { FIELD(BonusAwardConfig); }

thread_local Ref<BonusAwardManager> BonusAwardManager::instance;

namespace {

std::string KeyOfLastAward(TypeGame typeGame) { return Join(BonusAwardManager::SFN_LAST_TIME_BONUS_AWARD, typeGame); }

}  // namespace

bool BonusAwardManager::IsSetBonus(TypeGame typeGame) const {
  if (std::ranges::count(BonusAwardConfig, typeGame) == 0) return false;
  const int last = ZAVStorage::Get<int>(KeyOfLastAward(typeGame));
  const bool isDayKnown = JSONManager::Instance().GetServerTime() != 0;
  // A mode with no stored award is due even without server time. Otherwise a stamp from day 100
  // blocks day 100 and frees day 101, and while the day is unknown it blocks too.
  return last == 0 || (isDayKnown && UnixTime(last).GetNumDay() != WeeklyQuestController::CurrentTime().GetNumDay());
}

void BonusAwardManager::SendBonusAwarded(TypeGame typeGame) const {
  if (JSONManager::Instance().GetServerTime() == 0 || !IsSetBonus(typeGame)) return;
  ZAVStorage::Set<int>(KeyOfLastAward(typeGame), WeeklyQuestController::CurrentTime().Timestamp(), true);
}

std::optional<Reward> BonusAwardManager::TakeBonus(TypeGame typeGame, const Reward& cash) {
  if (!instance || cash.rewardAmount <= 0 || !instance->IsSetBonus(typeGame)) return std::nullopt;
  instance->SendBonusAwarded(typeGame);
  // Without a clock nothing was stored, and it would be paid again.
  if (instance->IsSetBonus(typeGame)) return std::nullopt;
  Reward again = cash;
  again.reason = "Hud/ForFirstMatch";
  return again;
}
