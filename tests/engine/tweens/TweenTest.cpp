/*
 * Tests easings, tweens and curves. A small component supplies fields for the tweens to move and a
 * log for their callbacks; the tests start tweens, step the clock and compare values and log.
 * Creating a tween changes nothing yet, as the work is done in the steps. Most tests use quarter
 * seconds, so that the expected values can be compared exactly.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "support/GameTest.h"

namespace {

class FillGauge : public Component {
 public:
  float fill = 0;
  int coins = 0;
  std::string text;
  std::vector<std::string> log;

  // The callback keeps the bare pointers `this` and `what`, so the gauge and the text must outlive
  // it; the tests pass literals.
  std::function<void()> Note(const char* what) {
    return [this, what] { log.push_back(what); };
  }
};
DESCRIBE(FillGauge, Component) {}

using Entries = std::vector<std::string>;

FillGauge& MakeGauge() { return SceneObject::Create("gauge").Add<FillGauge>(); }

/// Steps of a quarter of a second are exact in binary.
void Quarters(int count) { Steps(count, 0.25f); }

}  // namespace

TEST(Ease, EveryEasingLeadsFromStartToEnd) {
  for (const auto& [name, value] : MembersOf(Ease{}).All()) {
    const Ease ease = static_cast<Ease>(value);
    EXPECT_EQ(Eased(ease, 0), 0) << name;
    EXPECT_EQ(Eased(ease, 1), 1) << name;
    // Close to the ends the value must be close as well, so an easing cannot pass by treating 0
    // and 1 as special cases and jumping there.
    EXPECT_NEAR(Eased(ease, 0.0001f), 0, 0.02f) << name;
    EXPECT_NEAR(Eased(ease, 0.9999f), 1, 0.02f) << name;
    if (name.starts_with("InOut")) {
      EXPECT_NEAR(Eased(ease, 0.5f), 0.5f, 1e-5f) << name;
    }
  }
  // `Unset` gives the same as `OutQuad`: 1 - 0.75 * 0.75 = 0.4375. `InBack` is negative because it
  // first swings back behind the start.
  const std::pair<Ease, float> atQuarter[] = {
      {Ease::Unset, 0.4375f},      {Ease::Linear, 0.25f},     {Ease::InSine, 0.07612f},  {Ease::OutSine, 0.38268f},
      {Ease::InQuad, 0.0625f},     {Ease::OutQuad, 0.4375f},  {Ease::InOutQuad, 0.125f}, {Ease::OutExpo, 0.82322f},
      {Ease::InOutCirc, 0.06699f}, {Ease::OutBack, 0.81741f}, {Ease::InBack, -0.06414f}, {Ease::OutBounce, 0.47266f}};
  for (const auto& [ease, share] : atQuarter) EXPECT_NEAR(Eased(ease, 0.25f), share, 1e-4f) << ToText(ease);
}

GAME_TEST(Tween, OverlappingFadesTakeTheirStartWhenTheirDelayIsOver) {
  FillGauge& gauge = MakeGauge();
  gauge.fill = 0.4f;
  float highest = 0;
  Tweens::Value(gauge, &FillGauge::fill, 1, 0.15f).OnStep(gauge, [&] { highest = std::max(highest, gauge.fill); });
  // Were the start taken at the call, this fade would begin at 0.4. It begins where the first one
  // has arrived, at 1.
  Tweens::Value(gauge, &FillGauge::fill, 0, 0.15f).Delay(0.15f);
  Steps(60);
  EXPECT_EQ(highest, 1);
  EXPECT_EQ(gauge.fill, 0);
  EXPECT_EQ(Tweens::RunningCount(), 0);
}

GAME_TEST(Tween, CompletesThenTellsOfItsEndOnce) {
  FillGauge& gauge = MakeGauge();
  const Ref<Tween> tween = Tweens::Value(gauge, &FillGauge::fill, 1, 0)
                               .OnComplete(gauge, gauge.Note("complete"))
                               .OnKill(gauge, gauge.Note("kill"));
  // Even with a duration of zero the value waits for the next step, so callbacks can still be
  // attached after the call.
  EXPECT_EQ(gauge.fill, 0) << "nothing happens inside the call";
  Steps(1);
  EXPECT_EQ(gauge.fill, 1);
  EXPECT_FALSE(tween);
  // The reference emptied itself when the tween ended, and killing through it does nothing: the
  // log shows a single "kill".
  Tweens::Kill(tween);
  Steps(2);
  EXPECT_EQ(gauge.log, (Entries{"complete", "kill"}));
}

GAME_TEST(Tween, KilledInItsOwnStepStaysWhereItIs) {
  FillGauge& gauge = MakeGauge();
  Tweens::Value(gauge, &FillGauge::fill, 1, 1)
      .Ease(Ease::Linear)
      .Id("fill")
      .OnStep(gauge,
              [&] {
                // Linear quarters give 0.25 and then 0.5, where the tween kills itself. It neither
                // moves on nor jumps to its end, and "complete" is not called.
                if (gauge.fill >= 0.5f) Tweens::KillId("fill");
              })
      .OnComplete(gauge, gauge.Note("complete"))
      .OnKill(gauge, gauge.Note("kill"));
  Quarters(8);
  EXPECT_EQ(gauge.fill, 0.5f);
  EXPECT_EQ(gauge.log, Entries{"kill"});
}

GAME_TEST(Tween, KillAllSparesWhatKillCallbacksStart) {
  FillGauge& gauge = MakeGauge();
  // The callback starts a new tween while KillAll is still at work. The new one must live on and
  // bring the coins to 10, while `fill` has not had a single step.
  Tweens::Value(gauge, &FillGauge::fill, 1, 1).OnKill(gauge, [&] { Tweens::Value(gauge, &FillGauge::coins, 10, 1); });
  Tweens::KillAll();
  Quarters(5);
  EXPECT_EQ(gauge.fill, 0);
  EXPECT_EQ(gauge.coins, 10);
}

GAME_TEST(Tween, IdsOfThreeKindsAreKeptApart) {
  FillGauge& gauge = MakeGauge();
  const auto number = static_cast<uint32_t>(gauge.InstanceNumber());
  const auto start = [&](const TweenId& id) -> Ref<Tween> {
    return Tweens::Value(gauge, &FillGauge::fill, 1, 1).Id(id);
  };
  // The number, its digits as text and the gauge it belongs to would fall together if ids were
  // reduced to one form. The last tween has an empty id.
  const Ref<Tween> counted = start(number), named = start(ToText(number)), own = start(gauge), without = start({});
  Tweens::KillId(ToText(number));
  EXPECT_TRUE(counted && !named && own);
  Tweens::KillId(gauge);
  EXPECT_TRUE(counted && !own);
  Tweens::KillId(number);
  EXPECT_TRUE(!counted && without);
}

GAME_TEST(Tween, AnObjectStandsForItsComponentsButNotTheOtherWayRound) {
  FillGauge& gauge = MakeGauge();
  const Ref<Tween> pose = Tweens::Scale(gauge.object, {2, 2, 2}, 1);
  const Ref<Tween> own = Tweens::Value(gauge, &FillGauge::fill, 1, 1).Target(gauge);
  // Writing to a field of the gauge does not make the gauge the target; without a call of Target
  // this tween belongs to nobody and outlives both kills.
  const Ref<Tween> free = Tweens::Value(gauge, &FillGauge::coins, 1, 1);
  Tweens::KillAllOf(gauge);
  EXPECT_TRUE(pose && !own);
  Tweens::Value(gauge, &FillGauge::fill, 1, 1).Target(gauge);
  // For the object, both its own pose and the tweens aimed at its components end.
  Tweens::KillAllOf(gauge.object);
  EXPECT_TRUE(!pose && free);
  EXPECT_EQ(Tweens::RunningCount(), 1);
}

GAME_TEST(Tween, EndsSilentlyWithItsTargetButNotWhenThatIsSwitchedOff) {
  FillGauge &off = MakeGauge(), &doomed = MakeGauge(), &witness = MakeGauge();
  int steps = 0;
  for (FillGauge* gauge : {&off, &doomed})
    Tweens::Position(gauge->object, {4, 0, 0}, 1)
        .OnStep(witness, [&] { ++steps; })
        .OnComplete(witness, witness.Note("complete"))
        .OnKill(witness, witness.Note("kill"));
  // It moves the witness but is aimed at the doomed gauge, so it must stop with that one although
  // its own field lives on.
  Tweens::Value(witness, &FillGauge::fill, 1, 1).Target(doomed);
  Quarters(1);
  off.object.SetActive(false);
  Destroy(doomed.object);
  Quarters(1);
  const float fill = witness.fill;
  // Half of the second has passed. Only the tween of the switched-off object is left, with two
  // quarters to go, hence two steps and a single pair of log entries.
  steps = 0;
  Quarters(4);
  EXPECT_EQ(steps, 2);
  EXPECT_EQ(off.object.Position(), (Vector3{4, 0, 0}));
  EXPECT_EQ(witness.log, (Entries{"complete", "kill"}));
  EXPECT_EQ(witness.fill, fill);
}

GAME_TEST(Tween, LoopsInThreeWays) {
  // A round lasts 0.5 s, so each value is half a round after the last. Where two rounds meet,
  // `Restart` already shows the start of the next (10), while `Incremental` climbs on by 1 in each
  // round. The repeated value at the end shows that the tween then rests.
  const struct {
    LoopType type;
    int count;
    std::vector<float> values;
  } cases[] = {{LoopType::Restart, 2, {10.5f, 10, 10.5f, 11, 11}},
               {LoopType::Yoyo, 2, {10.5f, 11, 10.5f, 10, 10}},
               {LoopType::Incremental, 3, {10.5f, 11, 11.5f, 12, 12.5f, 13, 13}},
               {LoopType::Yoyo, Tween::Endless, {10.5f, 11, 10.5f, 10, 10.5f}}};
  for (const auto& c : cases) {
    FillGauge& gauge = MakeGauge();
    gauge.fill = 10;
    Tweens::Value(gauge, &FillGauge::fill, 11, 0.5f).Ease(Ease::Linear).Loop(c.count, c.type);
    for (float value : c.values) {
      Quarters(1);
      EXPECT_FLOAT_EQ(gauge.fill, value) << ToText(c.type);
    }
  }
}

GAME_TEST(Tween, TurnsByNumbersOrTheShorterWay) {
  SceneObject &byNumbers = SceneObject::Create("numbers"), &shorter = SceneObject::Create("shorter");
  shorter.SetEulerAngles({0, 350, 0});
  // Moved as numbers, 0 to 360 is a full turn, at 180 half way, although both ends are the same
  // pose.
  Tweens::LocalEulerAngles(byNumbers, {0, 360, 0}, 1).Ease(Ease::Linear);
  // From 350 to 10 the shorter way is 20 degrees across zero, not 340 back.
  Tweens::Rotation(shorter, Quaternion::Euler(0, 10, 0), 1).Ease(Ease::Linear);
  Quarters(2);
  EXPECT_NEAR(byNumbers.EulerAngles().y, 180, 0.01f);
  // DeltaAngle is needed since an angle just short of zero may read as nearly 360.
  EXPECT_NEAR(DeltaAngle(shorter.EulerAngles().y, 0), 0, 0.01f);
  Quarters(2);
  EXPECT_NEAR(shorter.EulerAngles().y, 10, 0.01f);
}

GAME_TEST(Tween, RevealsATextLetterByLetter) {
  FillGauge& gauge = MakeGauge();
  Tweens::Value(gauge, &FillGauge::text, "Шаг!", 1).Ease(Ease::Linear);
  // The Cyrillic letters take two bytes each, so counting bytes would show halves of letters.
  for (const char* text : {"Ш", "Ша", "Шаг", "Шаг!"}) {
    Quarters(1);
    EXPECT_EQ(gauge.text, text);
  }
}

GAME_TEST(Tween, RunsOnWhileTheGameStandsStillIfAskedTo) {
  FillGauge& gauge = MakeGauge();
  Clock::SetTimeScale(0);
  Tweens::Value(gauge, &FillGauge::fill, 1, 1).RealTime();
  // This one follows game time, which stands still, so it must not move at all.
  Tweens::Position(gauge.object, {1, 0, 0}, 1);
  Quarters(4);
  EXPECT_EQ(gauge.fill, 1);
  EXPECT_EQ(gauge.object.Position(), Vector3::Zero);
}

GAME_TEST(Tween, AFailingCallbackEndsOnlyItsOwn) {
  Failures::Announce("no luck");
  FillGauge& gauge = MakeGauge();
  Tweens::Value(gauge, &FillGauge::coins, 4, 1).OnStep(gauge, [] { throw std::runtime_error("no luck"); });
  Tweens::LocalPosition(gauge.object, Axis::Y, 3, 1);
  Quarters(4);
  // The failing tween ends in the step of its first error, short of 4; the other one on the same
  // gauge runs to its end.
  EXPECT_LT(gauge.coins, 4);
  EXPECT_EQ(gauge.object.Position(), (Vector3{0, 3, 0}));
}

TEST(Curve, GoesThroughItsKeysAndIsLevelOutside) {
  const Curve curve{{{0, 1}, {1, 3, 0, 2}, {2, 5, 2, 0}}};
  const std::pair<float, float> points[] = {{-1, 1}, {0, 1}, {0.5f, 2}, {1, 3}, {1.5f, 4}, {2, 5}, {9, 5}};
  // The middles lie halfway: 2 between 1 and 3, and 4 between 3 and 5. Before the first key and
  // after the last their values hold on, and a curve without keys is zero.
  for (const auto& [time, value] : points) EXPECT_FLOAT_EQ(curve.At(time), value);
  EXPECT_EQ(Curve().At(1), 0);
}
