/*
 * Runs the timers frame by frame and checks what they report, when, and in which order.
 * CooldownManager works on timers known by string ids and tells of them through static events,
 * which Watcher writes into a diary. GameTimer has to be driven by hand, StopWatch counts only
 * while a LifecycleMessageSender is in the scene, and OnTriggerEvent reports its own end. A step
 * without a given length lasts 1/60 s, so 30 of them make half a second.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "foundation/runtime/ColliderEvents.h"
#include "foundation/runtime/CooldownManager.h"
#include "foundation/runtime/GameTimer.h"
#include "foundation/runtime/LifecycleMessageSender.h"
#include "foundation/runtime/OnTriggerEvent.h"
#include "foundation/runtime/StopWatch.h"
#include "match/rounds/DefaultGameMode.h"
#include "net/connection/NetworkSession.h"
#include "support/GameTest.h"

namespace {

using Diary = std::vector<std::string>;

/// Follows all timers and may act when one ticks.
class Watcher : public Object {
 public:
  Diary diary;
  std::function<void(const std::string&)> onTick;

  Watcher() {
    CooldownManager::OnTickComplete.Add(this, &Watcher::OnTick);
    CooldownManager::OnCooldownComplete.Add(this, &Watcher::OnComplete);
    CooldownManager::OnRemoveTimer.Add(this, &Watcher::OnRemove);
  }
  void OnTick(const std::string& id, float) {
    if (onTick) onTick(id);
  }
  void OnComplete(const std::string& id) { diary.push_back(id + " over"); }
  void OnRemove(const std::string& id) { diary.push_back(id + " gone"); }
};

CooldownManager& NewManager() { return SceneObject::Create("timers").Add<CooldownManager>(); }

GAME_TEST(Cooldowns, CompleteInOrder) {
  Failures::Announce("broken failed: no luck");
  CooldownManager& timers = NewManager();
  Watcher watcher;
  EXPECT_TRUE(timers.AddTimer(
      "dash", 1, [&] { watcher.diary.push_back("complete"); }, [&] { watcher.diary.push_back("remove"); }));
  // An id in use is refused and the running timer keeps its time; with 5 s, "dash" could not end
  // below.
  EXPECT_FALSE(timers.AddTimer("dash", 5));
  // A timer of zero length ends at the first step, and its throwing callback must not keep the two
  // events from being sent.
  timers.AddTimer("broken", 0, [] { throw std::runtime_error("no luck"); });
  // 29 steps of 1/30 s stay just under the second of "dash", and two more pass it. Its own
  // callbacks then come before the events.
  Steps(29, 1 / 30.0f);
  EXPECT_EQ(watcher.diary, (Diary{"broken over", "broken gone"}));
  Steps(2, 1 / 30.0f);
  EXPECT_EQ(watcher.diary, (Diary{"broken over", "broken gone", "complete", "remove", "dash over", "dash gone"}));
}

GAME_TEST(Cooldowns, AreChangedByTheirIds) {
  CooldownManager& timers = NewManager();
  // An unknown id starts a timer and returns 0; a known one returns the time it had before. So 2
  // and then 3 give a current time of 5, while the start time remains 2.
  EXPECT_EQ(timers.IcrementTimer("fire", 2), 0);
  EXPECT_EQ(timers.IcrementTimer("fire", 3), 2);
  EXPECT_EQ(timers.GetCurrentTime("fire"), 5);
  EXPECT_EQ(timers.GetStartTime("fire"), 2);
  EXPECT_TRUE(timers.RewriteTimer("fire", 1));
  EXPECT_FALSE(timers.RewriteTimer("ice", 1));
  NetworkSession::OnDisconnect();
  // These 1.5 s would use up the one second left, were the timers not halted by the disconnect.
  // After the reconnect half a second is taken off.
  Steps(90);
  EXPECT_EQ(timers.GetCurrentTime("fire"), 1);
  NetworkSession::OnReconnect();
  Steps(30);
  EXPECT_NEAR(timers.GetCurrentTime("fire"), 0.5f, 1e-3f);
  DefaultGameMode::OnRoundEnd();
  EXPECT_FALSE(timers.CheckContainsTimer("fire"));
}

GAME_TEST(Cooldowns, ListenersMayEndWhatTheyHearOf) {
  CooldownManager& timers = NewManager();
  Watcher watcher;
  watcher.onTick = [&](const std::string& id) {
    // The timer is removed during its own tick, so "a" is told as gone but not as over, and "b" is
    // still served in the same frame.
    if (id == "a") timers.ResetTimer("a");
  };
  timers.AddTimer("a", 0);
  timers.AddTimer("b", 0);
  Steps(1);
  EXPECT_EQ(watcher.diary, (Diary{"a gone", "b over", "b gone"}));
  EXPECT_EQ(DefaultGameMode::OnRoundEnd.Count(), 1);
  Destroy(timers);
  Steps(1);
  EXPECT_EQ(DefaultGameMode::OnRoundEnd.Count(), 0);
}

GAME_TEST(GameTimers, CountDownPauseAndEndOnce) {
  GameTimer timer;
  int ends = 0;
  timer.StartTimer(1, [&] { ++ends; });
  // A start while the timer runs changes nothing: it still ends after one second and calls the
  // first callback.
  timer.StartTimer(9, nullptr);
  const auto run = [&](int frames) {
    for (int i = 0; i < frames; ++i) {
      Steps(1);
      // No scene object drives this timer, so OnUpdate has to follow each frame.
      timer.OnUpdate();
    }
  };
  run(30);
  timer.PauseTimer();
  run(100);
  EXPECT_NEAR(timer.GetTime(), 0.5f, 1e-3f);
  // Without arguments the paused timer goes on with its remaining 0.5 s; 31 frames leave one to
  // spare for rounding.
  timer.StartTimer();
  run(31);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(timer.TimerIsStarted());

  timer.StartTimer(0, [&] { timer.StartTimer(0, [&] { ++ends; }); });
  run(2);
  EXPECT_EQ(ends, 1) << "a restart from inside the callback counts without one";
}

GAME_TEST(StopWatches, RunWithTheRelay) {
  StopWatch watch;
  watch.StartTimer();
  Steps(60);
  EXPECT_EQ(watch.GetTimer(), 0) << "no scene holds a relay";
  SceneObject& relay = SceneObject::Create("relay");
  relay.Add<LifecycleMessageSender>();
  Steps(120);
  watch.PauseTimer();
  EXPECT_NEAR(watch.GetTimer(), 2, 0.001f);
  EXPECT_EQ(watch.DeltaTime(), watch.GetTimer());
  // Starting after a pause begins at zero: one second is read below, not three.
  watch.StartTimer();
  Steps(60);
  EXPECT_NEAR(watch.GetTimer(), 1, 0.001f);
  watch.StopTimer();
  EXPECT_EQ(watch.GetTimer(), 0);
  // StopTimer clears the running time, but DeltaTime keeps the last measured second.
  EXPECT_NEAR(watch.DeltaTime(), 1, 0.001f);
  Destroy(relay);
  Steps(1);
  EXPECT_EQ(LifecycleMessageSender::onUpdate.Count(), 0);
}

class Ear : public Object {
 public:
  int calls = 0;
  void Hear(SceneObject& object) { calls += object.name == "mine"; }
};

GAME_TEST(OnTriggerEvent, TellsOnceHoweverItEnds) {
  Ear ear;
  SceneObject& mine = SceneObject::Create("mine");
  const Ref<OnTriggerEvent> timed = mine.Add<OnTriggerEvent>();
  // Ten steps make about 0.17 s, enough for the 0.1 s given here. The component then removes
  // itself while its object lives on.
  timed->InitDestroy(0.1f, &ear, &Ear::Hear);
  Steps(10);
  EXPECT_FALSE(timed);
  EXPECT_EQ(ear.calls, 1);
  // This one has no time limit and reports because its object is destroyed, which brings the count
  // to two.
  mine.Add<OnTriggerEvent>().OnTrigger.Add(&ear, &Ear::Hear);
  Destroy(mine);
  Steps(1);
  EXPECT_EQ(ear.calls, 2);
}

}  // namespace
