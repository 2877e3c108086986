/*
 * Feeds touches, keys and ways of playing as a device would, and checks what the game sees frame
 * by frame. What is fed for touches and keys shows up at the next step, so the tests take turns
 * between feeding and stepping. Events of one finger that arrive together are spread over several
 * frames, or merged when frames are scarce, so that short touches are still noticed. Clear and
 * Pause let go of whatever is held.
 */
#include "engine/input/Input.h"
#include "support/GameTest.h"

namespace {

// The finger has to be known in this frame, because TouchOf may return null and the result is used
// unchecked.
TouchPhase PhaseOf(int finger) { return Input::TouchOf(finger)->phase; }

GAME_TEST(Input, ATouchShorterThanAFrameBeginsMovesAndEndsInFramesOfTheirOwn) {
  Input::FeedTouch(0, TouchPhase::Began, {10, 20});
  Input::FeedTouch(0, TouchPhase::Moved, {14, 23});
  Input::FeedTouch(0, TouchPhase::Ended, {14, 23});
  EXPECT_TRUE(Input::Touches().empty());

  Steps(1);
  EXPECT_EQ(PhaseOf(0), TouchPhase::Began);
  EXPECT_TRUE(Input::PointerWentDown());
  EXPECT_EQ(Input::PointerPosition().x, 10);
  Steps(1);
  EXPECT_EQ(PhaseOf(0), TouchPhase::Moved);
  // 14 - 10, the way since the frame before.
  EXPECT_EQ(Input::TouchOf(0)->movement.x, 4);
  Steps(1);
  EXPECT_EQ(PhaseOf(0), TouchPhase::Ended);
  EXPECT_FALSE(Input::IsPointerHeld());
}

GAME_TEST(Input, QuickTapsEndWithTheirLastAtFewFramesToo) {
  // Thirty taps at seven a second last about 4.3 s, which is some 64 frames at 15 per second and
  // 43 at 10. Three frames per tap would need 90, so phases have to share frames. At two per tap,
  // 15 frames per second suffice for all 30 taps, while at 10 some may be lost and 22 are enough.
  constexpr float tap = 1.0f / 7;
  for (const auto& [framesPerSecond, seen] : {std::pair(15, 30), {10, 22}}) {
    const float frame = 1.0f / static_cast<float>(framesPerSecond);
    float now = 0, next = 0;
    int begun = 0;
    const auto step = [&] {
      Steps(1, frame);
      begun += Input::PointerWentDown();
    };
    for (int taps = 0; taps < 30; now += frame, step())
      for (; next <= now; next += tap, ++taps) {
        Input::FeedTouch(0, TouchPhase::Began, {10, 20});
        Input::FeedTouch(0, TouchPhase::Moved, {11, 20});  // thumbs are never still
        Input::FeedTouch(0, TouchPhase::Ended, {11, 20});
      }
    // Six more frames let the queue run out. A touch that is still there afterwards would lag
    // behind the thumb.
    for (int i = 0; i < 6; ++i) step();
    EXPECT_GE(begun, seen);
    EXPECT_TRUE(Input::Touches().empty()) << framesPerSecond;
  }
}

GAME_TEST(Input, AStrokeIsSeenBeforeItsEndThoughTheNextIsThere) {
  constexpr float way = 300;
  for (int strokes = 0; strokes < 2; ++strokes) {
    Input::FeedTouch(0, TouchPhase::Began, {10, 20});
    Input::FeedTouch(0, TouchPhase::Moved, {10 + way, 20});
    Input::FeedTouch(0, TouchPhase::Ended, {10 + way, 20});
  }
  float seen = 0;
  for (int frames = 0; frames < 6; ++frames) {
    Steps(1);
    // Movement that came only with the end of a touch would not be counted, so a sum of 600 shows
    // that both strokes were seen in full while the finger was down.
    if (const Touch* touch = Input::TouchOf(0); touch && !touch->HasEnded()) seen += touch->movement.x;
  }
  EXPECT_EQ(seen, 2 * way);
}

GAME_TEST(Input, MovementsOfAFrameAddUpAndAFingerRests) {
  Input::FeedTouch(3, TouchPhase::Began, {0, 0});
  Steps(1);
  Input::FeedTouch(3, TouchPhase::Moved, {5, 0});
  Input::FeedTouch(3, TouchPhase::Moved, {9, 1});
  Steps(1, 0.1f);
  EXPECT_EQ(PhaseOf(3), TouchPhase::Moved);
  // Both moves count together, from 0 to 9, not just the last one of 4.
  EXPECT_EQ(Input::TouchOf(3)->movement.x, 9);
  EXPECT_FLOAT_EQ(Input::TouchOf(3)->timeSinceChange, 0.1f);
  Steps(2, 0.1f);
  EXPECT_EQ(PhaseOf(3), TouchPhase::Resting);
  EXPECT_EQ(Input::TouchOf(3)->movement.x, 0);
  // Resting does not restart the time: 0.1 from the frame of the move and twice 0.1 since.
  EXPECT_FLOAT_EQ(Input::TouchOf(3)->timeSinceChange, 0.3f);
}

GAME_TEST(Input, KeysAxesAndButtons) {
  // Pressed and released within one frame, yet the press must still be noticed.
  Input::FeedKey("Space", true);
  Input::FeedKey("Space", false);
  Input::FeedKey("A", true);
  Input::FeedKey("Left", true);
  Steps(1);
  EXPECT_TRUE(Input::WentDown("Space"));
  EXPECT_TRUE(Input::ButtonWentDown("Jump"));
  // "A" and "Left" both pull the same way, but the axis stops at -1 instead of adding up to -2.
  EXPECT_EQ(Input::Axis("Horizontal"), -1);
  Input::FeedKey("A", true);  // the system repeats keys that are held
  Steps(1);
  EXPECT_FALSE(Input::IsHeld("Space"));
  EXPECT_TRUE(Input::IsHeld("A"));
  EXPECT_FALSE(Input::WentDown("A"));
  EXPECT_THROW(Input::Axis("Sideways"), std::invalid_argument);
}

GAME_TEST(Input, TheMouseIsLeftToWhoPlaysWithHisFingers) {
  int changes = 0;
  const Ref<SceneObject> listener = SceneObject::Create("listener");
  Input::OnWayChange().Add(listener, [&] { ++changes; });
  Input::WantMouse(true);
  for (const InputWay way : {InputWay::Fingers, InputWay::Keys, InputWay::Fingers}) {
    Input::FeedWay(way);
    EXPECT_EQ(Input::IsMouseWanted(), way == InputWay::Keys) << "at once: the finger that changes it turns the view";
    Steps(1);
    EXPECT_EQ(Input::Way(), way);
  }
  // Three feeds make two changes, because the first names the way that is already in use.
  EXPECT_EQ(changes, 2);
  Input::WantMouse(false);
}

GAME_TEST(Input, AKeyThatWasDownBeforeIsHeldWithoutBeingPressed) {
  Input::FeedHeldKey("W");
  Steps(1);
  EXPECT_EQ(Input::Axis("Vertical"), 1);
  EXPECT_FALSE(Input::WentDown("W"));
  Input::FeedKey("W", false);
  Steps(1);
  EXPECT_EQ(Input::Axis("Vertical"), 0);
}

GAME_TEST(Input, ClearAndPauseCancelWhatIsHeld) {
  // Both ways of letting go have to behave alike. The axis falls to zero at once, before any step,
  // while the touch is shown as cancelled for one frame. The later move of the same finger does
  // not revive it. After Clear, the Resume has no pause to end and does nothing.
  for (void (*letGo)() : {&Input::Clear, &Frame::Pause}) {
    Input::FeedTouch(1, TouchPhase::Began, {10, 20});
    Input::FeedKey("W", true);
    Steps(1);
    letGo();
    EXPECT_EQ(Input::Axis("Vertical"), 0);
    Frame::Resume();
    Input::FeedTouch(1, TouchPhase::Moved, {11, 20});
    Steps(1);
    EXPECT_EQ(PhaseOf(1), TouchPhase::Cancelled);
    Steps(1);
    EXPECT_TRUE(Input::Touches().empty());
  }
}

}  // namespace
