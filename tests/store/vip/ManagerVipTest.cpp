#include "engine/core/Clock.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/bank/InAppShop.h"
#include "store/vip/ManagerVip.h"
#include "support/GameTest.h"
#include "support/ServerClock.h"

namespace {

constexpr int now = 1'700'000'000, day = 86'400;

GAME_TEST(ManagerVip, DaysAreAddedToTheEndOfTheAccountOrToThePresent) {
  ServerClock clock;
  clock.ComeBackAt(now);
  for (const auto& [end, days, newEnd] : {std::tuple(now + 100, 30, now + 100 + 30 * day), {now - 5, 1, now + day}}) {
    ZAVStorage::Set<int>("expirePlayerVipServer", end);
    EXPECT_TRUE(ManagerVip::AddDays(days));
    EXPECT_NEAR(ManagerVip::GetExpireVipServer(), newEnd, 1);
  }
}

GAME_TEST(ManagerVip, WhatWasPaidWithoutTheServersClockComesWithIt) {
  ServerClock clock;
  int arrivals = 0;
  InAppShop::eventBuyAccount.Add(JSONManager::Instance(), [&] { ++arrivals; });
  JSONManager::Instance().serverTimeUpdate.Add(JSONManager::Instance(), &ManagerVip::AddWaitingSeconds);
  EXPECT_FALSE(ManagerVip::AddDays(7));
  EXPECT_FALSE(ManagerVip::AddDays(1));
  EXPECT_FALSE(ManagerVip::HasVip());
  for (int i = 0; i < 2; ++i) clock.ComeBackAt(now);
  EXPECT_NEAR(ManagerVip::GetSeconds(), 8 * day, 1);
  EXPECT_EQ(arrivals, 1);
}

GAME_TEST(ManagerVip, GoesByTheDeviceWhileTheServersClockIsUnknown) {
  ServerClock clock;
  Clock::SetDeviceTime(5000);
  clock.ComeBackAt(now);
  ManagerVip::AddSeconds(100);
  clock.Lose();
  EXPECT_NEAR(ManagerVip::GetSeconds(), 100, 1);
  Clock::SetDeviceTime(5200);
  EXPECT_FALSE(ManagerVip::HasVip());
}

}  // namespace
