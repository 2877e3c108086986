/*
 * Tests keys that act as fingers: a held key presses a control, and keys of one stick push a
 * single finger about. Pads stand in for the controls and note what reaches them, while Controls
 * sets up a stick, a button and a view with the keys that belong to them. Much of it is about
 * controls that appear or vanish under a held key, where the kind of the binding decides whether
 * the key takes hold of them. The last test has the mouse press the view while the window lends
 * it.
 */
#include "engine/widgets/touch/Finger.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "support/GameTest.h"
#include "support/Interface.h"

namespace {

/// Remembers whether fingers are on it, and how far they moved.
class Pad : public Component {
 public:
  int presses = 0;
  bool isPressed = false;
  Vector2 place;
  Vector2 moved;

  void OnPress(bool isDown) {
    isPressed = isDown;
    // Adds 1 for a press and 0 for a lift, so it counts presses alone.
    presses += isDown;
    // Measured from the middle of the pad, so a stick reads its push directly from it.
    place = Finger::Current().PlaceIn(object);
  }
  void OnDrag(Vector2 movement) {
    place = Finger::Current().PlaceIn(object);
    moved += movement;
  }
};
DESCRIBE(Pad, Component) {
  OPERATION(OnPress);
  OPERATION(OnDrag);
}

struct Controls : Interface {
  Pad& stick = Add("stick", {-300, 0}, 300, 300).object.Add<Pad>();
  Pad& button = Add("button", {300, 0}).object.Add<Pad>();
  Pad& view = Add("view", {0, 250}, 600, 100).object.Add<Pad>();
  // Must stay below the pads, since AddKeys, which runs here, binds the keys to them.
  KeyFingers& keys = AddKeys();

  KeyFingers& AddKeys() {
    SceneObject& object = SceneObject::Create("keys");
    // Kept inactive until the keys and the view are set, so that the component does not start
    // without them.
    object.SetActive(false);
    KeyFingers& keys = object.Add<KeyFingers>();
    keys.keys = {{"W", stick.object, {0, 80}, 0, HeldKey::Moves},
                 {"D", stick.object, {80, 0}, 0, HeldKey::Moves},
                 {"Space", button.object}};
    keys.view = view.object;
    object.SetActive(true);
    Steps(1);
    return keys;
  }
  void Key(const char* key, bool isDown) {
    Input::FeedKey(key, isDown);
    // The press, the push and the lift of a finger reach the pads in later frames, not in FeedKey.
    Steps(3);
  }
};

GAME_TEST(KeyFingers, PushAStickTogetherAndPressAButtonBeside) {
  Controls controls;
  controls.Key("W", true);
  EXPECT_TRUE(controls.stick.isPressed);
  EXPECT_NEAR(controls.stick.place.y, 80, 1);

  controls.Key("D", true);
  // Both directions together reach no further than one: (80, 80) is shortened to a length of 80,
  // about 56.6 each way.
  EXPECT_NEAR(controls.stick.place.x, 80 * 0.707f, 1);
  EXPECT_NEAR(controls.stick.place.Length(), 80, 1);
  controls.Key("Space", true);
  EXPECT_TRUE(controls.button.isPressed);

  controls.Key("W", false);
  controls.Key("D", false);
  EXPECT_FALSE(controls.stick.isPressed);
  EXPECT_EQ(controls.stick.presses, 1) << "the finger moved, and was not lifted between the directions";
  EXPECT_TRUE(controls.button.isPressed);
  // Space is still held here, so it is the end of the component that lifts the finger.
  controls.keys.object.SetActive(false);
  Steps(2);
  EXPECT_FALSE(controls.button.isPressed);
}

GAME_TEST(KeyFingers, AKeyThatIsUpAgainWithinAFrameStillPresses) {
  Controls controls;
  Input::FeedKey("Space", true);
  // Both come before any step. The press must not get lost, and the finger must not stay down
  // either.
  Input::FeedKey("Space", false);
  Steps(4);
  EXPECT_EQ(controls.button.presses, 1);
  EXPECT_FALSE(controls.button.isPressed);
}

GAME_TEST(KeyFingers, APressMeansOneControlAndWhatAppearsUnderAHeldKeyWaitsForTheNext) {
  Controls controls;
  Pad& urgent = controls.Add("urgent", {0, -200}).object.Add<Pad>();
  // Shares its key with the button. The 1 ranks it above the button's 0, so the key means this
  // control as long as it can be seen.
  controls.keys.keys.push_back({"Space", urgent.object, {}, 1});
  Steps(1);
  EXPECT_TRUE(controls.keys.IsMeant(urgent.object));
  EXPECT_FALSE(controls.keys.IsMeant(controls.button.object));

  controls.Key("Space", true);
  // Now the key means the button, but it is still held from before. Neither the button nor the
  // returning control may take that old press.
  urgent.object.SetActive(false);
  Steps(3);
  urgent.object.SetActive(true);
  Steps(3);
  EXPECT_EQ(urgent.presses, 1);
  EXPECT_EQ(controls.button.presses, 0);

  urgent.object.SetActive(false);
  EXPECT_TRUE(controls.keys.IsMeant(controls.button.object));
  controls.Key("Space", false);
  controls.Key("Space", true);
  EXPECT_EQ(controls.button.presses, 1);

  controls.Key("W", true);
  controls.stick.object.SetActive(false);
  Steps(3);
  // Moves differs from the plain binding: the stick takes hold of a held key again, which makes
  // its second press.
  controls.stick.object.SetActive(true);
  Steps(3);
  EXPECT_EQ(controls.stick.presses, 2) << "who walks on goes on walking";
}

GAME_TEST(KeyFingers, AHeldKeyGoesOnWithItsOwnControlAndWhoRanRunsOn) {
  Controls controls;
  Pad &run = controls.Add("run", {0, -200}).object.Add<Pad>(),
      &boost = controls.Add("boost", {150, -200}).object.Add<Pad>();
  controls.keys.keys.push_back({"Left Shift", run.object, {}, 0, HeldKey::Moves});
  // On one key with run, but with another rule: GoesOn takes a held key that has not pressed
  // anything else yet, while Moves takes it in any case.
  controls.keys.keys.push_back({"Left Shift", boost.object, {}, 0, HeldKey::GoesOn});
  boost.object.SetActive(false);
  const auto change = [&](bool isDriving) {
    run.object.SetActive(!isDriving);
    boost.object.SetActive(isDriving);
    Steps(3);
  };
  controls.Key("Left Shift", true);
  EXPECT_TRUE(run.isPressed);
  // The key has already pressed run, so boost leaves it alone until it is pressed anew.
  change(true);
  EXPECT_FALSE(boost.isPressed) << "the car would race off";
  change(false);
  EXPECT_TRUE(run.isPressed);
  change(true);
  controls.Key("Left Shift", false);
  controls.Key("Left Shift", true);
  EXPECT_TRUE(boost.isPressed);
  change(false);
  // This press began on boost, and run takes it over all the same.
  EXPECT_TRUE(run.isPressed) << "he has got out, and runs on";
  change(true);
  EXPECT_EQ(boost.presses, 1) << "the next car would race off, too";

  controls.Key("Left Shift", false);
  boost.object.SetActive(false);
  // Both controls are hidden now, so this press meets nothing and is still free when boost
  // appears.
  controls.Key("Left Shift", true);
  change(true);
  EXPECT_TRUE(boost.isPressed) << "it has pressed nothing before";
}

GAME_TEST(KeyFingers, WhoSteersGoesOnWalkingWhateverHisKeysHavePressedBefore) {
  Controls controls;
  Pad& climb = controls.Add("climb", {0, -200}).object.Add<Pad>();
  controls.keys.keys.push_back({"W", climb.object, {}, 0, HeldKey::GoesOn});
  controls.stick.object.SetActive(false);
  controls.Key("W", true);
  EXPECT_TRUE(climb.isPressed);
  climb.object.SetActive(false);
  // The stick is bound with Moves, so it takes the key although climb had it first. With GoesOn
  // here, walking would need a new press.
  controls.stick.object.SetActive(true);
  Steps(3);
  EXPECT_TRUE(controls.stick.isPressed) << "he has got out of the helicopter";
}

GAME_TEST(KeyFingers, TheMousePressesTheViewWhileTheWindowLendsIt) {
  Input::FeedWay(InputWay::Keys);
  Controls controls;
  EXPECT_TRUE(Input::IsMouseWanted());
  Input::FeedMouse(true);
  Steps(3);
  EXPECT_TRUE(controls.view.isPressed);
  // The finger that stands for the mouse is placed off the screen to the left, yet it still holds
  // the view.
  EXPECT_LT(Input::Touches().front().position.x, 0) << "it must not rest on a button";

  for (const bool isInFront : {false, true}) {  // he looks into another window
    // Losing the mouse lifts the finger but not the wish for it, so the view is pressed again as
    // soon as the mouse is back.
    Input::FeedMouse(isInFront);
    Steps(3);
    EXPECT_EQ(controls.view.isPressed, isInFront);
    EXPECT_TRUE(Input::IsMouseWanted());
  }

  // Escape gives the wish up as well, and it stays so until a press on the view asks for the mouse
  // again.
  controls.Key("Escape", true);
  EXPECT_FALSE(Input::IsMouseWanted());
  Input::FeedMouse(false);
  Steps(2);
  EXPECT_FALSE(controls.view.isPressed);

  controls.Press({0, 250});
  EXPECT_TRUE(Input::IsMouseWanted());
}

}  // namespace
