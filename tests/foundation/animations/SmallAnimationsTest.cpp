/*
 * Runs the small animation components step by step and checks the values they leave on sprites and
 * objects at chosen moments. Most tests advance in quarter seconds, so that a position or alpha
 * can be worked out by hand. Components that act on being enabled are put on an inactive object,
 * set up, and only then switched on. The plane at the end is pure arithmetic and needs no scene.
 */
#include "engine/core/Clock.h"
#include "engine/widgets/Sprite.h"
#include "foundation/animations/ButtonMover.h"
#include "foundation/animations/ChangeAlphaOnEnable.h"
#include "foundation/animations/FillAmountLerp.h"
#include "foundation/animations/MyMiniTween.h"
#include "foundation/animations/ObjectRotate.h"
#include "foundation/animations/ZAVPlane.h"
#include "foundation/animations/ZAVSpriteAnimation.h"
#include "support/GameTest.h"

namespace {

Sprite& MakeSprite() { return SceneObject::Create("sprite").Add<Sprite>(); }
// A quarter is exact in binary, so sums of these steps carry no rounding error.
void Quarters(int count) { Steps(count, 0.25f); }

}  // namespace

GAME_TEST(MyMiniTween, HidesOnceAfterTheLastShow) {
  Sprite& banner = MakeSprite();
  MyMiniTween& tween = banner.object.Add<MyMiniTween>();
  tween.hideAfter = 2;
  const Vector3 hidden{200, 0, 0};
  EXPECT_EQ(banner.object.LocalPosition(), hidden);
  Quarters(1);
  EXPECT_EQ(banner.color.a, 0);

  tween.Show(true);
  Quarters(7);
  EXPECT_EQ(banner.color.a, 1);
  EXPECT_LT(banner.object.LocalPosition().x, 100);
  tween.Show(true);  // shortly before it would hide
  Quarters(7);
  EXPECT_EQ(banner.color.a, 1);
  Quarters(6);
  EXPECT_EQ(banner.color.a, 0);
  EXPECT_EQ(banner.object.LocalPosition(), hidden);

  tween.Show(true);
  Steps(6);
  const float reached = banner.object.LocalPosition().x;
  tween.Show(false);
  Steps(1);
  EXPECT_GE(banner.object.LocalPosition().x, reached);
  Quarters(20);
  EXPECT_EQ(banner.object.LocalPosition(), hidden);
}

// Adding the component does not play it; enabling does, and shows the first picture at once. A
// second enabling leaves the sprite alone.
GAME_TEST(ZAVSpriteAnimation, PlaysOnceInALifeUnlessItLoops) {
  Sprite& sprite = MakeSprite();
  ZAVSpriteAnimation& animation = sprite.object.Add<ZAVSpriteAnimation>();
  animation.mySprite = sprite;
  animation.spriteName = {"a", "b"};
  Steps(2);
  EXPECT_EQ(sprite.sprite, "");
  animation.SetEnabled(true);
  EXPECT_EQ(sprite.sprite, "a");
  Steps(5);
  EXPECT_EQ(sprite.sprite, "b");
  animation.SetEnabled(false);
  sprite.sprite = "other";
  animation.SetEnabled(true);
  Steps(5);
  EXPECT_EQ(sprite.sprite, "other");
}

// A turn takes 2 seconds, so a quarter second is 45 degrees. Thirteen of them make 585, more than
// a full turn, hence the comparison by DeltaAngle.
GAME_TEST(ObjectRotate, TurnsSteadily) {
  SceneObject& object = SceneObject::Create("coin");
  object.Add<ObjectRotate>().time = 2;
  Quarters(1);
  const float start = object.EulerAngles().y;
  Quarters(13);
  EXPECT_NEAR(DeltaAngle(start + 13 * 45, object.EulerAngles().y), 0, 0.01f);
}

// The alpha found on enabling is the goal. Interrupted at 0.4 on the way to 0.8, the fader takes
// 0.4 as its new goal. With a time of 0 it gets there within one step.
GAME_TEST(ChangeAlphaOnEnable, FadesUpToWhereItWas) {
  Sprite& sprite = MakeSprite();
  sprite.color.a = 0.8f;
  SceneObject& object = SceneObject::Create("fader");
  object.SetActive(false);
  ChangeAlphaOnEnable& fader = object.Add<ChangeAlphaOnEnable>();
  fader.target = sprite;
  fader.time = 1;
  object.SetActive(true);
  EXPECT_EQ(sprite.color.a, 0);
  Quarters(3);
  EXPECT_FLOAT_EQ(sprite.color.a, 0.4f);
  object.SetActive(false);
  object.SetActive(true);
  Quarters(6);
  EXPECT_FLOAT_EQ(sprite.color.a, 0.4f);
  fader.time = 0;
  object.SetActive(false);
  object.SetActive(true);
  Quarters(1);
  EXPECT_FLOAT_EQ(sprite.color.a, 0.4f);
}

GAME_TEST(FillAmountLerp, TrailsTheOtherBar) {
  Sprite& tracked = MakeSprite();
  SceneObject& child = SceneObject::Create("trail", &tracked.object);
  Sprite& trail = child.Add<Sprite>();
  FillAmountLerp& follower = child.Add<FillAmountLerp>();
  follower.spriteForTracking = tracked;
  tracked.SetFillAmount(0);
  Quarters(1);
  // Within a quarter second the trail has gone a quarter of the way from 1 to 0.
  EXPECT_FLOAT_EQ(trail.FillAmount(), 0.75f);
}

// The sprite stays hidden until the routine runs. Half a second into the one-second growth the
// scale is 0.5; the next two seconds cover the rest, the flight and the switching off.
GAME_TEST(ButtonMover, GrowsThenFliesThenVanishes) {
  Sprite& sprite = MakeSprite();
  SceneObject& object = SceneObject::Create("hint");
  object.SetActive(false);
  ButtonMover& mover = object.Add<ButtonMover>();
  mover.sprite = sprite;
  mover.timeScale = 1;
  mover.timeMove = 1;
  mover.EndPosition = {5, 0, 0};
  object.SetActive(true);
  EXPECT_FALSE(sprite.object.IsActive());
  mover.StartRoutine(mover.Mover());
  Quarters(2);
  EXPECT_TRUE(sprite.object.IsActive());
  EXPECT_EQ(object.LocalScale(), Vector3::One * 0.5f);
  Quarters(8);
  EXPECT_EQ(object.Position(), (Vector3{5, 0, 0}));
  EXPECT_FALSE(object.IsActive());
}

// The three points span z = 0. The result is signed: 2 on the positive z side and 0 on the plane
// itself.
TEST(ZAVPlane, TellsTheSideOfAPoint) {
  const ZAVPlane plane({0, 0, 0}, {1, 0, 0}, {0, 1, 0});
  EXPECT_EQ(plane.CalcFormulaResult({0, 0, 2}), 2);
  EXPECT_EQ(plane.CalcFormulaResult({7, 8, 0}), 0);
  EXPECT_EQ(plane.ToString(), "0 * x + 0 * y + 1 * z + 0 = s");
}
