/*
 * Tests products owned for a limited time: static ones refreshed by hand, and scene timers that
 * run down with the frames and survive a pause.
 */
#include "catalogue/ownership/TimedProducts.h"
#include "foundation/storage/ZAVStorage.h"
#include "support/GameTest.h"

namespace {

GAME_TEST(TimedProducts, TheLobbyIsToldOnceTheTimeIsBelowZero) {
  TemporalProductManager::AddProduct("Tutorial_Rifle", 60, "Weapon_Rifle02");
  // The time goes from 60 to 30, 0 and -30, so zero itself is not yet told.
  for (const bool isTold : {false, false, true}) {
    TemporalProductManager::RefreshTime(30);
    EXPECT_EQ(ZAVStorage::Get<bool>("TemporalProductEndTimeNeedShowWindow"), isTold);
  }
  EXPECT_TRUE(TemporalProductManager::IsAvailable("Rifle"));
  TemporalProductManager::ClearProduct();
  EXPECT_FALSE(TemporalProductManager::IsAvailable("Rifle"));
}

GAME_TEST(TimedProducts, TimersWarnEndAndOnlyRunningOnesComeBack) {
  auto& manager = SceneObject::Create("timers").Add<TemporaryProductManager>();
  Steps(1, 0);
  std::string told;
  TemporaryProductManager::timeIsUp.Add(manager, [&](const TimingProduct& p) { told += " up " + p.idProd; });
  TemporaryProductManager::timeAlmostIsUp.Add(manager, [&](const TimingProduct& p) { told += " soon " + p.idProd; });
  manager.AddTimingProduct("long", 21600);
  // Adds to the running timer: 21602 less the 2 seconds stepped is the 21600 read back below.
  manager.AddTimingProduct("long", 2);
  manager.AddTimingProduct("short", 2);
  Steps(8, 0.25f);
  EXPECT_EQ(told, " soon short soon long up short");

  Frame::Pause();
  // Emptied after the pause, so what is found next can only come from storage.
  manager.listTimingProducts.clear();
  manager.LoadListProduct();
  ASSERT_EQ(manager.listTimingProducts.size(), 1);
  EXPECT_EQ(manager.listTimingProducts[0].TimerSec, 21600);
}

}  // namespace
