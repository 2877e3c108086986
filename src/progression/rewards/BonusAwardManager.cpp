#include "progression/rewards/BonusAwardManager.h"

#include <algorithm>
#include <chrono>

#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE(BonusAwardManager, Component) { FIELD(BonusAwardConfig); }

thread_local Ref<BonusAwardManager> BonusAwardManager::instance;

namespace {

std::string KeyOfLastAward(TypeGame typeGame) { return Join(BonusAwardManager::SFN_LAST_TIME_BONUS_AWARD, typeGame); }

/// Where the player lives.
unsigned DayOfMonth(int64_t unixTime) {
  using namespace std::chrono;
  const seconds local{unixTime + Clock::LocalDeviceTime() - Clock::DeviceTime()};
  return static_cast<unsigned>(year_month_day{floor<days>(sys_seconds{local})}.day());
}

}  // namespace

bool BonusAwardManager::IsSetBonus(TypeGame typeGame) const {
  if (std::ranges::count(BonusAwardConfig, typeGame) == 0) return false;
  const int last = ZAVStorage::Get<int>(KeyOfLastAward(typeGame)), now = JSONManager::Instance().GetServerTime();
  return last == 0 || (now != 0 && DayOfMonth(last) != DayOfMonth(now));
}

void BonusAwardManager::SendBonusAwarded(TypeGame typeGame) const {
  const int now = JSONManager::Instance().GetServerTime();
  if (now != 0 && IsSetBonus(typeGame)) ZAVStorage::Set<int>(KeyOfLastAward(typeGame), now, true);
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
