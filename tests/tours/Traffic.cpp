/*
 * Runs the city's street traffic in one player's game and then across several games that share a
 * room. The helpers read `Traffic::instance` and the local player, so they have to run inside a
 * lambda or function handed to a player, in that player's own game. `WaitForCar` yields an index
 * into `cars`, which the later steps pass on to address the same car, also from another player's
 * game. The online tour goes from smooth motion over a taken car and a frightened driver to one
 * player leaving and another arriving late.
 */
#include "npc/traffic/Traffic.h"

#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "npc/traffic/StreetDriver.h"
#include "npc/traffic/TrafficCar.h"
#include "support/Tour.h"
#include "vehicles/cars/CarBehavior.h"

namespace {

PlayerBehavior& Pedestrian() { return *PlayerBehavior::MyPlayer(); }
TrafficCar& Car(int number) { return *Traffic::instance->cars[number]; }

/// The number of one near him with half a street before it, or -1.
int CarInAStreet() {
  for (int car = 0; car < std::ssize(Traffic::instance->cars); ++car) {
    const Vector3 place = Car(car).object.Position(), forward = Car(car).object.Forward();
    // The distance left to the next multiple of the pitch in the direction of travel. Were the
    // pitch 100, a car at 30 that drives towards 100 would have Repeat(-30, 100) = 70 to go.
    const float toCrossing = Repeat(-Dot(place, forward), CityPlan::pitch);
    // The larger part of the heading exceeds 0.999 only within some 2.5 degrees of an axis, which
    // rules out cars that are turning.
    const bool isStraight = std::max(std::abs(forward.x), std::abs(forward.z)) > 0.999f;
    const bool isNear = Distance(place, Pedestrian().object.Position()) < 60;  // from afar he hears of it less often
    // At least 40 m must be left, because `StepInFrontOf` puts the player 22 m ahead and he should
    // still stand well before the crossing.
    if (Car(car).IsDriven() && isNear && isStraight && toCrossing > 40 && toCrossing < 60) return car;
  }
  return -1;
}

int WaitForCar(Player player) {
  player.WaitUntil("a car comes down a street", [] { return CarInAStreet() >= 0; }, 90);
  return player.Ask(CarInAStreet);
}

/// It waits for who stands before it.
void StepInFrontOf(Tour& tour, Player player, int car) {
  player.Read([=] { Pedestrian().object.SetPosition(Car(car).object.PointToWorld({0, 0.1f, 22})); });
  tour.Wait(3);
  player.TurnTo([=] { return Car(car).object.Position() + Vector3::Up; });
  // Full health shows that the car stopped without hitting him.
  EXPECT_TRUE(player.Ask([] { return Pedestrian().health() == Pedestrian().maxHealth(); }));
}

void Take(Tour& tour, Player player, int car) {
  StepInFrontOf(tour, player, car);
  player.Picture("waits");
  player.WalkTo(player.Ask([=] { return Car(car).object.PointToWorld({-2, 0, 2}); }), 0.5f);
  player.WaitFor("car door");
  player.Press("E");
  player.WaitUntil("he drives", [] { return Pedestrian().IsDriver(); });
  // `IsDriven` speaks of the driver from the traffic, so it is false although the player sits at
  // the wheel.
  EXPECT_FALSE(player.Ask([=] { return Car(car).IsDriven(); }));
  tour.Wait(2);
  player.Picture("its driver flees");
}

/// For two minutes none stands for long, and none is in another.
void ExpectThatItFlows(Player player) {
  constexpr double longest = 25;
  std::map<const TrafficCar*, std::pair<Vector3, double>> halts;
  const double end = player.Ask(&Clock::GameTime) + 120;
  // The limit of 130 lies above the 120 seconds watched, so the condition can become true before
  // the wait runs out.
  player.WaitUntil(
      "time has passed",
      [&] {
        for (const Ref<TrafficCar>& car : Traffic::instance->cars) {
          const Vector3 place = car->object.Position();
          auto& [halt, since] = halts[car.Get()];
          // `halt` is an anchor and not the last position: a slow car also counts as moving once
          // it is half a metre from it. A car that halts at 100 s is reported at the first look
          // after 125 s.
          if (Distance(halt, place) > 0.5f) halt = place, since = Clock::GameTime();
          if (Clock::GameTime() > since + longest)
            throw std::runtime_error(Join("a car stands at ", place.x, ", ", place.z));
          for (const Ref<TrafficCar>& other : Traffic::instance->cars)
            if (other != car && Distance(other->object.Position(), place) < 1.8f)
              throw std::runtime_error(Join("two cars are one at ", place.x, ", ", place.z));
        }
        return Clock::GameTime() > end;
      },
      130);
}

}  // namespace

TOUR(Traffic) {
  Player ada = tour.Veteran({.scene = "Level1"});
  ada.Read([] { Pedestrian().object.SetPosition(CityPlan::WalkAround(3, 4)[0] + Vector3::Up * 0.2f); });
  // This comes before `Take`, which makes a car stand still and would disturb the count of halts.
  ExpectThatItFlows(ada);
  Take(tour, ada, WaitForCar(ada));
}

TOUR(TrafficOnline) {
  tour.SetDelay(0.1);
  // The shared room name brings everybody who starts with this into the same match.
  const TourStart start{.scene = "Level1", .room = "traffic", .mode = TypeGame::normal};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  const auto placeOf = [](Player player, int car) { return player.Ask([=] { return Car(car).object.Position(); }); };

  // A jump is a step that differs much from the one before.
  const int seen = WaitForCar(bob);
  // The two games are asked one after the other and hear of each other with a delay, so a moving
  // car may be a little apart in them.
  for (int car = 0; car < 8; ++car) EXPECT_LT(Distance(placeOf(ada, car), placeOf(bob, car)), 2.5f);
  Vector3 place = placeOf(bob, seen);
  float before = 0;
  for (int i = 0; i < 60; ++i) {
    tour.Wait(tour.frameSeconds);
    const float step = Distance(std::exchange(place, placeOf(bob, seen)), place);
    // The first step has none before it to compare with. After a step of 0.20 m, one of 0.25 m
    // passes and one of 0.35 m does not.
    if (i > 0) EXPECT_NEAR(step, before, 0.1f);
    before = step;
  }

  // The car watched above has driven on meanwhile, so another is looked for.
  const int taken = WaitForCar(bob);
  Take(tour, bob, taken);
  EXPECT_FALSE(ada.Ask([=] { return Car(taken).IsDriven(); }));
  bob.Press("E");
  bob.WaitUntil("he is out", [] { return !Pedestrian().inCar; });
  bob.WaitUntil("somebody else drives it", [=] { return Car(taken).IsDriven(); }, 45);

  const int shotAt = WaitForCar(bob);
  StepInFrontOf(tour, bob, shotAt);
  bob.Hold("Left Mouse", 0.5);
  tour.Wait(1);
  bob.Picture("shot at");
  for (Player player : {ada, bob}) EXPECT_FALSE(player.Ask([=] { return Car(shotAt).IsDriven(); }));

  ada.Quit();
  // What she had led is not taken for left behind, which goes home after half a minute.
  const double end = bob.Ask(&Clock::GameTime) + 32;
  bob.WaitUntil(
      "the cars have driven on",
      [&] {
        // Only a car that still has its driver may not be that deep; one without a driver is free
        // to go.
        for (const Ref<TrafficCar>& car : Traffic::instance->cars)
          if (car->IsDriven() && car->object.Position().y < -10)
            throw std::runtime_error("a car goes home as it drives");
        return Clock::GameTime() > end;
      },
      40);
  Player cleo = tour.Veteran(start);
  for (Player player : {bob, cleo})
    player.WaitUntil(
        "all cars drive", [] { return std::ranges::all_of(Traffic::instance->cars, &TrafficCar::IsDriven); }, 45);
  const int other = WaitForCar(cleo);
  place = placeOf(cleo, other);
  tour.Wait(1);
  // Agreeing that the cars have drivers is not enough: in the newcomer's game they have to move as
  // well.
  EXPECT_GT(Distance(place, placeOf(cleo, other)), 1);
}
