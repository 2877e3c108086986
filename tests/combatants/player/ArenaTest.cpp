/*
 * Walks a character over the real island level and checks its stairs, walls, ladder, water and
 * lower edge. Each test opens the level anew, puts him at a chosen place and angle, pushes the
 * stick for a known time and reads his place or stance. The numbers belong to this level, so
 * moving a wall or the ladder means measuring them again. Tests in which he dies clear the
 * KillCameraController first.
 */
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "controls/spectating/KillCameraController.h"
#include "engine/core/Clock.h"
#include "support/Walker.h"

/// The character on the island: what its ground, walls, stairs, ladder and water have to be like for him.
namespace {

// The level has to be open before JoinMatch, whose player the Walker then steers.
Walker OnTheIsland() {
  OpenLevel("pvp1_island");
  return Walker(JoinMatch());
}

/// The greatest change from one frame's step to the next's: what an eye sees as a jerk.
float Roughness(Walker& walker, Vector2 stick, float seconds) {
  float worst = 0;
  Vector3 before = walker.Place(), step;
  for (int i = 0; i < seconds * 60; ++i) {
    walker.Push(stick, 1 / 60.0f);
    const Vector3 next = walker.Place() - before;
    // A steady pace gives equal steps and thus 0. The first half second is left out, since
    // gathering speed would count as a jerk.
    if (i > 30) worst = std::max(worst, Distance(next, step));
    before = walker.Place();
    step = next;
  }
  return worst;
}

}  // namespace

GAME_TEST(Arena, StairsLeadSmoothlyOntoTheRoof) {
  Walker walker = OnTheIsland();
  walker.PutAt({-15.75f, 0.1f, 5});
  EXPECT_LT(Roughness(walker, {0, 1}, 1.9f), 0.06f);  // where the slope begins and ends
  EXPECT_NEAR(walker.Place().y, 3.93f, 0.03f);
  // Put where he already is, he only turns, and then walks on from the height that he has reached.
  walker.PutAt(walker.Place(), 90);
  walker.Push({0, 1}, 0.9f);
  EXPECT_NEAR(walker.Place().y, 3.51f, 0.03f);
}

GAME_TEST(Arena, WallsAreSlidAlong) {
  Walker walker = OnTheIsland();
  walker.PutAt({-1, 0.1f, 8});
  walker.Push({0, 1}, 1);
  const Vector3 place = walker.Place();
  EXPECT_NEAR(place.z, 9.9f, 0.02f);
  EXPECT_LT(Roughness(walker, {0, 1}, 1), 0.001f);
  EXPECT_LT(Distance(walker.Place(), place), 0.005f);
  // Half of this push goes into the wall and half along it: x has to grow while z stays.
  walker.Push({0.7f, 0.7f}, 0.3f);
  EXPECT_GT(walker.Place().x, place.x + 0.5f);
  EXPECT_NEAR(walker.Place().z, place.z, 0.02f);
}

GAME_TEST(Arena, TheLadderLeadsUpTheTowerAndDownAgain) {
  Walker walker = OnTheIsland();
  walker.PutAt({0, 0.1f, -6});
  walker.Push({0, 1}, 1);
  EXPECT_TRUE(walker.player.onLadder());
  const float height = walker.Place().y;
  EXPECT_GT(height, 0.3f);
  walker.Push({}, 0.5f);
  // Compared exactly, because without a push he must not slip down even a little.
  EXPECT_EQ(walker.Place().y, height) << "holds on";
  walker.Push({0, 1}, 2.6f);
  EXPECT_FALSE(walker.player.onLadder());
  // The parent has to go together with the hold, or he would stay tied to the ladder after walking
  // off its top.
  EXPECT_FALSE(walker.player.object.Parent());
  EXPECT_NEAR(walker.Place().y, 6.31f, 0.03f);

  // From above he walks off the edge facing away from the tower, and then climbs down by pulling
  // the stick back.
  walker.PutAt({0, 6.4f, -1}, 180);
  walker.Push({0, 1}, 0.5f);
  EXPECT_TRUE(walker.player.onLadder());
  walker.Push({0, -1}, 3);
  EXPECT_FALSE(walker.player.onLadder());
  EXPECT_LT(walker.Place().y, 0.1f);
  EXPECT_EQ(walker.player.health(), walker.player.maxHealth());
}

GAME_TEST(Arena, AJumpLetsGoOfTheLadder) {
  Walker walker = OnTheIsland();
  for (const float run : {3.0f, 3.2f, 3.4f, 3.6f, 3.8f}) {  // he gets there in any part of his stride
    walker.PutAt({0, 0.1f, -2.6f - run});
    walker.Push({0, 1}, 1.5f);
    ASSERT_TRUE(walker.player.onLadder()) << run;
    walker.motor.lastJumpButtonTime = Clock::GameTime();
    walker.Push({}, 1);
    EXPECT_FALSE(walker.player.onLadder());
    // One second after the jump he has to be on the ground, neither caught by the ladder again nor
    // hanging in the air.
    EXPECT_LT(walker.Place().y, 0.1f);
  }
}

GAME_TEST(Arena, TheLadderWaitsUntilHeFacesIt) {
  Walker walker = OnTheIsland();
  walker.PutAt({0, 0.1f, -3.2f}, 40);
  walker.Push({0, 0.2f}, 0.1f);
  EXPECT_FALSE(walker.player.onLadder());
  // 5 degrees is an angle at which he may take hold, but turning is not enough: it needs a push
  // towards the ladder as well.
  walker.PutAt(walker.Place(), 5);
  EXPECT_FALSE(walker.player.onLadder()) << "only stands there";
  walker.Push({0, 1}, 0.1f);
  EXPECT_TRUE(walker.player.onLadder());
}

GAME_TEST(Arena, OneGetsOutOfTheWaterOnAllSides) {
  Walker walker = OnTheIsland();
  for (const float x : {3.0f, -12.0f, 23.6f})
    for (const float side : {0.0f, 90.0f, 180.0f, 270.0f}) {
      // Turns one starting place round the middle of the island and lets him face inwards. For 90
      // degrees, {3, -2, 36} becomes {36, -2, -3} and he looks along negative x.
      walker.PutAt(Quaternion::Euler(0, side, 0) * Vector3{x, -2, 36}, side + 180);
      EXPECT_EQ(walker.motor.playerState, PlayerState::Swimming) << x << ' ' << side;
      EXPECT_NEAR(walker.Place().y, -2.36f, 0.05f);
      walker.Push({0, 1}, 2.8f);
      EXPECT_EQ(walker.motor.playerState, PlayerState::Stand) << x << ' ' << side;
      EXPECT_GT(walker.Place().y, -1.05f) << x << ' ' << side;
    }
  walker.PutAt({3, -1, 29}, 180);
  EXPECT_LT(Roughness(walker, {0, 1}, 2), 0.03f);
  EXPECT_NEAR(walker.Place().y, 0.01f, 0.02f) << "a way up to the grass";
}

GAME_TEST(Arena, NobodyClimbsWhileHeIsStunned) {
  Walker walker = OnTheIsland();
  walker.PutAt({0, 0.1f, -6});
  walker.Push({0, 1}, 1);
  ASSERT_TRUE(walker.player.onLadder());
  walker.player.GetStun(5);
  const float height = walker.Place().y;
  walker.Push({0, 1}, 1);
  // Only the way up is limited, so the test allows both that he holds on and that he drops.
  EXPECT_LT(walker.Place().y, height + 0.1f);
}

GAME_TEST(Arena, WhoDiesAtAWallCanLieDownElsewhere) {
  Walker walker = OnTheIsland();
  // This probe reports what is in the way of lying down, and a wall left in its list would go on
  // blocking him wherever he went.
  const TriggerEnterCollector& probe =
      *walker.player.object.FindBelow<PlayerStateController>()->canLieDownTriggerEnterCollector;
  walker.PutAt({-1, 0.1f, 8});
  walker.Push({0, 1}, 1);
  ASSERT_FALSE(probe.CollidersInside().empty());
  KillCameraController::instance = nullptr;  // a walker has no camera
  walker.player.DieBy(Mortal::NoKiller);
  // Seven seconds cover his death and his return, which take him from the wall without his walking
  // away from it.
  walker.Push({}, 7);
  walker.PutAt({6, 0.1f, 0});
  EXPECT_TRUE(probe.CollidersInside().empty());
}

GAME_TEST(Arena, EquipmentMakesJumpsHigher) {
  Walker walker = OnTheIsland();
  const float usual = walker.motor.JumpHeight();
  const PlayerSpecialProperty springs{.property = EquipmentSpecialProperty::JumpHeight, .value = 1.5f};
  walker.player.AddSpecialProperty({springs, springs});
  // Properties of the same kind are multiplied: 1.5 times 1.5 is 2.25, while adding them up would
  // give 2.
  EXPECT_FLOAT_EQ(walker.motor.JumpHeight(), usual * 2.25f);
}

GAME_TEST(Arena, WhoFallsOutOfTheWorldDies) {
  Walker walker = OnTheIsland();
  KillCameraController::instance = nullptr;
  walker.player.object.SetPosition({0, -300, 0});
  walker.Push({}, 4);
  // Exactly one death, although he goes on being simulated for the rest of the four seconds.
  EXPECT_EQ(walker.player.DeathCount, 1);
}
