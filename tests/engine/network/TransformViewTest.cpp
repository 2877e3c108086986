/*
 * Checks that a car which game 0 creates and moves is followed smoothly by its copy in game 1.
 * Both games register the same template, whose NetView streams a TransformView, and game 1 is only
 * read after each Step.
 */
#include "engine/core/Scenes.h"
#include "engine/core/content/Resources.h"
#include "engine/network/NetView.h"
#include "engine/network/TransformView.h"
#include "support/TestRooms.h"

namespace {

TEST(TransformView, CopiesFollowSmoothlyAndJumpWhenFarOff) {
  TestRooms rooms(2);
  for (int game : {0, 1})
    rooms.In(game, [] {
      Resources::Register("Car", [] {
        SceneObject& root = SceneObject::CreateTemplate("Car");
        Resources::Add("Car", root);
        root.Add<NetView>().streamed.push_back(root.Add<TransformView>());
      });
    });
  rooms.Gather();
  rooms.delay = 0.05;
  const auto car = []() -> SceneObject& { return Scenes::Find<TransformView>()->object; };
  const auto seen = [&] { return rooms.Ask(1, [&] { return car().Position(); }); };

  rooms.In(0, [] { Network::Create("Car", {100, 0, 0}, Quaternion::Identity); });
  rooms.In(0, [&] { car().SetPosition({0, 0, 5}); });
  rooms.Step(10);
  EXPECT_EQ(seen(), (Vector3{0, 0, 5}));  // the first record counts at once

  constexpr float speed = 6, frame = 1 / 60.0f;
  float last = 5;
  for (int i = 0; i < 120; ++i) {
    rooms.In(0, [&] { car().Move({0, 0, speed * frame}), car().Turn({0, 1, 0}); });
    rooms.Step();
    const float z = seen().z;
    EXPECT_GE(z, last);
    // The owner moves 6 / 60 = 0.1 a frame, so the copy may catch up by less than 0.25 and never
    // goes back.
    EXPECT_LT(z - last, 2.5f * speed * frame) << i;
    last = z;
  }
  rooms.Step(20);
  EXPECT_EQ(seen(), rooms.Ask(0, [&] { return car().Position(); }));
  EXPECT_NEAR(rooms.Ask(1, [&] { return car().EulerAngles().y; }), 120, 0.1f);

  // Also where the owner's game is slow.
  rooms.In(0, [] { Network::SetStateRate(8); });
  int rests = 0;
  for (int i = 0; i < 120; ++i) {
    rooms.In(0, [&] { car().Move({0, 0, speed * frame}); });
    rooms.Step();
    // The first 30 frames are left out while the copy adapts to the lower rate; until then last
    // keeps its old value, as the exchange is not reached. In the other 90 frames it may stand
    // still fewer than ten times.
    rests += i >= 30 && seen().z == std::exchange(last, seen().z);
  }
  EXPECT_LT(rests, 10);

  rooms.In(0, [&] { car().SetPosition({50, 0, 0}); });
  rooms.Step(10);
  // Exact equality after ten frames demands a jump, not a glide.
  EXPECT_EQ(seen().x, 50);
}

}  // namespace
