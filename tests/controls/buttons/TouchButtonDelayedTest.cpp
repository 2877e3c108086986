/*
 * Touches buttons with simulated fingers and keys and counts what comes of it. Trigger notes each
 * press and click that the base class reports; Thumb puts one on the screen, 120 wide around x =
 * 200, so it reaches from 140 to 260. Whether a finger presses is decided over several frames, so
 * the tests step between feeding a touch and reading the counters. The last two tests try
 * ButtonShoot itself, within a match or in the hands of a gunner.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/ButtonShoot.h"
#include "engine/device/Screen.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "support/Interface.h"
#include "support/TestMatch.h"

namespace {

/// Counts the frames in which it is pressed.
class Trigger : public TouchButtonDelayed {
 public:
  bool isDown = false;
  int pressedFrames = 0;
  int clicks = 0;

  // Counts a frame if the button is down at this point of it, so a press that came and went
  // earlier in the frame would leave no trace.
  void LateUpdate() override { pressedFrames += isDown; }

 protected:
  void SetPressed(bool isPressed) override { isDown = isPressed; }
  void SetClicked() override { ++clicks; }
};
DESCRIBE(Trigger, TouchButtonDelayed) {}

struct Thumb : Interface {
  // Members are made after the base class, so the screen is there when the trigger is added to it.
  Trigger& trigger = AddTrigger();

  Trigger& AddTrigger() {
    SceneObject& object = Add("trigger", {200, 0}, 120, 120).object;
    // Inactive until the collider is set, so the button does not go live without the area it
    // listens on.
    object.SetActive(false);
    Trigger& trigger = object.Add<Trigger>();
    trigger.buttonCollider = object.Find<BoxCollider>();
    object.SetActive(true);
    Steps(1);
    return trigger;
  }
};

GAME_TEST(TouchButton, AQuickTapPressesForOneFrame) {
  Thumb thumb;
  thumb.Tap({200, 0});
  Steps(20);
  EXPECT_EQ(thumb.trigger.pressedFrames, 1);
  EXPECT_EQ(thumb.trigger.clicks, 1);
}

GAME_TEST(TouchButton, AKeyPressesAtOnce) {
  Thumb thumb;
  thumb.root.object.Add<KeyFingers>().keys = {{"F", thumb.trigger.object}};
  Input::FeedKey("F", true);
  Steps(2);
  EXPECT_TRUE(thumb.trigger.isDown);
  EXPECT_EQ(thumb.trigger.clicks, 1);
  Steps(20);
  EXPECT_TRUE(thumb.trigger.isDown);
  // The click came with the press, so letting the key go adds none.
  Input::FeedKey("F", false);
  Steps(3);
  EXPECT_FALSE(thumb.trigger.isDown);
  EXPECT_EQ(thumb.trigger.clicks, 1);
}

GAME_TEST(TouchButton, WaitsWhetherTheFingerStays) {
  Thumb thumb;
  thumb.Press({200, 0});
  Steps(1);
  EXPECT_FALSE(thumb.trigger.isDown);
  Steps(4);
  EXPECT_TRUE(thumb.trigger.isDown) << "it rests";
  thumb.Lift({400, 0});
  EXPECT_FALSE(thumb.trigger.isDown);
  EXPECT_EQ(thumb.trigger.clicks, 0) << "lifted beside it";

  thumb.Press({200, 0});
  // Still on the button, whose edge is at 260, but moving makes the wait longer: it is up after 5
  // steps and down after 11.
  thumb.Move({240, 0});
  Steps(5);
  EXPECT_FALSE(thumb.trigger.isDown) << "it moves";
  Steps(6);
  EXPECT_TRUE(thumb.trigger.isDown) << "but stays on the button";
  thumb.Lift({240, 0});

  Steps(5);
  thumb.Press({200, 0});
  // Beyond the edge at 260, so the finger has left the button and no wait may end in a press.
  thumb.Move({340, 0});
  Steps(20);
  EXPECT_FALSE(thumb.trigger.isDown) << "a drag that began here";
}

GAME_TEST(TouchButton, EachQuickTapOfAThumbThatSlipsPressesIt) {
  Thumb thumb;
  // Each phase gets one frame of a fifteenth of a second, and the next tap follows without a
  // pause. The slip to 225 stays on the button. Eight taps must give eight pressed frames, with
  // none lost or run together.
  for (int tap = 0; tap < 8; ++tap)
    for (const auto& [phase, x] :
         {std::pair(TouchPhase::Began, 200.0f), {TouchPhase::Moved, 225}, {TouchPhase::Ended, 225}}) {
      Input::FeedTouch(0, phase, thumb.Pixel({x, 0}));
      Steps(1, 1 / 15.0f);
    }
  EXPECT_EQ(thumb.trigger.pressedFrames, 8);
}

GAME_TEST(TouchButton, IsWhereItIsSeenAfterTheScreenHasGrown) {
  Thumb thumb;
  Screen::SetSize(1920, 1080);
  Steps(1);
  thumb.Tap({200, 0});
  EXPECT_EQ(thumb.trigger.clicks, 1);
}

GAME_TEST(TouchButton, AnswersOnAllOfTheSizeThatThePlayerGaveIt) {
  Thumb thumb;
  SceneObject& place = SceneObject::Create("place", &thumb.root.object);
  place.SetLocalPosition({200, 0, 0});
  thumb.trigger.object.SetParent(&place, false);
  thumb.trigger.object.SetLocalPosition({});
  place.SetLocalScale(Vector3::One * 1.5f);
  Steps(1);
  // At 1.5 times its size the button reaches 90 from its centre, to 290, so 285 hits it. At half
  // size it ends at 230, so the later tap at 240 misses and the count stays at 1.
  thumb.Tap({285, 0});
  EXPECT_EQ(thumb.trigger.clicks, 1);
  place.SetLocalScale(Vector3::One * 0.5f);
  Steps(1);
  thumb.Tap({240, 0});
  EXPECT_EQ(thumb.trigger.clicks, 1) << "beside it";
}

GAME_TEST(TouchButton, ForgetsAPressWhenItIsHidden) {
  Thumb thumb;
  thumb.Press({200, 0});
  // The finger is lifted while the button is hidden and cannot hear of it. The next one begins
  // beside the button and slides on, which must not revive the old press.
  thumb.trigger.object.SetActive(false);
  thumb.Lift({200, 0});
  thumb.trigger.object.SetActive(true);
  thumb.Press({0, 0});
  thumb.Move({200, 0});
  Steps(20);
  EXPECT_FALSE(thumb.trigger.isDown) << "nobody would let it go";
}

GAME_TEST(TouchButton, DeathEndsAPressThatWaits) {
  Thumb thumb;
  thumb.Press({200, 0});
  // Comes while the press still waits. The finger is never lifted, so nothing but the death can
  // end that wait.
  PlayerBehavior::OnDeadMyPlayer();
  Steps(20);
  EXPECT_FALSE(thumb.trigger.isDown);
}

GAME_TEST(ButtonShoot, HearsOfAnInventoryThatCameWhileItWasHidden) {
  SceneObject& object = SceneObject::Create("fire");
  object.Add<ButtonShoot>();
  Steps(1);
  // Hidden before the inventory exists, the button has to catch up when it is shown again, or
  // choosing a grenade would not hide it.
  object.SetActive(false);
  OpenMatch();
  SceneObject::Create("inventory").Add<InventoryController>();
  Steps(1);
  object.SetActive(true);
  InventoryController::Inventory()->SetSelectedWeapon(std::make_shared<ItemGrenade>());
  EXPECT_FALSE(object.IsActive()) << "grenades have a button of their own";
}

GAME_TEST(ButtonShoot, WhoHoldsItFiresAgainAsSoonAsHeCan) {
  Gunner gunner;
  gunner.Take("Weapon_Rifle01", 90);
  Interface screen;
  SceneObject& fire = screen.Add("fire", {200, 0}, 120, 120).object;
  fire.SetActive(false);
  fire.Add<ButtonShoot>().buttonCollider = fire.Find<BoxCollider>();
  fire.SetActive(true);
  Steps(1);
  screen.Press({200, 0});
  // The finger goes down once and stays down for all three rounds, so shooting has to stop and
  // begin again with canShoot alone, without a new touch.
  for (const bool mayShoot : {true, false, true}) {
    gunner.player.canShoot = mayShoot;
    Steps(5);
    EXPECT_EQ(gunner.player.isShooting(), mayShoot);
  }
  screen.Lift({200, 0});
  Steps(5);
  EXPECT_FALSE(gunner.player.isShooting());
}

}  // namespace
