/*
 * Checks two helpers of an animated figure in a bare scene: the fade of a hand's IK weight, and
 * the weighted random pick of an animation set. Each test wraps one measurement in a lambda and
 * repeats it with other settings.
 */
#include "combatants/animation/AnimatorOverrideChoice.h"
#include "combatants/animation/IKControl.h"
#include "engine/core/content/Describe.h"
#include "support/GameTest.h"

GAME_TEST(IKControl, TheHandsReachTheWeaponHalfASecondAfterASprint) {
  Animator& animator = SceneObject::Create("figure").Add<Animator>();
  IKControl& control = animator.object.Add<IKControl>();
  control.rightHandObj = SceneObject::Create("grip");
  control.ikActive = true;
  // The hands are cleared first, so the weight read back is what this one call of PlaceHands
  // wrote.
  const auto weight = [&] {
    animator.hands = {};
    control.PlaceHands(animator);
    return animator.hands[Animator::Right].positionWeight;
  };
  const auto after = [&](int frames) {
    float last = 0;
    for (; frames > 0; --frames) Steps(1), last = weight();
    return last;
  };
  // 15 frames are a quarter of a second, half of the fade.
  EXPECT_NEAR(after(15), 0.5f, 0.02f);
  EXPECT_EQ(after(20), 1);
  EXPECT_EQ(animator.hands[Animator::Left].positionWeight, 0);
  control.ikActiveAdditional = false;
  EXPECT_EQ(after(1), 0);
  control.ikActiveAdditional = true;
  EXPECT_NEAR(after(15), 0.5f, 0.02f);
}

GAME_TEST(AnimatorOverrideChoice, ChoosesByWeight) {
  AnimationSet &rare = Resources::Create<AnimationSet>(), &common = Resources::Create<AnimationSet>();
  const auto countCommon = [&](float rareWeight, float commonWeight) {
    int count = 0;
    for (int i = 0; i < 1000; ++i) {
      SceneObject& figure = SceneObject::Create("figure");
      figure.SetActive(false);
      Animator& animator = figure.Add<Animator>();
      // Filled while the figure is inactive, so the choice made on activation already sees both
      // entries.
      figure.Add<AnimatorOverrideChoice>().AOPlist = {{rare, rareWeight}, {common, commonWeight}};
      figure.SetActive(true);
      count += animator.animations == Ref(common);
    }
    return count;
  };
  // Weights 1 and 3 give the common set about 750 of 1000; the standard deviation is near 14, so
  // 60 leaves ample room for chance.
  EXPECT_NEAR(countCommon(1, 3), 750, 60);
  EXPECT_EQ(countCommon(0, 0), 0);
}
