/*
 * Checks how routines start, wait, fail and stop, how they depend on the object that runs them,
 * and how delayed calls and the clock keep time. Worker offers small routines for these cases;
 * each runs up to its first wait inside StartRoutine and goes on during Steps. They note their
 * progress in done, or in survivor where the worker may be gone before the test looks.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "support/GameTest.h"

namespace {

class Worker : public Component {
 public:
  std::vector<std::string> done;
  // StopSelf reads this only after its first wait, by which time the test has stored the handle.
  RoutineHandle handle;

  Routine Count(int frames) {
    for (int i = 0; i < frames; ++i) co_await NextFrame();
    done.push_back("counted");
  }
  Routine Fail() {
    co_await NextFrame();
    throw std::runtime_error("no luck");
  }
  Routine Await(Routine other) {
    co_await std::move(other);
    done.push_back("went on");
  }
  Routine AwaitHandle(RoutineHandle other) {
    co_await other;
    done.push_back("went on");
  }
  Routine EveryEndOfFrame() {
    for (;;) {
      done.push_back("end");
      co_await EndOfFrame();
    }
  }
  Routine Sleep(double seconds) {
    co_await Seconds(seconds);
    done.push_back("awake");
  }
  Routine Tick(int ticks, double pause, double after) {
    for (int i = 0; i < ticks; ++i) co_await Seconds(pause);
    co_await Seconds(after);
    done.push_back("ticked");
  }
  Routine StopSelf() {
    co_await NextFrame();
    // Stopping itself does not cut the running segment short; the routine ends at the next wait,
    // so "never" is not reached.
    handle.Stop();
    done.push_back("last words");
    co_await NextFrame();
    done.push_back("never");
  }
  Routine DestroySelf() {
    co_await NextFrame();
    // The worker is destroyed, but its memory must last until this segment ends, as done is still
    // written and copied below.
    DestroyNow(object);
    done.push_back("last words");
    *survivor = done;
    co_await NextFrame();
    *survivor = {"never"};
  }
  Routine AwaitCondition(std::function<bool()> condition) {
    co_await Until{std::move(condition)};
    done.push_back("met");
  }
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Winfinite-recursion"
  // Each start runs the next one inside itself with no wait between, so the calls nest until they
  // are broken off.
  Routine StartItselfForEver() {
    StartRoutine(StartItselfForEver());
    co_return;
  }
#pragma clang diagnostic pop
  Routine EndBetweenWaits() {
    co_await NextFrame();
    // Only marks the object, yet Tell must not begin any more, not even its first segment.
    Destroy(object);
    co_await Tell();
    survivor->push_back("never");
  }
  Routine Tell() {
    survivor->push_back("never");
    co_return;
  }
  void Ring() { done.push_back("ring"); }

  // Points to a list of the test's own. DestroySelf, EndBetweenWaits and Tell write through it, so
  // it must be set before they start.
  std::vector<std::string>* survivor = nullptr;
};
DESCRIBE(Worker, Component) { OPERATION(Ring); }

using Done = std::vector<std::string>;
Worker& NewWorker() { return SceneObject::Create("worker").Add<Worker>(); }

GAME_TEST(Routines, RunTheirFirstSegmentInsideTheCall) {
  Worker& worker = NewWorker();
  EXPECT_FALSE(worker.StartRoutine(worker.Count(0)).IsRunning());
  EXPECT_EQ(worker.done, Done{"counted"});
  const RoutineHandle counting = worker.StartRoutine(worker.Count(2));
  Steps(1);
  EXPECT_TRUE(counting.IsRunning());
  Steps(1);
  EXPECT_FALSE(counting.IsRunning());
}

GAME_TEST(Routines, WaitersGoOnInTheSameFrame) {
  Failures::Announce("no luck");
  Worker& worker = NewWorker();
  worker.StartRoutine(worker.Await(worker.Fail()));
  Steps(1);
  // The failure is reported but not handed on: the waiter continues in the very step in which Fail
  // throws.
  EXPECT_EQ(worker.done, Done{"went on"});
}

GAME_TEST(Routines, AStoppedOneStopsItsWaiter) {
  Worker& worker = NewWorker();
  RoutineHandle awaited = worker.StartRoutine(worker.Count(5));
  const RoutineHandle waiter = worker.StartRoutine(worker.AwaitHandle(awaited));
  awaited.Stop();
  // Unlike a failure, a stop ends the waiter too. The six steps below outlast the five frames of
  // Count, so nothing was merely late.
  EXPECT_FALSE(waiter.IsRunning());
  Steps(6);
  EXPECT_TRUE(worker.done.empty());
}

GAME_TEST(Routines, OnesThatEndThemselvesRunOnToTheNextWait) {
  Worker& worker = NewWorker();
  worker.handle = worker.StartRoutine(worker.StopSelf());
  Steps(3);
  EXPECT_EQ(worker.done, Done{"last words"});

  Done survivor;
  worker.done.clear();
  worker.survivor = &survivor;
  worker.StartRoutine(worker.DestroySelf());
  Steps(3);
  EXPECT_EQ(survivor, Done{"last words"});
}

GAME_TEST(Routines, AConditionThatFailsEndsItsRoutine) {
  Failures::Announce("no such thing");
  Worker& worker = NewWorker();
  int asked = 0;
  const RoutineHandle waiting = worker.StartRoutine(worker.AwaitCondition([&]() -> bool {
    if (++asked == 3) throw std::runtime_error("no such thing");
    return false;
  }));
  Steps(4);
  EXPECT_FALSE(waiting.IsRunning());
  EXPECT_TRUE(worker.done.empty());
}

GAME_TEST(Routines, LetGoOfTheirConditionOnce) {
  const auto door = std::make_shared<bool>(false);
  Worker& worker = NewWorker();
  worker.StartRoutine(worker.AwaitCondition([door] { return *door; }));
  *door = true;
  Steps(1);
  EXPECT_EQ(worker.done, Done{"met"});
  // Just the test's own pointer is left, so the finished routine has let go of its condition.
  EXPECT_EQ(door.use_count(), 1);
}

// Makes its own client instead of using GAME_TEST, so that it can kill the game while two nested
// routines still wait.
TEST(Routines, AreGoneWithAGameThatIsKilled) {
  const auto held = std::make_shared<bool>(false);
  Client client;
  client.Run([&] {
    Worker& worker = NewWorker();
    worker.StartRoutine(worker.Await(worker.AwaitCondition([held] { return *held; })));
  });
  EXPECT_GT(held.use_count(), 1);
  client.Kill();
  EXPECT_EQ(held.use_count(), 1);
}

GAME_TEST(Routines, OneThatStartsItselfForEverFails) {
  Failures::Announce("call each other without end");
  Worker& worker = NewWorker();
  worker.StartRoutine(worker.StartItselfForEver());
  EXPECT_EQ(Routines::RunningCount(), 0);
}

GAME_TEST(Routines, OneThatEndedItsOwnerStartsNoOther) {
  Worker& worker = NewWorker();
  Done survivor;
  worker.survivor = &survivor;
  worker.StartRoutine(worker.EndBetweenWaits());
  Steps(2);
  EXPECT_TRUE(survivor.empty());
}

GAME_TEST(Routines, EndWithTheirObjectButNotWithTheirComponent) {
  Worker& worker = NewWorker();
  worker.SetEnabled(false);
  const RoutineHandle routine = worker.StartRoutine(worker.Count(3));
  worker.CallLater("Ring", 0);
  worker.object.SetActive(false);
  worker.object.SetActive(true);
  EXPECT_FALSE(routine.IsRunning());
  EXPECT_TRUE(worker.done.empty());
  Steps(4);
  // The routine ended with SetActive(false), but the delayed call outlived it, although its
  // component is disabled.
  EXPECT_EQ(worker.done, Done{"ring"});
}

GAME_TEST(Routines, TheEndOfTheFrameComesOncePerFrame) {
  Worker& worker = NewWorker();
  worker.StartRoutine(worker.EveryEndOfFrame());
  Steps(3);
  // One entry comes from the first segment inside StartRoutine, then one from each of the 3
  // frames.
  EXPECT_EQ(worker.done.size(), 4u);
}

GAME_TEST(Routines, TimersStandAtTimeScaleZero) {
  Worker& worker = NewWorker();
  Clock::SetTimeScale(0);
  worker.CallLater("Ring", 1);
  worker.StartRoutine(worker.Sleep(1));
  Steps(200);
  EXPECT_TRUE(worker.done.empty());
  // Zero seconds still wait for the next step, but are due there even while game time stands.
  worker.StartRoutine(worker.Sleep(0));
  EXPECT_TRUE(worker.done.empty());
  Steps(1);
  EXPECT_EQ(worker.done, Done{"awake"});
}

GAME_TEST(Routine, WaitsInARowTakeAsLongAsTheySay) {
  struct Case {
    int ticks;
    double pause, after;
    int frames;
  };
  // The last has a frame for each of its short waits, but saves none up for the long one.
  for (const Case& c : {Case{39, 0.25, 0.25, 150}, {30, 0.1, 1, 60}, {30, 0.001, 1, 45}}) {
    Worker& worker = NewWorker();
    worker.StartRoutine(worker.Tick(c.ticks, c.pause, c.after));
    // At 15 frames a second the first case takes 39 * 0.25 + 0.25 = 10 seconds, or 150 frames.
    // Rounding each wait up to whole frames would give 40 * 4 = 160, past the two frames of slack,
    // so a wait's overshoot must count towards the next.
    Steps(c.frames - 2, 1 / 15.0f);
    EXPECT_TRUE(worker.done.empty()) << c.pause;
    Steps(4, 1 / 15.0f);
    EXPECT_EQ(worker.done, Done{"ticked"}) << c.pause;
  }
}

GAME_TEST(DelayedCalls, CancellingANameDropsAllOfThem) {
  Worker& worker = NewWorker();
  worker.CallLater("Ring", 0.1f);
  worker.CallLater("Ring", 0.2f, 0.1f);
  EXPECT_TRUE(worker.IsCallWaiting("Ring"));
  worker.CancelCalls("Ring");
  Steps(30);
  EXPECT_TRUE(worker.done.empty());
  worker.CallLater("Ring", 0, 0.1f);
  // The rings at 0, 0.1 and 0.2 seconds fall within these steps, the one at 0.3 does not.
  Steps(13);
  EXPECT_EQ(worker.done.size(), 3u);
}

GAME_TEST(Clock, AHitchLeavesGameTimeBehind) {
  Steps(1, 2.0f);
  // A single step of two seconds moves game time by only a third of a second, while real time
  // takes it whole.
  EXPECT_NEAR(Clock::GameTime(), 0.333, 1e-6);
  EXPECT_EQ(Clock::RealTime(), 2);
}

}  // namespace
