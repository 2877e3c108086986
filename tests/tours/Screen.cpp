/*
 * Brings one or two real clients into situations that compete for the screen, such as death, a
 * pause, a car, the map or the end of a round, and checks which controls can then be seen or
 * tapped. What is passed to Ask and Read works on the game of that player directly, while key
 * presses and taps go the way of a user. Within a tour each step builds on the state that the one
 * before has left, and the short waits let the screen catch up.
 */
#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/status/rednessScreen.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"
#include "support/TourFighting.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/firing/BaseWeapon.h"
#include "world/map/MapWindow.h"

// What a player sees follows from the moment alone, whatever he has opened and closed before.

namespace {

// Needs a character in the game that asks, so it belongs inside Ask, Read or WaitUntil, after the
// player has spawned.
PlayerBehavior& OwnBody() { return *PlayerBehavior::MyPlayer(); }

void DieHere() { OwnBody().GetDamage(1000, DamageType::Special, 1); }

// Empty hands give an empty name, so the weapon before and after can be compared without a special
// case.
std::string HeldWeapon() {
  return InventoryController::WeaponInHands() ? InventoryController::WeaponInHands()->name : "";
}

}  // namespace

TOUR(ScreenOfTheDead) {
  Player ada = tour.Veteran({.room = "screen"}), bob = tour.Veteran({.room = "screen"});
  // Deadly damage is dealt only once, so it must not fall into the time in which she is immortal.
  ada.WaitUntil("she can be hurt", [] { return !OwnBody().IsImmortal(); });
  ada.Read(DieHere);
  tour.Wait(0.5);
  ada.Press("Escape");
  ada.WaitFor("Hud/Resume");
  // The second press closes the pause again. This is the moment at which the controls of the
  // living could wrongly come back.
  ada.Press("Escape");
  tour.Wait(0.5);
  for (const char* control : {"joystick", "fire", "inventory", "medicine"}) EXPECT_FALSE(ada.Sees(control)) << control;
  ada.Picture("dead after a pause");
  ada.WaitForSpawn();
  for (const char* control : {"joystick", "fire", "inventory", "pause"}) EXPECT_TRUE(ada.CanTap(control)) << control;

  ada.Read(JetpackBehavior::ActivateNewBalloon);
  tour.Wait(0.1);
  const auto flies = [] { return WalkWindow::instance->jetpackButton->IsActive(); };
  EXPECT_TRUE(ada.Ask(flies));
  tour.Wait(1);  // until she stands
  ada.Press("C");
  // Crouching is confirmed first, or the check below could pass merely because the key had not yet
  // worked.
  ada.WaitUntil("she crouches", [] { return OwnBody().tController->playerState == PlayerState::Crouch; }, 2);
  tour.Wait(0.1);
  EXPECT_FALSE(ada.Ask(flies)) << "who crouches cannot fly";

  // The round is ended in both games, each through its own timer.
  for (Player player : {ada, bob}) player.Read([] { RoomTimer::instance->EndTimerImmidetly(); });
  for (Player player : {ada, bob}) {
    player.WaitFor("Hud/PlayOn");
    EXPECT_FALSE(player.Sees("joystick"));
    player.Tap("Hud/PlayOn");
    player.WaitForSpawn();
    player.WaitFor("joystick");
    // The mark of the ended round has to be gone after the new spawn, not just its window.
    EXPECT_FALSE(player.Ask([] { return GameInfoWindow::instance->roundEnded; }));
  }
}

/// The water ends his swimming no more once he sits in a car.
TOUR(ScreenAfterASwimToACar) {
  Player ada = tour.Veteran({.scene = "Track"});
  // The point is given in the van's own space, 1.9 m to one side of its middle, and so stays at
  // the door however the van is turned.
  const auto van = [] { return Scenes::FindObject("vehicles")->Child("_car_van")->PointToWorld({-1.9f, 0, 0}); };
  ada.WalkTo(ada.Ask(van), 0.5f);
  ada.WaitFor("car door");
  const std::string before = ada.Ask(HeldWeapon);
  // Both happen in one call, so he gets in while the water still holds him.
  ada.Read([] {
    OwnBody().SetInWater(true);
    OwnBody().GetInCar();
  });
  ada.WaitUntil("she drives", [] { return OwnBody().IsDriver(); });
  // Gives anything the water left behind time to act while she is at the wheel.
  tour.Wait(2);
  ada.Press("E");
  ada.WaitFor("joystick");
  for (const char* control : {"fire", "throw", "crouch", "grenades", "medicine"}) ada.WaitFor(control, 1);
  EXPECT_EQ(ada.Ask(HeldWeapon), before);
}

TOUR(NewLeaders) {
  Player ada = tour.Veteran({.room = "leaders"});
  tour.Veteran({.room = "leaders"});
  const auto news = [] { return GameTopWindow::instance->leaderHud->labeltText->color.a > 0; };
  ada.WaitUntil("both are there", [] { return GameController::Players().size() == 2; });
  // Forty changes of leader come at once. Shown one after another within the 13 seconds below,
  // each would have less than a third of a second.
  ada.Read([] {
    for (int i = 0; i < 20; ++i)
      for (const char* name : {"Ada", "Bob"}) GameTopWindow::instance->SetLeader(CharacterOf(name));
  });
  tour.Wait(1);
  EXPECT_TRUE(ada.Ask(news));
  tour.Wait(12);
  EXPECT_FALSE(ada.Ask(news)) << "only the last of them is still told of";
}

TOUR(ScreenOfRiders) {
  const TourStart start{.scene = "Track", .room = "riders", .mode = TypeGame::normal};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  // The return type has to be spelled out, because a lambda would otherwise return a copy of the
  // vehicle instead of a reference.
  const auto van = []() -> EntityBehavior& {
    return *Scenes::FindObject("vehicles")->Child("_car_van")->Find<EntityBehavior>();
  };
  for (Player player : {ada, bob}) {
    const float side = player.Name() == "Ada" ? -1 : 1;
    // First to a point beside the rear and then along the side to the door, so the van is not in
    // the way. Ada is seated before Bob sets out.
    player.WalkTo(player.Ask([&] { return van().object.PointToWorld({2.4f * side, 0, -3.6f}); }));
    player.WalkTo(player.Ask([&] { return van().object.PointToWorld({1.9f * side, 0, 0}); }), 0.5f);
    player.WaitFor("car door");
    player.Press("E");
    player.WaitUntil("he sits", [] { return OwnBody().inCar; });
  }
  tour.Wait(1);
  const std::string before = bob.Ask(HeldWeapon);
  bob.Press("2");
  // Compares with the weapon he held before instead of a fixed name, so it does not matter which
  // one that was.
  bob.WaitUntil("the passenger has changed his weapon", [&] { return HeldWeapon() != before; }, 3);
  bob.Picture("passenger");
  for (Player player : {ada, bob}) {
    EXPECT_FALSE(player.Sees("joystick"));
    player.Press("I");
    player.WaitFor("Inventory/Title");
    player.Picture(player.Name() + " sorts his things");
    player.Press("I");
  }

  // He is put out while he reads the map, and healed.
  bob.Read([] {
    // The damage has to leave him alive but hurt, as the redness checked at the end comes from it.
    OwnBody().GetDamage(80, DamageType::Special, 1);
    MapWindow::instance->ShowWorldMap();
  });
  tour.Wait(0.5);
  bob.Read([] { OwnBody().GetOutOfCar(false); });
  bob.Read([] { OwnBody().SetHealth(OwnBody().maxHealth()); });
  tour.Wait(0.5);
  // The map is still open, so leaving the car must not bring the controls up over it.
  EXPECT_FALSE(bob.Sees("joystick"));
  bob.Press("Escape");
  for (const char* control : {"joystick", "fire", "inventory"}) bob.WaitFor(control, 2);
  tour.Wait(2);
  // He was healed while the map covered the screen, and still nothing of the red may remain.
  EXPECT_EQ(bob.Ask([] { return rednessScreen::inst->sprite->color.a; }), 0);
  EXPECT_FALSE(bob.Sees("wheel"));
}
