/*
 * Plays sequences of timed units and checks what they change, and what is put back when the
 * animator's object is switched off. A unit holds entries that run together, and the next unit
 * starts when its duration is over. Tests that rely on starting with the object keep it inactive
 * until the sequence is set; one starts by Play instead. Afterwards they compare the targets with
 * the values they had before the animation.
 */
#include "engine/core/Clock.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/animations/UIAnimator.h"
#include "support/GameTest.h"

using namespace ZAV::UI::Animation;

namespace {

SceneObject& Make(const std::string& name) { return SceneObject::Create(name).Add<Widget>().object; }

// The curve is linear, so a value halfway through the time is halfway to the end. End values keep
// their defaults unless a test sets them.
TweenSettings Entry(SceneObject& target, AnimType type, float time) {
  TweenSettings entry;
  entry.target = target;
  entry.animationType = type;
  entry.time = time;
  entry.easeType = EaseType::Linear;
  return entry;
}

void QuarterSeconds(int count) { Steps(count, 0.25f); }

}  // namespace

// After half a second the first unit is halfway, at x = 2 and alpha 0.5, and the second has not
// begun. Switching off restores the first unit's targets, while the later object must keep its own
// scale of 3 and alpha of 0.7. The second round shows that a restored animation starts afresh.
GAME_TEST(UIAnimator, PutsBackWhatHasStartedAndNothingElse) {
  SceneObject &moved = Make("moved"), &faded = Make("faded"), &later = Make("later");
  later.SetLocalScale({3, 3, 3});
  later.Find<Widget>()->color.a = 0.7f;
  SceneObject& object = SceneObject::Create("animator");
  object.SetActive(false);
  TweenSettings move = Entry(moved, AnimType::Position, 1), fade = Entry(faded, AnimType::Alpha, 1);
  move.endVector = {4, 0, 0};
  object.Add<UIAnimator>().sequence = {{1, {move, fade}},
                                       {1, {Entry(later, AnimType::Scale, 1), Entry(later, AnimType::Alpha, 1)}}};

  for (int round = 0; round < 2; ++round) {
    object.SetActive(true);
    QuarterSeconds(2);
    EXPECT_EQ(moved.LocalPosition(), (Vector3{2, 0, 0}));
    EXPECT_FLOAT_EQ(faded.Find<Widget>()->color.a, 0.5f);
    object.SetActive(false);
    EXPECT_EQ(moved.LocalPosition(), Vector3::Zero);
    EXPECT_EQ(faded.Find<Widget>()->color.a, 1);
    EXPECT_EQ(later.LocalScale(), (Vector3{3, 3, 3}));
    EXPECT_EQ(later.Find<Widget>()->color.a, 0.7f);
  }
}

// The other object is hidden at 0.5 seconds. At 1 second the animator hides itself, which ends the
// animation and brings the other back, but its own object stays off; restoring that too would undo
// the hiding.
GAME_TEST(UIAnimator, SwitchesObjectsAndLeavesItsOwnAlone) {
  SceneObject &other = Make("other"), &object = Make("animator");
  object.SetActive(false);
  TweenSettings hideOther = Entry(other, AnimType::SwitchObject, 0),
                hideSelf = Entry(object, AnimType::SwitchObject, 0);
  hideOther.endBool = hideSelf.endBool = false;
  hideOther.offset = 0.5f;
  hideSelf.offset = 1;
  object.Add<UIAnimator>().sequence = {{0, {hideOther, hideSelf}}};
  object.SetActive(true);
  QuarterSeconds(3);
  EXPECT_FALSE(other.IsActiveSelf());
  QuarterSeconds(3);
  EXPECT_FALSE(object.IsActiveSelf());
  EXPECT_TRUE(other.IsActiveSelf());
}

// The looped tween runs in real time: 0.75 seconds are one and a half laps of 0.5, so x is 0.5,
// and after 1.5 seconds a lap has just ended at 1. The unit's duration counts game time, so the
// second unit begins only once the time scale is 1 again.
GAME_TEST(UIAnimator, TweensRunOnWhileTheGameStandsStillButUnitsWait) {
  SceneObject &first = Make("first"), &second = Make("second");
  UIAnimator& animator = SceneObject::Create("animator").Add<UIAnimator>();
  animator.executeOn = ExecuteOn::OnClick;
  TweenSettings loop = Entry(first, AnimType::Position, 0.5f);
  loop.endVector = {1, 0, 0};
  loop.loop = true;
  animator.sequence = {{0.5f, {loop}}, {0, {Entry(second, AnimType::Scale, 0)}}};
  second.SetLocalScale({2, 2, 2});
  animator.Play();
  Clock::SetTimeScale(0);
  QuarterSeconds(3);
  EXPECT_EQ(first.LocalPosition(), (Vector3{0.5f, 0, 0}));
  QuarterSeconds(3);
  EXPECT_EQ(first.LocalPosition(), (Vector3{1, 0, 0}));
  EXPECT_EQ(second.LocalScale(), (Vector3{2, 2, 2}));
  Clock::SetTimeScale(1);
  QuarterSeconds(4);
  EXPECT_EQ(second.LocalScale(), Vector3::One);
}

// Several types give another curve than their name suggests, such as EaseOutSine with InOutSine,
// and values without a curve fall back to Linear. Correcting the table by name would change how
// existing animations look.
TEST(UIAnimator, KeepsTheCurvesThatAnimationsWereMadeWith) {
  const std::pair<EaseType, Ease> cases[] = {
      {EaseType::Linear, Ease::Linear},         {EaseType::EaseInSine, Ease::InSine},
      {EaseType::EaseOutSine, Ease::InOutSine}, {EaseType::EaseInQuad, Ease::Linear},
      {EaseType::EaseInExpo, Ease::InExpo},     {EaseType::EaseInOutBounce, Ease::InOutBounce},
      {EaseType::EaseOutStrong, Ease::Linear},  {static_cast<EaseType>(40), Ease::Linear}};
  for (const auto& [type, ease] : cases) EXPECT_EQ(UIAnimator::ConvertEaseType(type), ease);
}

GAME_TEST(UIAnimator, PutsBackWhatTwoUnitsChangedInTurn) {
  SceneObject &target = Make("target"), &object = Make("animator");
  object.SetActive(false);
  // The copy is made before grow gets its end, so shrink keeps the default one.
  TweenSettings grow = Entry(target, AnimType::Scale, 1), shrink = grow;
  grow.endVector = {2, 2, 2};
  object.Add<UIAnimator>().sequence = {{1, {grow}}, {1, {shrink}}};
  object.SetActive(true);
  QuarterSeconds(6);
  // The second unit started from a scale of 2, so the value to restore is the one from before the
  // first unit.
  object.SetActive(false);
  EXPECT_EQ(target.LocalScale(), Vector3::One);
}
