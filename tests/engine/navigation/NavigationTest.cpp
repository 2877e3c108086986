/*
 * Bakes walkable surfaces from plain solids and measures the ways that Pathfinder finds on them.
 * OpenSquare adds the floor and opens the baked surface, and LengthOfWay turns a found path into
 * one number that the tests compare with lengths worked out beforehand. The surface has to be open
 * before a way is asked for, while obstacles come later and cut their holes without a new bake.
 */
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/navigation/Pathfinder.h"
#include "support/GameTest.h"

namespace {

/// A square of 60 m with these things on it.
void OpenSquare(std::vector<NavigationSolid> solids) {
  // A solid is its centre, half its size and its turn: -1 + 1 puts the top of the floor at height
  // 0, and 30 to each side makes the 60 m.
  solids.push_back({{0, -1, 0}, {30, 1, 30}, {}});
  NavigationSurface& surface = SceneObject::Create("surface").Add<NavigationSurface>();
  surface.bounds = Bounds::FromMinMax({-30, -1, -30}, {30, 5, 30});
  surface.baked = NavigationSurface::Bake(solids, surface.bounds);
  surface.Open();
}

/// -1 without one.
float LengthOfWay(Vector3 from, Vector3 to) {
  FoundPath path;
  if (!Pathfinder::FindPath(from, to, Pathfinder::Walkable, path)) return -1;
  float length = 0;
  for (std::size_t i = 1; i < path.corners.size(); ++i) length += Distance(path.corners[i - 1], path.corners[i]);
  return length;
}

}  // namespace

GAME_TEST(Navigation, LeadsAroundWallsOverKerbsAndUpRamps) {
  OpenSquare({{{0, 3, 0}, {5, 3, 5}, {}},                                                      // a house
              {{-20, 1, 0}, {0.02f, 1, 4}, {}},                                                // a fence
              {{20, 0, 0}, {2, 0.15f, 30}, {}},                                                // a pavement
              {{0, 1, 20}, {3, 1, 3}, {}},                                                     // a stage,
              {{-7, 0.9f, 20}, {4.2f, 0.1f, 1.5f}, Quaternion::Euler(0, 0, 14)},               // its ramp,
              {{0, 1, -20}, {4, 1, 4}, {}},                                                    // and one without
              {{-22, 2, -20}, {4, 2, 4}, {}},                                                  // a roof,
              {{-15.1f, 1.88f, -20}, {3.53f, 0.1f, 0.7f}, Quaternion::Euler(0, 0, -34.6f)}});  // and its stairs
  // Round the corners of the house it is 7.1 + 10 + 7.1 = 24.2 m instead of 20, and a little more
  // for keeping off the walls.
  EXPECT_NEAR(LengthOfWay({-10, 0, 0}, {10, 0, 0}), 25, 1.5);
  EXPECT_NEAR(LengthOfWay({-22, 0, 0}, {-18, 0, 0}), 10.5, 1.5);
  EXPECT_NEAR(LengthOfWay({15, 0, 0}, {25, 0, 0}), 10, 0.2);
  // The foot of the ramp lies near x = -11, so the way from x = 6 leads past the whole stage and
  // back up.
  EXPECT_GT(LengthOfWay({6, 0, 20}, {0, 2, 20}), 20);
  EXPECT_NEAR(LengthOfWay({-10, 0, -20}, {-20, 4, -20}), 11.5f, 1);
  EXPECT_EQ(LengthOfWay({10, 0, -20}, {0, 2, -20}), -1) << "half a way is none";
  EXPECT_EQ(LengthOfWay({10, 0, 0}, {0, 0, 0}), -1) << "a house has no floor";
  EXPECT_NEAR(LengthOfWay({10, 0, 0}, {4.5f, 0, 0}), 4.5, 0.5) << "an end just inside is taken to the wall";
  EXPECT_EQ(LengthOfWay({10, 0, 0}, {NAN, 0, 0}), -1);
}

GAME_TEST(Navigation, BeginsNearTheAskerButNeverAtHim) {
  FoundPath path;
  EXPECT_FALSE(Pathfinder::FindPath({}, {5, 0, 0}, Pathfinder::Walkable, path)) << "no surface";
  OpenSquare({});
  EXPECT_FALSE(Pathfinder::FindPath({}, {5, 0, 0}, 2, path)) << "another area";
  Vector3 asker{1, 0, 1};
  // The second round asks from the first corner of the first path, as a walker does who has just
  // reached it, and has to get another corner again.
  for (int i = 0; i < 2; ++i, asker = path.corners[0]) {
    ASSERT_TRUE(Pathfinder::FindPath(asker, {5, 0, 0}, 11111111, path));
    EXPECT_GT(Distance(path.corners[0], asker), 0.005f);
    EXPECT_LT(Distance(path.corners[0], asker), 0.06f);
  }
}

GAME_TEST(Navigation, AnObstacleCutsItsHoleWhereItStandsAndWhileItIsEnabled) {
  OpenSquare({});
  NavigationObstacle& lorry = SceneObject::Create("lorry").Add<NavigationObstacle>();
  lorry.size = {2, 2, 16};
  const auto across = [] { return LengthOfWay({-5, 0, -5}, {5, 0, 5}); };
  const float straight = std::hypot(10.0f, 10.0f);
  lorry.object.SetEulerAngles({0, -45, 0});
  // The long side now lies across the way. Round its end, 8 m from the middle, it is 2 *
  // hypot(7.07, 8) = 21.4 m against 14.1 straight on.
  EXPECT_GT(across(), straight + 6);
  lorry.object.SetEulerAngles({0, 45, 0});
  EXPECT_NEAR(LengthOfWay({-3, 0, 3}, {-8, 0, 8}), straight / 2, 0.3) << "it turns the way that objects turn";
  EXPECT_GT(LengthOfWay({-9, 0, 0}, {0, 0, 0}), 0) << "an end inside of it is taken to its rim";
  lorry.object.SetPosition({20, 0, -20});
  EXPECT_NEAR(across(), straight, 0.3);
  // It stands in the way again, so the way can be straight only because the obstacle is disabled.
  lorry.object.SetPose({}, Quaternion::Euler(0, -45, 0));
  lorry.SetEnabled(false);
  EXPECT_NEAR(across(), straight, 0.3);
}
