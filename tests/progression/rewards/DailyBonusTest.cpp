#include "engine/core/Clock.h"
#include "progression/rewards/BonusAwardManager.h"
#include "progression/rewards/FirstWinConfig.h"
#include "support/ServerClock.h"

namespace {

constexpr int day = secondsOfDay, noon = 1'700'000'000 / day * day + day / 2;

}  // namespace

GAME_TEST(DailyBonus, TheFirstWinPaysOnceADayAndNeverWithoutAClock) {
  ServerClock server;
  Resources::Create<FirstWinConfig>("FirstWinConfig").firsWinConfig = {{TypeGame::TDM, MoneyType::Gold, 7}};
  EXPECT_FALSE(FirstWinConfig::TakeBonus(TypeGame::TDM));

  server.ComeBackAt(noon);
  EXPECT_FALSE(FirstWinConfig::TakeBonus(TypeGame::race)) << "which has none";
  EXPECT_EQ(FirstWinConfig::TakeBonus(TypeGame::TDM), (Reward{RewardGroups::Coins, "", 7, "Hud/ForFirstWin"}));
  EXPECT_FALSE(FirstWinConfig::TakeBonus(TypeGame::TDM));
  Frame::Pause();
  Frame::Resume();
  FirstWinConfig::SetWinInCurrentDay(TypeGame::TDM);
  EXPECT_FALSE(FirstWinConfig::TakeBonus(TypeGame::TDM));
  server.ComeBackAt(noon + 60);
  EXPECT_FALSE(FirstWinConfig::TakeBonus(TypeGame::TDM));
  server.ComeBackAt(noon + day);
  EXPECT_TRUE(FirstWinConfig::TakeBonus(TypeGame::TDM));
}

GAME_TEST(DailyBonus, AModePaysItsBonusOnceADay) {
  ServerClock server;
  Clock::SetDeviceTime(noon, 0);
  BonusAwardManager& bonus = SceneObject::Create("bonus").Add<BonusAwardManager>();
  bonus.BonusAwardConfig = {TypeGame::tanks};
  const Reward cash{RewardGroups::Cash, "", 120};
  const auto take = [&](TypeGame mode) { return BonusAwardManager::TakeBonus(mode, cash); };
  EXPECT_FALSE(take(TypeGame::tanks)) << "nobody could tell that it was paid";
  server.ComeBackAt(noon);
  EXPECT_FALSE(take(TypeGame::race)) << "which has none";
  EXPECT_FALSE(BonusAwardManager::TakeBonus(TypeGame::tanks, {RewardGroups::Cash, "", 0}));
  EXPECT_EQ(take(TypeGame::tanks), (Reward{RewardGroups::Cash, "", 120, "Hud/ForFirstMatch"}));
  EXPECT_FALSE(take(TypeGame::tanks));
  server.ComeBackAt(noon + 60);
  Clock::SetDeviceTime(noon + 60, day / 2 - 30);
  EXPECT_FALSE(take(TypeGame::tanks)) << "where it has just been midnight";
  server.ComeBackAt(noon + day);
  EXPECT_TRUE(take(TypeGame::tanks));
}
