/*
 * Drops a player by parachute from many heights at four frame lengths and checks that he ends on
 * the ground and not below it.
 */
#include "engine/input/Input.h"
#include "support/TestMatch.h"

/// With Shift he comes down at 50 metres a second.
GAME_TEST(Parachute, LandsAboveTheGroundHoweverLongAFrameTakes) {
  OpenMatch(TypeGame::Brawlfields);
  PlayerBehavior& player = JoinMatch();
  Input::FeedKey("Left Shift", true);
  for (const float frame : {1 / 60.0f, 1 / 15.0f, 1 / 10.0f, 1 / 3.0f})
    for (float height = 60; height < 75; height += 1.3f) {
      player.object.SetPosition({0, height, 0});
      player.ParachuteStage(true);
      for (int frames = 0; player.inParachute && frames < 600; ++frames) Steps(1, frame);
      EXPECT_FALSE(player.inParachute) << height << " m, frames of " << frame;
      EXPECT_GE(player.object.Position().y, 0) << height << " m, frames of " << frame;
      EXPECT_LT(player.object.Position().y, 3) << height << " m, frames of " << frame;
    }
}
