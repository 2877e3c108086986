/*
 * Tests that a sleep is told from the calendar time running far ahead of the running time.
 */
#include <gtest/gtest.h>

#include "client/SleepWatch.h"

TEST(SleepWatch, OnlyASleepIsNoticedAndOnlyOnce) {
  SleepWatch watch;
  EXPECT_FALSE(watch.HasSlept(1'700'000'000, 5)) << "the start";
  EXPECT_FALSE(watch.HasSlept(1'700'000'060, 65)) << "a long frame";
  // 90000 seconds on the calendar against one second of running.
  EXPECT_TRUE(watch.HasSlept(1'700'090'060, 66));
  EXPECT_FALSE(watch.HasSlept(1'700'090'061, 67));
  EXPECT_FALSE(watch.HasSlept(1'700'000'000, 68)) << "the clock was set back";
}
