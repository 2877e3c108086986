/*
 * Moves vehicles in a tour, either with the keys a player would hold or by setting place and speed
 * directly. DriveThrough and Halt steer by keys and look at the vehicle after each frame; Put and
 * the two Rush functions skip the driving. The vehicle is that of the game that runs, so it is
 * read through the player's Ask, Read or WaitUntil.
 */
#include "support/TourDriving.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/physics/RigidBody.h"
#include "match/GameController.h"
#include "modes/race/RaceController.h"
#include "modes/race/RacePoint.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/titans/TitanBehavior.h"

namespace {
// Only for a player who sits in a vehicle; DriveThrough checks IsDriving before each use.
EntityBehavior& Driven() { return *PlayerBehavior::MyPlayer()->CurrentCar(); }
bool IsDriving() { return bool(PlayerBehavior::MyPlayer()->CurrentCar()); }
}  // namespace

void DriveThrough(Tour& tour, Player driver, const std::vector<Vector3>& places, float speed,
                  const std::function<void()>& look) {
  std::map<std::string, bool> held;
  const auto hold = [&](const std::string& key, bool isHeld) {
    // Only changes reach the keyboard: holding "W" for ten frames presses it once.
    if (std::exchange(held[key], isHeld) == isHeld) return;
    if (isHeld) driver.KeyDown(key);
    else driver.KeyUp(key);
  };
  double lastMoved = tour.Time(), backsUntil = 0, backsFor = 0.8;
  float aside = 0.6f;  // of the way ahead: past what he ran into, on the other side each time
  // Each place has its own limit of 45 s. If the driver loses his vehicle, the remaining places
  // are skipped without an error.
  for (const Vector3 place : places)
    for (const double limit = tour.Time() + 45; driver.Ask(IsDriving); look()) {
      Vector3 way = driver.Ask([&] { return Driven().object.PointToLocal(place); });
      // A place 12 away counts as reached when it lies behind him, but not when it lies ahead.
      if (std::hypot(way.x, way.z) < (way.z > 0 ? 8 : 16)) break;  // rather than to circle around it
      if (tour.Time() > limit) throw std::runtime_error(Join("he does not get to ", place.x, ", ", place.z));
      const float present = driver.Ask([] { return Driven().GetCurrentSpeed(); });
      // While he backs up, lastMoved lies in the future, and moving must not pull it back.
      if (present > 2) lastMoved = std::max(lastMoved, tour.Time());
      // Stuck for 1.5 s. If that happens at 10 s for the first time, he backs until 11.5 s and can
      // count as stuck again only after 13 s. The next time he backs for 2.2 s.
      if (tour.Time() > lastMoved + 1.5) {
        backsFor += 0.7;
        lastMoved = backsUntil = tour.Time() + backsFor;
        aside = -aside;
      }
      const bool goesBack = tour.Time() < backsUntil;
      // For 1.5 s after backing he aims beside the place: if it is 20 ahead, 12 to one side.
      if (!goesBack && tour.Time() < backsUntil + 1.5) way.x += aside * std::abs(way.z);
      // A place behind him is never "ahead", as the bound is then negative, so he keeps turning.
      // In reverse the steering is swapped.
      const bool isAhead = std::abs(way.x) < 0.04f * way.z, turnsRight = (way.x > 0) != goesBack;
      hold("D", !isAhead && turnsRight);
      hold("A", !isAhead && !turnsRight);
      // Between speed and speed + 12 he holds neither key and rolls.
      hold("S", goesBack || present > speed + 12);
      hold("W", !goesBack && present < speed);
      tour.Wait(tour.frameSeconds);
    }
  for (const char* key : {"W", "A", "S", "D"}) hold(key, false);
}

void Halt(Player driver) {
  driver.KeyDown("S");
  // Lets go before he stands, because "S" would then drive him backwards.
  driver.WaitUntil("he stands", [] { return Driven().GetCurrentSpeed() < 8; });
  driver.KeyUp("S");
  driver.WaitUntil("he stands still", [] { return Driven().GetCurrentSpeed() == 0; });
}

bool IsGameOfDrivers() { return GameController::IsPlaying(TypeGame::race | TypeGame::Boostball | GameTypes::Armoured); }

void Put(Player player, Vector3 place, float heading) {
  player.Read([&] {
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    const Ref<EntityBehavior> vehicle = me.CurrentCar();
    // On foot the heading is ignored.
    if (!vehicle) return me.object.SetPosition(place);
    vehicle->object.SetPose(place, Quaternion::Euler(0, heading, 0));
    if (const auto* mech = dynamic_cast<TitanBehavior*>(vehicle.Get()))  // its legs turn before they walk
      mech->bottomTitanPart->SetRotation(vehicle->object.Rotation());
    if (!vehicle->rigidCar) return;
    // Otherwise it would go on from the new place with its old speed and spin.
    vehicle->rigidCar->SetVelocity({});
    vehicle->rigidCar->SetAngularVelocity({});
  });
}

void RushToNextPoint(Tour& tour, const std::vector<Player>& racers) {
  tour.Wait(4);
  for (const Player& racer : racers) {
    racer.Read([] {
      const RaceController& race = *RaceController::instance;
      // Past the last checkpoint comes the finish: with 3 checkpoints, index 3 leads there.
      const int next = race.activeCheckPointIndex;
      const SceneObject& gate =
          next < std::ssize(race.checkPoints) ? race.checkPoints[next]->object : race.finish->object;
      // Starts 6 before the gate at a speed of 30, so he passes it well within the 0.6 s that
      // follow.
      Driven().object.SetPose(gate.Position() - gate.Forward() * 6 + Vector3::Up * 0.4f, gate.Rotation());
      Driven().object.Find<RigidBody>()->SetVelocity(gate.Forward() * 30);
    });
    tour.Wait(0.6);
  }
}

void RushThroughLap(Tour& tour, const std::vector<Player>& racers) {
  // With two racers each round takes 4 + 2 * 0.6 = 5.2 s, and the lap 20.8 s.
  for (int point = 0; point < 4; ++point) RushToNextPoint(tour, racers);
}
