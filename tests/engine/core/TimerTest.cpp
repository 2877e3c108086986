/*
 * Checks when timers tick, on which thread and by whose clock. The callbacks append letters or
 * thread ids, so both the order and the number of ticks can be compared. Time passes through the
 * steps that a test makes, not by waiting.
 */
#include <thread>

#include "engine/core/Clock.h"
#include "engine/core/Mailbox.h"
#include "engine/core/Timer.h"
#include "support/GameTest.h"

GAME_TEST(Timer, TicksOnceOrAgainAndAgainInTheOrderOfTheirTimes) {
  std::string heard;
  Timer once, repeating, hasty;
  once.Start(0.21, false, [&] { heard += 'o'; });
  repeating.Start(0.11, true, [&] { heard += 'r'; });
  Steps(4, 0.1f);
  // The steps end at 0.1, 0.2, 0.3 and 0.4. In the third, both 0.21 and 0.22 are due, and the
  // earlier goes first: r at 0.11, o at 0.21, r at 0.22 and 0.33.
  EXPECT_EQ(heard, "rorr");

  repeating.Stop();
  // An interval of zero ticks once per frame instead of looping without end.
  hasty.Start(0, true, [&] { heard += 'h'; });
  Steps(3, 0.1f);
  EXPECT_EQ(heard, "rorrhhh");
}

GAME_TEST(Timer, ATickThatIsOnItsWayIsLostWithItsTimer) {
  std::string heard;
  Timer stopped, replaced;
  std::optional<Timer> destroyed(std::in_place);
  for (Timer* timer : {&stopped, &replaced, &*destroyed}) timer->Start(0.001, true, [&] { heard += "old"; });
  Mailbox::Mine()->Post([&] {  // runs when the three are posted behind it
    stopped.Stop();
    destroyed.reset();
    // The new callback stops its own timer, so it is heard once although it repeats.
    replaced.Start(0.001, true, [&] {
      replaced.Stop();
      heard += "new";
    });
  });
  Steps(5);
  EXPECT_EQ(heard, "new");
}

TEST(Timer, TicksOnTheThreadAndByTheClockOfItsOwnGame) {
  struct Game {
    Client client;
    std::thread::id thread;
    std::vector<std::thread::id> ticks;
  } games[2];
  for (Game& game : games)
    game.client.Run([&] {
      thread_local Timer timer;  // outlives the timers' thread
      game.thread = std::this_thread::get_id();
      timer.Start(0.3, true, [&] { game.ticks.push_back(std::this_thread::get_id()); });
    });
  auto& [running, paused] = games;

  paused.client.Run([] { Clock::SetTimeScale(0); });
  for (Game& game : games) game.client.Step(0.1f, 10);
  // One second holds the ticks at 0.3, 0.6 and 0.9.
  EXPECT_EQ(running.ticks, std::vector(3, running.thread));
  EXPECT_TRUE(paused.ticks.empty());

  running.client.Kill();
  paused.client.Run([] { Clock::SetTimeScale(1); });
  paused.client.Step(0.1f, 7);
  // The second spent at time scale 0 does not count, so 0.7 s gives ticks at 0.3 and 0.6.
  EXPECT_EQ(paused.ticks, std::vector(2, paused.thread));
  EXPECT_EQ(running.ticks.size(), 3u);
}
