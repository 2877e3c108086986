/*
 * Plays the deeds with vehicles on the track scene: driving, running over, shooting from them and
 * at them, and the loop. TakeTheWheel brings a player into a vehicle found by its name and StepOut
 * ends the ride. The second row still drives the van of the first and leaves it at the end, so
 * these two belong together. The wreck rows put Bob at the wheel and Ada on foot beside him, which
 * needs her to have stepped out before.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/physics/RigidBody.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "tours/deeds/Deeds.h"
#include "vehicles/EntityBehavior.h"

namespace {

// Looks the vehicle up in the game that runs the call, so it is used only inside lambdas. The name
// has to exist in the scene and carry an EntityBehavior, since both are dereferenced.
EntityBehavior& Parked(const char* id) { return *Scenes::FindObject(id)->Find<EntityBehavior>(); }

void TakeTheWheel(DeedsDay& day, Player driver, const char* id) {
  // Bob may have died in the row before, and then has to be back before he can be placed. The spot
  // is in the vehicle's own axes, two metres to its side, however it is turned.
  driver.WaitForSpawn();
  Put(driver, driver.Ask([&] { return Parked(id).object.PointToWorld({-2, 0.1f, 0}); }));
  day.tour.Wait(1);  // until this one is offered
  driver.WaitFor("car door");
  driver.Press("E");
  driver.WaitUntil("he drives", [] { return bool(PlayerBehavior::MyPlayer()->CurrentCar()); });
  day.tour.Wait(1.5);
}

void StepOut(Player driver) {
  driver.Press("E");
  driver.WaitUntil("he is out", [] { return !PlayerBehavior::MyPlayer()->CurrentCar(); });
}

/// It burns until it blows up.
void WreckUnderBob(DeedsDay& day, const char* id, float height) {
  TakeTheWheel(day, day.bob, id);
  // A fifth is left, 200 of 1000, so that a short burst is enough to finish it. It is set in the
  // game of Bob, who drives it, while the wreck is awaited in Ada's.
  day.bob.Read([&] { Parked(id).SetHealth(Parked(id).maxHealth() / 5); });
  const Vector3 place = day.bob.Place();
  Put(day.ada, place + Vector3{-9, 0.1f, 0});
  day.tour.Wait(1);
  // The height is above Bob's place and fits the vehicle: 0.5 for the low motorbike, 0.8 for the
  // car, 1.5 for the helicopter.
  day.ada.TurnTo(place + Vector3::Up * height);
  day.ada.Hold("Left Mouse", 0.3);
  // The burst ends long before the blast, hence the 12 seconds. Bob stays inside, which is why
  // these rows count him as well as the wreck.
  day.ada.WaitUntil("it is a wreck", [&] { return Parked(id).isDead(); }, 12);
}

const DeedTable onTheTrack{
    {{"drives", "TravelInCar*60",
      [](DeedsDay& day) {
        TakeTheWheel(day, day.ada, "_car_van");
        // From z -40 to 25 are 65 metres, within the 6 by which a way may differ from the 60
        // named.
        Put(day.ada, {45, 0.3f, -40});
        DriveThrough(day.tour, day.ada, {{45, 0, 25}}, 60);
      }},
     {"runs somebody over", "killOnlinePlayers car_kills medals Quests/Defeat",
      [](DeedsDay& day) {
        day.bob.WaitForSpawn();
        Put(day.ada, {45, 0.3f, -40});
        Put(day.bob, {45, 0.1f, -15});
        day.tour.Wait(0.5);
        // Bob stands 25 metres ahead, so at 25 metres a second she reaches him after about one; W
        // keeps the van from slowing down before that.
        day.ada.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->rigidCar->SetVelocity({0, 0, 25}); });
        day.ada.KeyDown("W");
        day.bob.WaitUntil("he is run over", [] { return PlayerBehavior::MyPlayer()->isDead(); }, 8);
        day.ada.KeyUp("W");
        Halt(day.ada);
        // The next row gets into another vehicle with the same key, so she must be on foot when it
        // begins.
        StepOut(day.ada);
      }},
     {"uses a vehicle's gun", "killOnlinePlayers gunner_kills Quests/Defeat",
      [](DeedsDay& day) {
        TakeTheWheel(day, day.ada, "_car_pickup");
        Put(day.ada, {45, 0.3f, -40});
        // He was run over in the row before. Until he is back and no longer immortal, neither the
        // lowered health nor the shots would lead to a kill.
        day.bob.WaitUntil("he can be hurt", [] {
          return !PlayerBehavior::MyPlayer()->isDead() && !PlayerBehavior::MyPlayer()->IsImmortal();
        });
        Put(day.bob, {45, 0.1f, -25});
        day.bob.Read([] { PlayerBehavior::MyPlayer()->SetHealth(1); });
        day.tour.Wait(1);
        for (int i = 0; i < 5 && !day.bob.Ask([] { return PlayerBehavior::MyPlayer()->isDead(); }); ++i) {
          // Aimed afresh for each burst of a second, five at most. Whether he is dead is asked in
          // his own game.
          day.ada.TurnTo(day.bob);
          day.ada.Hold("Left Mouse", 1);
        }
        StepOut(day.ada);
      }},
     {"shoots at a car with a driver", "killOnlinePlayers car_wrecks rifle_kills Quests/Defeat",
      [](DeedsDay& day) { WreckUnderBob(day, "_car_sport", 0.8f); }},
     {"shoots at a motorbike", "killOnlinePlayers bike_wrecks rifle_kills Quests/Defeat",
      [](DeedsDay& day) { WreckUnderBob(day, "_moto_street", 0.5f); }},
     {"shoots at a helicopter", "killOnlinePlayers helicopter_wrecks rifle_kills Quests/Defeat",
      [](DeedsDay& day) { WreckUnderBob(day, "Helicopter_military", 1.5f); }},
     {"drives through a loop", "loops medals", [](DeedsDay& day) {
        TakeTheWheel(day, day.ada, "_car_muscle_Race");
        Put(day.ada, {-24, 0.3f, -85});
        // The first point lies 50 metres ahead, which leaves room to gather speed, and the key
        // held afterwards carries her on past the last one. She stays in the car, as no row
        // follows.
        DriveThrough(day.tour, day.ada, {{-24, 0, -35}, {-24, 0, -10}, {-24, 0, 20}}, 200);
        day.ada.Hold("W", 3);
      }}}};

}  // namespace

TOUR(DeedsOnTheTrack) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "Track", .room = "deeds", .mode = TypeGame::normal};
  const Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  onTheTrack.Try({tour, ada, bob});
}
