#include "npc/traffic/Traffic.h"

#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Scenes.h"
#include "npc/traffic/StreetDriver.h"
#include "npc/traffic/TrafficCar.h"
#include "support/Tour.h"
#include "vehicles/cars/CarBehavior.h"

namespace {

PlayerBehavior& Pedestrian() { return *PlayerBehavior::MyPlayer(); }

/// With the half of a street before it, and nothing in its way.
Ref<TrafficCar> CarInAStreet() {
  for (const Ref<TrafficCar>& car : Traffic::instance->cars) {
    const Vector3 place = car->object.Position(), forward = car->object.Forward();
    const float left = Repeat(-Dot(place, forward), CityPlan::pitch);  // to the next crossing
    if (car->IsDriven() && left > 40 && left < 60 && std::max(std::abs(forward.x), std::abs(forward.z)) > 0.999f)
      return car;
  }
  return nullptr;
}

}  // namespace

TOUR(Traffic) {
  Player ada = tour.Veteran({.scene = "Level1"});
  ada.WaitUntil("a car comes down a street", [] { return bool(CarInAStreet()); }, 30);
  const TrafficCar* car = ada.Ask([] { return CarInAStreet().Get(); });
  ada.Read([&] { Pedestrian().object.SetPosition(car->object.PointToWorld({0, 0.1f, 22})); });
  ada.TurnTo([=] { return car->object.Position() + Vector3::Up; });
  ada.Picture("comes");
  tour.Wait(3);
  ada.Picture("waits");
  EXPECT_EQ(ada.Ask([] { return Pedestrian().health() == Pedestrian().maxHealth(); }), true);
  const Vector3 place = ada.Ask([=] { return car->object.Position(); });
  tour.Wait(1);
  EXPECT_LT(Distance(place, ada.Ask([=] { return car->object.Position(); })), 0.1f);
  ada.WalkTo(ada.Ask([=] { return car->object.PointToWorld({-2, 0, 2}); }), 0.5f);
  ada.WaitFor("car door");
  ada.TurnTo([=] { return car->object.Position() + Vector3::Up; });
  ada.Picture("door");
  ada.Press("E");
  ada.WaitUntil("she drives", [] { return Pedestrian().inCar; });
  tour.Wait(0.7);
  ada.Picture("taken");
  tour.Wait(1.5);
  ada.Picture("flees");
}
