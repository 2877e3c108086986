/*
 * Measures on a small phone whether thumbs can hit the controls, on foot and in several vehicles,
 * for the right and the left hand. Targets() collects the places in the player's game, and
 * ExpectRoomForThumbs() asks a minimum size of all of them and a minimum gap between those that
 * act on touch. One player is restarted from scene to scene, so his Start() has to be changed
 * before each Restart() that should lead elsewhere. A second tour checks that driving still works
 * with a layout of the player's own.
 */
#include <set>

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/device/Screen.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/store/Preferences.h"
#include "engine/widgets/touch/Touchables.h"
#include "support/Tour.h"

namespace {

constexpr float pointsHigh = 375;  // of a small phone

struct Target {
  std::string name;
  Rect place;  // in points
};

/// What thumbs hit, beside the zones that fill a side of the screen.
std::vector<Target> Targets() {
  constexpr float smallestZone = 110;
  std::vector<Target> targets;
  for (const Touchable& touchable : FindTouchables()) {
    // Each touchable has to bring a BoxCollider, as the result is dereferenced at once.
    const BoxCollider& box = *touchable.object->Find<BoxCollider>();
    const Ref<Camera> camera = Camera::Drawing(touchable.object->Layer());
    const auto corner = [&](float side) {
      // Pixels become points here. On the phone of these tours, 750 pixels high, the factor is
      // 0.5, so a button of 96 pixels measures 48.
      return camera->WorldToScreen(box.object.PointToWorld(box.Center() + box.Size() * side)) *
             (pointsHigh / Screen::Height());
    };
    const Vector3 a = corner(-0.5f), b = corner(0.5f);
    // The two corners may come out in either order on the screen, so the smaller coordinates give
    // the origin and the differences lose their sign.
    const Rect place{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
    // Whatever is 110 points wide or more counts as a zone and is left out, or it would seem to
    // crowd the buttons beside it.
    if (place.width < smallestZone) targets.push_back({touchable.object->name, place});
  }
  return targets;
}

/// Between two round ones.
float Gap(const Rect& a, const Rect& b) {
  // The longer side serves as the diameter. Two buttons of 60 whose centres are 70 apart leave 10,
  // and a negative result means that they overlap.
  return Distance(a.Center(), b.Center()) - (std::max(a.width, a.height) + std::max(b.width, b.height)) / 2;
}

/// All else acts as soon as it is touched.
bool WaitsForTheRelease(const Target& target) {
  static const std::set<std::string> patient{"item",          "grenades", "medicine", "inventory", "chat",
                                             "scores",        "pause",    "crouch",   "lie",       "aim",
                                             "shooting type", "call car", "open map"};
  return patient.contains(target.name);
}

void ExpectRoomForThumbs(Player player, const std::string& situation) {
  constexpr float smallest = 40, apart = 8;
  player.Picture(situation);
  std::vector<Target> targets = player.Ask(Targets);
  // With an empty list all the checks below would pass without having looked at anything.
  EXPECT_GE(targets.size(), 4u);
  for (const Target& target : targets)
    EXPECT_GE(std::min(target.place.width, target.place.height), smallest) << target.name << " " << situation;
  // The sizes are checked for all before this. Only the gaps spare the patient ones, since a thumb
  // can still slide off them before they act.
  std::erase_if(targets, WaitsForTheRelease);
  // Both loops run over the same vector, so comparing addresses takes each pair once and no target
  // with itself.
  for (const Target& one : targets)
    for (const Target& other : targets)
      if (&one < &other)
        EXPECT_GE(Gap(one.place, other.place), apart) << one.name << " and " << other.name << " " << situation;
}

void ChooseLeftHand(Player player) {
  player.Press("Escape");
  for (const char* button : {"Hud/Options", "Options/Controls", "Options/Layout", "Options/LeftHand"})
    player.Tap(button);
  // The first Escape opened the menu, and these three lead back out through the screens to the
  // game.
  for (int screen = 0; screen < 3; ++screen) player.Press("Escape");
}

/// The stick's thumb goes up onto "run", and stays there.
void ExpectToRunWithOneThumb(Tour& tour, Player player) {
  const auto touch = [&](TouchPhase phase, const char* control) {
    // The control must be visible in every phase, since its point is dereferenced. The wait after
    // it lets the game take in one phase before the next.
    player.Read([=] { Input::FeedTouch(5, phase, *OnScreen(control).Point()); });
    tour.Wait(1);
  };
  const auto speed = [] { return PlayerBehavior::MyPlayer()->tController->moveSpeed; };
  touch(TouchPhase::Began, "joystick");
  touch(TouchPhase::Moved, "run");
  // The thumb has been resting on "run" for a while by now, so the speed must hold without further
  // movement.
  EXPECT_GT(player.Ask(speed), 7);
  touch(TouchPhase::Ended, "run");
  EXPECT_EQ(player.Ask(speed), 0);
  EXPECT_FALSE(player.Ask([] { return PlayerBehavior::MyPlayer()->tController->isRunning; }));
}

void PutBeside(Player player, const char* vehicle) {
  player.Read([=] {
    const Ref<SceneObject> there = Scenes::FindObject("vehicles")->Child(vehicle);
    // The offset is in the vehicle's own space, so he stands 2 to its side whichever way it is
    // turned.
    PlayerBehavior::MyPlayer()->object.SetPosition(there->PointToWorld({-2, 0.1f, 0}));
  });
}

}  // namespace

TOUR(Thumbs) {
  // The start is taken by value, so changing the size here leaves the caller's alone.
  const auto onPhone = [](TourStart start) {
    start.width = 1334, start.height = 750;
    return start;
  };
  for (const char* hand : {"right", "left"}) {
    const auto look = [&](Player player, const std::string& situation) {
      tour.Wait(0.6);
      ExpectRoomForThumbs(player, Join(situation, ", ", hand));
    };
    const auto ride = [&](Player player, const std::string& situation) {
      player.WaitFor("car door");
      // Measured before and after boarding, because the set of controls changes with it.
      look(player, "before a " + situation);
      player.Tap("car door");
      player.WaitUntil("it is boarded", [] { return bool(PlayerBehavior::MyPlayer()->CurrentCar()); });
      tour.Wait(1);
      look(player, "in a " + situation);
    };
    Player ada = tour.Veteran(onPhone({.room = "island"})), bob = tour.Veteran({.room = "island"});
    tour.Wait(1);
    if (hand[0] == 'l') ChooseLeftHand(ada);
    look(ada, "on foot");
    ExpectToRunWithOneThumb(tour, ada);
    bob.Quit();

    // The room is emptied along with the change of scene, and both take effect at the restart.
    ada.Start().scene = "Level1", ada.Start().room = "";
    ada.Restart();
    ada.WaitForSpawn();
    ada.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition({47, 32.6f, -24.5f}); });
    ride(ada, "helicopter");

    for (const char* vehicle : {"_car_van", "Titanic_02"}) {
      ada.Start().scene = "Track";
      ada.Restart();
      ada.WaitForSpawn();
      PutBeside(ada, vehicle);
      ride(ada, vehicle);
    }
    ada.Quit();
  }
}

TOUR(ThumbsInAnOwnLayout) {
  Player ada = tour.Veteran({.scene = "Track", .stored = [](const std::string&) {
                               Preferences::SetText("KEY_SAVE_CarJoystick", "200 130 1 0 1 ");  // as large as can be
                               Preferences::SetText("KEY_SAVE_CarBoost", "100 256 0.5 1 0 ");   // switched off
                             }});
  for (const auto& [vehicle, control] : {std::pair("_car_van", "arrow_up"), {"Titanic_02", "fuel"}}) {
    ada.WaitForSpawn();
    PutBeside(ada, vehicle);
    ada.Tap("car door");
    ada.WaitUntil("it is boarded", [] { return bool(PlayerBehavior::MyPlayer()->CurrentCar()); });
    tour.Wait(1);
    // Each vehicle is asked for the control that drives it. The stored layout may enlarge the
    // joystick and switch off the boost, but must not cover or lose this one.
    EXPECT_TRUE(ada.CanTap(control)) << vehicle;
    EXPECT_FALSE(ada.CanTap("lightning")) << vehicle;
    // Takes him out of the vehicle, so that the next turn of the loop begins on foot.
    ada.Restart();
  }
}
