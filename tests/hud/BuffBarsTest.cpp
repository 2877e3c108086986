/*
 * Checks how the row of buffs shows several regenerations in one bar, and a boost for the whole
 * round by its name.
 */
#include "engine/widgets/Label.h"
#include "foundation/runtime/CooldownManager.h"
#include "hud/status/BuffManagerUi.h"
#include "support/GameTest.h"
#include "support/TestHud.h"

GAME_TEST(BuffBars, TheRegenerationBarFollowsTheLongestAndGoesWithTheLast) {
  OpenHud();
  BuffManagerUi& row = *BuffManagerUi::instance;
  const auto secondsShownWith = [&](const char* id, float seconds) {
    // The timer is started before the row hears of the effect with the same id.
    CooldownManager::instance->AddTimer(id, seconds);
    row.AddRegeneration(id, seconds);
    Steps(2);
    return row._boostBar->_timer->text;
  };
  EXPECT_EQ(secondsShownWith("first", 10), "10");
  EXPECT_EQ(secondsShownWith("short", 5), "10");
  EXPECT_EQ(secondsShownWith("long", 20), "20");
  // After 15 seconds the effects of 10 and 5 seconds are over, but that of 20 still holds the bar.
  // Another 6 seconds end it too.
  Steps(150, 0.1f);
  EXPECT_TRUE(row._boostBar->object.IsActiveSelf());
  Steps(60, 0.1f);
  EXPECT_FALSE(row._boostBar->object.IsActiveSelf());
}

GAME_TEST(BuffBars, WhatLastsTheRoundHasItsNameOnIt) {
  OpenHud();
  BuffManagerUi& row = *BuffManagerUi::instance;
  row.AddBoost("Rookie", 9999, "shield", false, false);
  EXPECT_EQ(TextsBelow(*row._holderAccelerations), std::vector<std::string>{"Beginner's luck"});
}
