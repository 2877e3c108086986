/*
 * Checks how a run of kills is paid. Kills are announced through PlayerBehavior::OnNewKill, the
 * manager passes them to its chain, and the chain pays streaks into roundScore, the only thing
 * most tests look at. The cases cover a chain that begins again, a delay that holds payment back,
 * cooling times and conditions on the kill.
 */
#include "engine/core/Clock.h"
#include "hud/scores/KillStreak.h"
#include "progression/rewards/Reward.h"
#include "support/TestMatch.h"

namespace {

/// A chain with streaks at 2, 3 and 5 kills, each worth as many points.
struct StreakGame {
  StreakGame() {
    OpenMatch();
    me = JoinMatch();
    manager = SceneObject::Create("streaks").Add<KillStreaksManager>();
    chain = manager->object.Add<KillStreakChain>();
    chain->allowedGameTypes = TypeGame::deathmath;
    manager->killStreakChains = {chain};
    for (const int kills : {2, 3, 5}) {
      KillStreak& streak = manager->object.Add<KillStreak>();
      streak.id = ToText(kills);
      streak.needeKills = streak.score = kills;
      chain->killStreaks.push_back(streak);
    }
  }
  /// Answers what they have paid.
  int Kill(int times = 1, const KillInfo& info = {}) {
    // Answers the difference, so that points from earlier kills do not matter.
    const int before = manager->roundScore;
    for (; times > 0; --times) PlayerBehavior::OnNewKill(info, me->viewId(), "victim");
    return manager->roundScore - before;
  }

  Ref<PlayerBehavior> me;
  Ref<KillStreaksManager> manager;
  Ref<KillStreakChain> chain;
};

GAME_TEST(KillStreaks, AChainPaysEachInTurnAndBeginsAgain) {
  StreakGame game;
  // The fifth kill ends the chain, so the sixth counts as a first one and the seventh pays 2
  // again.
  for (const int paid : {0, 2, 3, 0, 5, 0, 2}) EXPECT_EQ(game.Kill(), paid);
  game.chain->looped = true;
  // Two kills are counted at this point. Without the reset on respawn the next would be the third
  // and pay 3.
  PlayerBehavior::OnRespawnMyPlayer();
  EXPECT_EQ(game.Kill(), 0);
}

GAME_TEST(KillStreaks, WithADelayOnlyTheLastIsPaid) {
  StreakGame game;
  game.chain->delay = 2;
  EXPECT_EQ(game.Kill(3), 0);
  // 21 steps of 0.1 make 2.1 seconds, just over the delay. Paid at once, three kills would have
  // brought 2 and 3, but only the 3 is given, and then the count begins anew.
  Steps(21, 0.1f);
  EXPECT_EQ(game.manager->roundScore, 3);
  EXPECT_EQ(game.chain->currentKills(), 0);
}

GAME_TEST(KillStreaks, OneThatCoolsDownIsPassedOver) {
  StreakGame game;
  Clock::SetDeviceTime(1000);
  game.chain->killStreaks[0]->coolDownSeconds = 3600;
  // All three streaks pay: 2 + 3 + 5 = 10. With the first one cooling it is 8. Exactly 3600
  // seconds after payment it still cools, and one second later it pays.
  EXPECT_EQ(game.Kill(5), 10);
  Clock::SetDeviceTime(4600);
  EXPECT_EQ(game.Kill(5), 8);
  Clock::SetDeviceTime(4601);
  EXPECT_EQ(game.Kill(5), 10);
  // The last payment was at 4601, and now the clock is set back to 1000. The streak pays again at
  // 4601, which is possible only if its cooling was made to start anew at 1000.
  for (const auto& [time, score] : {std::pair(1000, 8), {4601, 10}}) {
    Clock::SetDeviceTime(time);
    EXPECT_EQ(game.Kill(5), score) << "the clock was ahead";
  }
}

GAME_TEST(KillStreaks, OnlyKillsThatMeetTheConditionsCount) {
  StreakGame game;
  KillInfo kill;
  kill.playerID = 77;
  const auto counts = [&] { return game.chain->Check(kill, game.me->viewId()); };
  EXPECT_FALSE(game.chain->Check(kill, 5)) << "another's";
  game.chain->neededHeadshot = true;
  EXPECT_FALSE(counts());
  kill.headshot = true;
  EXPECT_TRUE(counts());
  game.chain->revengeMy = true;
  game.me->lastKillerID = 77;
  // A check that succeeds uses up the revenge, so asking the same question twice gives two
  // answers.
  EXPECT_TRUE(counts());
  EXPECT_FALSE(counts()) << "avenged already";
}

}  // namespace
