/*
 * Checks how many particles live at a given time and what mesh they are drawn as. Each test starts
 * from MakeFountain and changes or drives what it gets. Time passes in Steps or by Advance, while
 * Emit adds particles directly.
 */
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/gpu/DrawList.h"
#include "engine/picture/renderers/Particles.h"
#include "support/GameTest.h"

namespace {

/// One particle each tenth of a second, which lives for one second.
Particles& MakeFountain() {
  Particles& fountain = SceneObject::Create("fountain").Add<Particles>();
  fountain.rate = 10;
  return fountain;
}

}  // namespace

GAME_TEST(Particles, StopLetsTheLivingRunOut) {
  Particles& fountain = MakeFountain();
  Steps(30, 0.1f);
  // After 3 s only those of the last second live, 10 of them, give or take one at the limit.
  EXPECT_NEAR(fountain.Count(), 10, 1);
  fountain.Stop();
  EXPECT_FALSE(fountain.IsEmitting());
  Steps(5, 0.1f);
  EXPECT_TRUE(fountain.IsPlaying());
  Steps(6, 0.1f);
  EXPECT_FALSE(fountain.IsPlaying());
  fountain.Play();
  EXPECT_TRUE(fountain.IsPlaying() && fountain.IsEmitting());
}

GAME_TEST(Particles, BurstsComeOnceInEachRound) {
  Particles& burst = MakeFountain();
  burst.rate = 0;
  burst.loops = false;
  burst.duration = 0.5f;
  burst.bursts = {{0, 5}, {0.25f, 7}, {0.25f, 8}};
  Steps(1, 0.1f);
  EXPECT_EQ(burst.Count(), 5);
  Steps(7, 0.1f);
  // At 0.8 s all three bursts have come, 5 + 7 + 8, none of them is a second old, and the round of
  // 0.5 s is over.
  EXPECT_EQ(burst.Count(), 20);
  EXPECT_FALSE(burst.IsEmitting());
  Steps(10, 0.1f);
  EXPECT_FALSE(burst.IsPlaying());
  burst.Emit(3);
  EXPECT_EQ(burst.Count(), 3);
}

GAME_TEST(Particles, BeginAnewWhenTheyAreShownAgain) {
  for (const bool playsByItself : {false, true}) {
    Particles& burst = MakeFountain();
    burst.playsByItself = playsByItself;
    burst.rate = 0;
    burst.bursts = {{0, 5}};
    burst.Play();
    Steps(1, 0.1f);
    burst.object.SetActive(false);
    EXPECT_EQ(burst.Count(), 0);
    burst.object.SetActive(true);
    // With playsByItself this is a second start at once, and still the burst must come only once:
    // 5, not 10.
    burst.Play();
    Steps(1, 0.1f);
    EXPECT_EQ(burst.Count(), 5);
  }
}

GAME_TEST(Particles, AdvanceByHandWhileTimeStandsStill) {
  Particles& outer = MakeFountain();
  Particles& inner = MakeFountain();
  inner.object.SetParent(&outer.object);
  Clock::SetTimeScale(0);
  Steps(10);
  EXPECT_EQ(outer.Count(), 0);
  for (int i = 0; i < 5; ++i) outer.Advance(0.1f, false);
  EXPECT_EQ(outer.Count(), 5);
  EXPECT_EQ(inner.Count(), 0);
  // This call starts anew and takes the children along, so both hold 0.2 s * 10 = 2, and not 5 + 2
  // in the outer one.
  outer.Advance(0.2f, true, true);
  EXPECT_EQ(outer.Count(), 2);
  EXPECT_EQ(inner.Count(), 2);
}

GAME_TEST(Particles, AreDrawnAsOneSquareEachHoweverManyThereWereBefore) {
  Particles& fountain = MakeFountain();
  auto& material = Resources::Create<Material>();
  material.shader = "Particle";
  fountain.materials = {material};
  fountain.size = {2, 2};
  fountain.radius = 5;
  DrawList list;
  // The count falls from 20 to 5 so that squares left over from the larger round would show.
  for (const int count : {3, 20, 5}) {
    fountain.Clear();
    fountain.Emit(count);
    list.Begin({0, 0, -10}, Quaternion::Euler(20, 30, 0), false);
    fountain.Collect(list);
    const Mesh& squares = *list.Batches().at(0)->mesh;
    ASSERT_EQ(std::ssize(squares.vertices), count * 4);
    ASSERT_EQ(std::ssize(squares.triangles), count * 6);
    EXPECT_EQ(std::ranges::max(squares.triangles), count * 4 - 1);
    for (int i = 0; i < count * 4; i += 4) {
      // Corners follow each other around the square, so 0 and 2 are opposite and their middle is
      // its centre.
      const Vector3 *corner = &squares.vertices[i], side = corner[1] - corner[0], next = corner[2] - corner[1];
      EXPECT_NEAR(side.Length(), 2, 1e-4f);
      EXPECT_NEAR(next.Length(), 2, 1e-4f);
      EXPECT_NEAR(Dot(side, next), 0, 1e-4f);
      EXPECT_TRUE(fountain.WorldBounds().Contains((corner[0] + corner[2]) / 2));
    }
  }
}
