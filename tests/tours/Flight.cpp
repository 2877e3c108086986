/*
 * Flies helicopters with the keys a player would use, and ends with a descent by parachute. FlyTo
 * steers by reading position and speed and holding or releasing keys until the machine hovers at
 * the place. The first two tours use it to take off, land, fight and sink, and then look at the
 * helicopter from the other players' games, where it must be in the same place and state. Both
 * wait at the end until the lost helicopter is back where it began.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/physics/RigidBody.h"
#include "hud/status/ParachuteHud.h"
#include "support/TourFighting.h"
#include "support/TourStreets.h"
#include "vehicles/helicopters/HeliController.h"
#include "vehicles/helicopters/HelicopterBehavior.h"

namespace {

// Height of the landing pad. The landing is judged by it as well.
constexpr float lookoutRoof = 32.5f;

HelicopterBehavior& FlownBy(const std::string& pilot) {
  // The pilot must be sitting in something, and a cast to a reference throws if that is no
  // helicopter.
  return dynamic_cast<HelicopterBehavior&>(*CharacterOf(pilot).CurrentCar());
}
bool IsFlying() { return PlayerBehavior::MyPlayer()->inHelic; }

/// Thumbs on the keys, again and again, until it hangs over that place at that height.
void FlyTo(Tour& tour, Player pilot, Vector3 place, float within = 3) {
  std::map<std::string, bool> held;
  const auto hold = [&](const std::string& key, bool isDown) {
    // Sends a key event just when the state changes. A key not used so far counts as released,
    // because the map creates it as false.
    if (std::exchange(held[key], isDown) == isDown) return;
    if (isDown) pilot.KeyDown(key);
    else pilot.KeyUp(key);
  };
  // Gives up after 600 moves of a tenth of a second, without an error. Callers find out from their
  // own checks.
  for (int moves = 0; moves < 600; ++moves) {
    // Both are turned into the helicopter's own frame, so the keys fit whichever way it faces.
    const auto [way, speed] = pilot.Ask([&] {
      HelicopterBehavior& mine = FlownBy(PlayerBehavior::MyPlayer()->props->nickname);
      return std::pair(mine.object.DirectionToLocal(place - mine.object.Position()),
                       mine.object.DirectionToLocal(mine.rigidCar->Velocity()));
    });
    if (way.Length() < within && speed.Length() < 1.5f) break;
    const Vector3 wanted = way * 0.35f - speed;
    // Climbing starts at a small difference and sinking at a larger one, so it tends to stay up.
    hold("W", wanted.y > 0.3f);
    hold("S", wanted.y < -1.5f);
    hold("I", wanted.z > 1);
    hold("K", wanted.z < -1);
    hold("L", wanted.x > 1);
    hold("J", wanted.x < -1);
    tour.Wait(0.1);
  }
  // Whatever is still held is let go, or it would fly on after the return.
  for (const auto& [key, isDown] : held)
    if (isDown) pilot.KeyUp(key);
}

}  // namespace

TOUR(Flight) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "Level1", .room = "flight", .mode = TypeGame::normal};
  const Vector3 pad{49.3f, lookoutRoof, -23.7f}, overStreet{0, 24, -20};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  ada.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(pad + Vector3{-2.3f, 0.1f, -0.8f}); });
  ada.WaitFor("car door");
  ada.Picture("on the roof");
  ada.Press("E");
  ada.WaitUntil("she is in", IsFlying);
  ada.HoldOn("arrow_up", 4);
  FlyTo(tour, ada, overStreet);
  ada.Picture("over the street");
  const Vector3 there = ada.Place();
  // Bob's game must show the helicopter within three units of where Ada's has it.
  EXPECT_LT(Distance(bob.Ask([] { return FlownBy("Ada").object.Position(); }), there), 3);
  bob.TurnTo([] { return FlownBy("Ada").object.Position() + Vector3::Up * 1.5f; });
  bob.Picture("seen from the plaza");

  // First to a point nine units above the pad, then down, so that it does not come in sideways
  // against the building.
  FlyTo(tour, ada, pad + Vector3::Up * 9);
  FlyTo(tour, ada, pad, 1);
  ada.WaitUntil("she has landed", [&] { return FlownBy("Ada").object.Position().y < lookoutRoof + 0.1f; }, 10);
  ada.Press("E");
  ada.WaitUntil("she is out", [] { return !IsFlying(); });
  tour.Wait(1);
  ada.Picture("landed");
  EXPECT_GT(ada.Place().y, lookoutRoof - 0.1f);
  ada.WaitFor("car door");
  ada.Press("E");
  ada.WaitUntil("she is in again", IsFlying);
  ada.Hold("W", 4);
  FlyTo(tour, ada, overStreet);

  Player cleo = tour.Veteran(start);
  // Cleo joins while the helicopter is in the air, so her game has to learn from the others who
  // sits in it and that its engine is running.
  cleo.WaitUntil("she sees her fly", [] { return bool(CharacterOf("Ada").CurrentCar()); });
  cleo.TurnTo([] { return FlownBy("Ada").object.Position() + Vector3::Up * 1.5f; });
  tour.Wait(1);
  cleo.Picture("a late joiner");
  EXPECT_GT(cleo.Ask([] { return FlownBy("Ada").heliContollerScript->GetEngineForceValue(); }), 0.5f);

  // From here on the helicopter is found by its network id, which works in every player's game and
  // does not need Ada to be in it.
  const int view = ada.Ask([] { return FlownBy("Ada").viewId(); });
  const auto helicopter = [=]() -> HelicopterBehavior& {
    return *NetView::Find(view)->object.Find<HelicopterBehavior>();
  };
  WalkThroughStreets(bob, {0, 0, 0});
  FlyTo(tour, ada, overStreet);  // where he sees it
  // Stops as soon as it is a wreck in Bob's game, or after 60 bursts.
  for (int burst = 0; burst < 60 && !bob.Ask([&] { return helicopter().isDead(); }); ++burst) {
    bob.TurnTo([&] { return helicopter().object.Position() + Vector3::Up * 1.5f; });
    bob.Hold("Left Mouse", 0.8);
  }
  ada.WaitUntil(
      "it is a wreck, and she is dead", [&] { return helicopter().isDead() && PlayerBehavior::MyPlayer()->isDead(); },
      1);
  tour.Wait(0.7);
  bob.Picture("shot down");
  tour.Wait(4);
  // The wreck must have come down for all three, not just for the one who shot.
  for (const Player& player : {ada, bob, cleo})
    EXPECT_LT(player.Ask([&] { return helicopter().object.Position().y; }), 6) << player.Name();
  bob.Picture("wreck");
  tour.Pass(33);
  // By now it must be back on its pad in each game.
  for (const Player& player : {ada, bob, cleo})
    EXPECT_LT(Distance(player.Ask([&] { return helicopter().object.Position(); }), pad), 0.2f) << player.Name();
}

TOUR(Gunship) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "Track", .room = "gunship", .mode = TypeGame::normal};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  ada.Read([] { PlayerBehavior::MyPlayer()->object.SetPosition({-5.3f, 0.1f, -17.5f}); });
  bob.Read([] { PlayerBehavior::MyPlayer()->object.SetPosition({-3, 0.1f, 22}); });
  ada.WaitFor("car door");
  ada.Press("E");
  ada.WaitUntil("she is in", IsFlying);
  FlyTo(tour, ada, {-3, 9, -18});
  // Run in Bob's game, so it tells about Bob's own health.
  const auto isHurt = [] { return PlayerBehavior::MyPlayer()->health() < PlayerBehavior::MyPlayer()->maxHealth(); };
  for (int burst = 0; burst < 10 && !bob.Ask(isHurt); ++burst) {
    ada.TurnTo(bob);
    ada.Hold("Left Mouse", 0.6);
    if (burst == 0) ada.Picture("aiming");
  }
  EXPECT_TRUE(bob.Ask(isHurt));
  // A count below 60 shows that the shots came from the helicopter and not from a weapon of her
  // own.
  EXPECT_LT(ada.Ask([] { return FlownBy("Ada").countBulletCar(); }), 60);

  // She lets it drop into the lake.
  FlyTo(tour, ada, {108, 12, -18}, 6);
  ada.Hold("S", 2);
  ada.WaitUntil("it sinks, and she with it", [] { return PlayerBehavior::MyPlayer()->isDead(); }, 20);
  ada.Picture("sunk");
  tour.Pass(35);
  // Looked up by name, since nobody is flying it now. It must be back at its first place.
  EXPECT_LT(bob.Ask([] { return Distance(Scenes::FindObject("Helicopter_military")->Position(), {-3, 0, -18}); }),
            0.2f);
}

/// Whoever would come down in the water is told how to get away from it.
TOUR(Parachute) {
  Player ada = tour.Veteran({.room = "parachute"});
  ada.Read([] {
    // High in the air and turned by 90 degrees, which makes her face along x.
    PlayerBehavior::MyPlayer()->object.SetPose({0, 25, 0}, Quaternion::Euler(0, 90, 0));
    PlayerBehavior::MyPlayer()->ParachuteStage(true);
  });
  tour.Wait(1.5);
  EXPECT_TRUE(ada.Sees("Parachute/Water"));
  ada.Picture("towards the water");
  ada.KeyDown("W");
  // The warning must go while she is still gliding, so this wait comes before the one for the
  // landing.
  ada.WaitUntil("he would land on the island", [] { return !ParachuteHud::instance->waterWarning->IsActive(); }, 3);
  ada.WaitUntil("he has landed", [] { return PlayerBehavior::MyPlayer()->isGrounded(); }, 10);
  ada.KeyUp("W");
  EXPECT_FALSE(ada.Sees("Parachute/Water"));
}
