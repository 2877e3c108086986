/*
 * Moves an object in one game and measures how its copy in a second game follows over a delayed
 * connection. Walker sets up both games, and its Walk turns and moves the owner, steps the rooms
 * and compares the copy's stride with the owner's. The tests then look at even walking, at
 * recovery after an interruption and at teleporting.
 */
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "net/sync/SyncTransformNet.h"
#include "support/TestRooms.h"

namespace {

/// An object that the first game moves, and its copy in the second.
struct Walker {
  explicit Walker(double frameSeconds = 1 / 60.0) : frame(frameSeconds) {
    for (int game : {0, 1})
      rooms.In(game, [] {
        Resources::Register("Walker", [] {
          SceneObject& root = SceneObject::CreateTemplate("Walker");
          Resources::Add("Walker", root);
          root.Add<NetView>().streamed.push_back(root.Add<SyncTransformNet>());
        });
      });
    rooms.Gather();
    rooms.delay = 0.05;  // to the server, and on to the other game
    rooms.In(0, [] { Network::Create("Walker", {7, 0, 7}, Quaternion::Identity); });
    rooms.Step(30, frame);
    // The new object has had 30 frames to arrive by now. With the flag cleared, the moves that
    // follow count as walking.
    rooms.In(0, [] { Scenes::Find<SyncTransformNet>()->isTeleported = false; });
    rooms.Step(30, frame);
  }

  /// The owner goes on; answers the shortest and the longest way of the copy in a frame, as shares of the owner's.
  std::pair<float, float> Walk(double seconds, float speed, float degreesPerSecond = 0) {
    std::pair<float, float> steps(Infinity, 0);
    const float time = static_cast<float>(frame);
    for (double passed = 0; passed < seconds; passed += frame) {
      rooms.In(0, [&] {
        SceneObject& owner = Scenes::Find<SyncTransformNet>()->object;
        owner.Turn({0, degreesPerSecond * time, 0});
        owner.Move(owner.Forward() * speed * time);
      });
      const Vector3 before = Position(1);
      rooms.Step(1, frame);
      const float share = Distance(before, Position(1)) / (speed * time);
      steps = {std::min(steps.first, share), std::max(steps.second, share)};
    }
    return steps;
  }
  Vector3 Position(int game) {
    return rooms.Ask(game, [] { return Scenes::Find<SyncTransformNet>()->object.Position(); });
  }
  Quaternion Rotation(int game) {
    return rooms.Ask(game, [] { return Scenes::Find<SyncTransformNet>()->object.Rotation(); });
  }

  TestRooms rooms{2};
  double frame;
};

TEST(SyncTransformNet, ACopyWalksTheSameWayWithoutJumps) {
  for (const int framesPerSecond : {20, 60, 144}) {
    SCOPED_TRACE(framesPerSecond);
    Walker walker(1.0 / framesPerSecond);
    EXPECT_EQ(walker.Position(1), walker.Position(0));

    // Only the longest stride is checked, because the copy stands still until the first news has
    // come through the delay.
    EXPECT_LT(walker.Walk(0.4, 5).second, 1.1f);  // sets off
    const std::pair<float, float> straight = walker.Walk(1.5, 5), turning = walker.Walk(1.5, 5, 120);
    for (const auto& [shortest, longest] : {straight, turning}) {
      EXPECT_GT(shortest, 0.9f);
      EXPECT_LT(longest, 1.1f);
    }
    // The result is dropped: the copy is still finishing the fast stretch, where its shares of the
    // new speed would come near 5 / 0.5 = 10.
    walker.Walk(0.4, 0.5f);
    const std::pair<float, float> strolling = walker.Walk(1.5, 0.5f);
    EXPECT_GT(strolling.first, 0.9f);
    EXPECT_LT(strolling.second, 1.1f);

    walker.Walk(0.4, 0);
    EXPECT_LT(Distance(walker.Position(1), walker.Position(0)), 0.002f);
    EXPECT_LT(Angle(walker.Rotation(1), walker.Rotation(0)), 0.1f);
  }
}

TEST(SyncTransformNet, WithinASecondOfAnyGapACopyIsAsNearAsBefore) {
  for (const double gap : {0.2, 0.6, 1.2, 5.0}) {
    SCOPED_TRACE(gap);
    Walker walker;
    const auto apart = [&] { return Distance(walker.Position(1), walker.Position(0)); };
    walker.Walk(2, 5);
    // Even in steady walking the copy trails by the delay, so this distance, not zero, is what it
    // must return to.
    const float before = apart();
    walker.rooms.Interrupt(0, gap);
    walker.Walk(gap, 5);
    const float longest = walker.Walk(1, 5).second;
    if (gap < 0.7) EXPECT_LT(longest, 2.6f) << "it hurries, and does not jump";
    EXPECT_NEAR(apart(), before, 0.2f);
  }
}

TEST(SyncTransformNet, ATeleportedOwnerIsNotFollowedOnFoot) {
  Walker walker;
  walker.rooms.In(0, [] {
    const Ref<SyncTransformNet> sync = Scenes::Find<SyncTransformNet>();
    sync->isTeleported = true;
    sync->object.SetPose({100, 5, 0}, Quaternion::Euler(0, 90, 0));
  });
  for (int i = 0; i < 20; ++i) {
    const Vector3 seen = walker.Position(1);
    // Seen frame by frame, the copy may be at the old place or the new one, but nowhere between.
    EXPECT_TRUE(seen == Vector3(7, 0, 7) || seen == Vector3(100, 5, 0));
    walker.rooms.Step();
  }
  EXPECT_EQ(walker.Position(1), Vector3(100, 5, 0));
}

}  // namespace
