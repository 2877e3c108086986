/*
 * Drives fingers over a small interface and checks which objects are told of it, in what order and
 * when a click is withheld. Each test builds an Interface, puts Listener components on its
 * objects, lets a step pass and then taps, presses, moves or lifts. Listeners append what they
 * hear to one shared list, and TakeHeard hands that list over and empties it, so an expectation
 * covers only what happened since the last take. A bare TakeHeard() in the middle of a test throws
 * away the messages of its preparation.
 */
#include "engine/core/Destroy.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/touch/Finger.h"
#include "engine/widgets/touch/Touchables.h"
#include "support/GameTest.h"
#include "support/Interface.h"

namespace {

// Shared by all listeners of a thread, which is what lets a test compare the order of messages
// between different objects.
thread_local std::vector<std::string> heard;
std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }
using Messages = std::vector<std::string>;

/// Writes down what its object is told.
class Listener : public Component {
 public:
  // Runs after the click has been noted, so a handler that destroys or hides things cannot lose
  // the message.
  std::function<void()> onClick;

  void OnPress(bool isPressed) { Note(isPressed ? "press" : "release"); }
  void OnClick() {
    Note("click");
    if (onClick) onClick();
  }
  void OnDragOver(Ref<SceneObject> pressed) { Note("over from " + pressed->name); }
  void OnDragOut() { Note("out"); }
  void OnDrop(Ref<SceneObject> pressed) { Note("drop of " + pressed->name); }

 private:
  void Note(const std::string& what) { heard.push_back(object.name + " " + what); }
};
DESCRIBE(Listener, Component) {
  OPERATION(OnPress);
  OPERATION(OnClick);
  OPERATION(OnDragOver);
  OPERATION(OnDragOut);
  OPERATION(OnDrop);
}

Listener& AddListening(Interface& ui, const std::string& name, Vector2 place = {}, int size = 100) {
  return ui.Add(name, place, size, size).object.Add<Listener>();
}

// The veil at depth 5 covers the button until its alpha is 0. The zone is a bare collider at
// first: being 500 wide it reaches x = 250, so a tap at 200 misses the button, which ends at 50,
// and finds the zone. At the centre the button still wins, until the zone gets the interface's
// layer and a panel of depth 1.
GAME_TEST(Touch, PassesWhatCannotBeSeenAndStopsAtWhatLiesAbove) {
  Interface ui;
  AddListening(ui, "button");
  Widget& veil = ui.Add("veil");
  veil.object.Add<Listener>();
  veil.depth = 5;
  SceneObject& zone = SceneObject::Create("zone", &ui.root.object);
  zone.Add<BoxCollider>().SetSize({500, 500, 0});
  zone.Add<Listener>();
  Steps(1);

  ui.Tap({});
  EXPECT_EQ(TakeHeard(), (Messages{"veil press", "veil release", "veil click"}));
  veil.color.a = 0;
  Steps(1);
  ui.Tap({});
  EXPECT_EQ(TakeHeard().front(), "button press");
  ui.Tap({200, 0});
  EXPECT_EQ(TakeHeard().front(), "zone press");

  zone.SetLayer(Interface::layer);
  zone.Add<Panel>().depth = 1;
  Steps(1);
  ui.Tap({});
  EXPECT_EQ(TakeHeard().front(), "zone press");
}

// At z = 10000 the button is still under the finger but hears nothing; at z = -10 it hears the
// usual three messages: press, release and click.
GAME_TEST(Touch, ReachesOnlyWhatTheCameraSees) {
  Interface ui;
  Widget& button = ui.Add("button");
  button.object.Add<Listener>();
  Steps(1);
  EXPECT_EQ(WidgetRoot::CurrentCamera().Get(), &ui.camera);
  button.object.SetLocalPosition({0, 0, 10000});
  ui.Tap({});
  EXPECT_TRUE(TakeHeard().empty());
  button.object.SetLocalPosition({0, 0, -10});
  ui.Tap({});
  EXPECT_EQ(TakeHeard().size(), 3u);
}

// Three listeners share one object. The first one's handler destroys the second and switches the
// object off while the click is being passed on, yet the third, although disabled, still hears it:
// two clicks in all. The next tap finds the object inactive and reaches nobody.
GAME_TEST(Touch, TellsEveryComponentThatStillLives) {
  Interface ui;
  Listener& first = AddListening(ui, "button");
  Listener& lost = first.object.Add<Listener>();
  first.object.Add<Listener>().SetEnabled(false);
  Steps(1);
  first.onClick = [&] {
    DestroyNow(lost);
    first.object.SetActive(false);
  };
  ui.Tap({});
  EXPECT_EQ(std::ranges::count(TakeHeard(), "button click"), 2);
  ui.Tap({});
  EXPECT_TRUE(TakeHeard().empty());
}

// Both fingers are lifted at a place away from both buttons, so each button hears out and release
// but no click, and only from its own finger.
GAME_TEST(Touch, KeepsFingersApart) {
  Interface ui;
  AddListening(ui, "left", {-200, 0});
  AddListening(ui, "right", {200, 0});
  Steps(1);
  ui.Press({-200, 0}, 3);
  ui.Press({200, 0}, 4);
  TakeHeard();
  ui.Lift({0, 300}, 4);
  EXPECT_EQ(TakeHeard(), (Messages{"right out", "right release"}));
  ui.Lift({0, 300}, 3);
  EXPECT_EQ(TakeHeard(), (Messages{"left out", "left release"}));
}

// A drop takes the place of the click: the pressed object is released first, then the one under
// the finger is told what was dropped. Clearing the input instead ends the press with an out and
// without a drop.
GAME_TEST(Touch, SlidesOverAndDrops) {
  Interface ui;
  AddListening(ui, "start", {-200, 0});
  AddListening(ui, "goal", {200, 0});
  Steps(1);
  ui.Press({-200, 0});
  ui.Move({200, 0});
  ui.Move({0, 0});
  ui.Move({200, 0});
  TakeHeard();
  ui.Lift({200, 0});
  EXPECT_EQ(TakeHeard(), (Messages{"start release", "goal drop of start"}));

  ui.Press({-200, 0});
  ui.Move({200, 0});
  TakeHeard();
  Input::Clear();
  Steps(1);
  EXPECT_EQ(TakeHeard(), (Messages{"start release", "goal out"})) << "what it held there is let go";
}

// One step with the button inactive is enough to end the press. Switching it on again does not
// revive it, so the same finger then slides over and lifts on the other button unheard, while a
// new tap works in full.
GAME_TEST(Touch, ForgetsAFingerWhosePressedObjectIsGone) {
  Interface ui;
  Listener& button = AddListening(ui, "button");
  AddListening(ui, "other", {200, 0});
  Steps(1);
  ui.Press({});
  button.object.SetActive(false);
  Steps(1);
  button.object.SetActive(true);
  TakeHeard();
  ui.Move({200, 0});
  ui.Lift({200, 0});
  EXPECT_TRUE(TakeHeard().empty());
  ui.Tap({});
  EXPECT_EQ(TakeHeard().size(), 3u);
}

GAME_TEST(Touch, ASecondQuickTapDoesNotClickWhatTheFirstUncovers) {
  Interface ui;
  AddListening(ui, "bank");
  SceneObject& window = SceneObject::Create("window", &ui.root.object);
  Widget& button = ui.Add("close", {}, 100, 100, &window);
  button.depth = 1;
  Listener& close = button.object.Add<Listener>();
  // Shows the window again, waits 30 steps so that earlier taps no longer matter, taps the centre,
  // and returns only what the second tap caused.
  const auto tapTwice = [&](int pause, Vector2 second = {}) {
    window.SetActive(true);
    Steps(30);
    ui.Tap({});
    Steps(pause);
    TakeHeard();
    ui.Tap(second);
    return TakeHeard();
  };
  EXPECT_EQ(tapTwice(1), (Messages{"close press", "close release", "close click"}));
  // From here the first tap hides the window and uncovers the bank. A second tap one step later
  // presses it without a click; 30 steps later, or 45 to the side, it clicks. That place is still
  // on the bank, whose edge is at 50.
  close.onClick = [&] { window.SetActive(false); };
  EXPECT_EQ(tapTwice(1), (Messages{"bank press", "bank release"}));
  EXPECT_EQ(tapTwice(30), (Messages{"bank press", "bank release", "bank click"})) << "he has seen it by then";
  EXPECT_EQ(tapTwice(1, {45, 0}), (Messages{"bank press", "bank release", "bank click"})) << "he aims at it";

  tapTwice(5);
  const double first = Clock::RealTime();
  // The list is not taken inside the loop, so the count sees the click whichever tap brings it.
  // Taps 12 steps apart are held back for about two seconds in total, not for ever.
  while (std::ranges::count(heard, "bank click") == 0) {
    Steps(12);
    ui.Tap({});
  }
  EXPECT_NEAR(Clock::RealTime() - first, 2, 0.3) << "a child that goes on tapping gets on";

  // A row that is taken makes room for the next.
  close.onClick = [&] { close.object.SetActive(false); };
  EXPECT_EQ(tapTwice(1), (Messages{"bank press", "bank release", "bank click"}));
}

// CancelClick between press and lift takes away the click alone; the release still comes, so the
// item is not left pressed.
GAME_TEST(Touch, DoesNotClickAfterAScroll) {
  Interface ui;
  AddListening(ui, "item");
  Steps(1);
  ui.Press({});
  Finger::Current().CancelClick();
  TakeHeard();
  ui.Lift({});
  EXPECT_EQ(TakeHeard(), Messages{"item release"});
}

}  // namespace
