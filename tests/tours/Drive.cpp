#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "support/Tour.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"

namespace {

CarBehavior& TheVan() { return *Scenes::FindObject("vehicles")->Child("_car_van")->Find<CarBehavior>(); }
PlayerBehavior& Myself() { return *PlayerBehavior::MyPlayer(); }
EntityBehavior& MyRide() { return *Myself().CurrentCar(); }
bool IsRiding() { return Myself().inCar; }

TourStart OnTheTrack() { return {.scene = "Track", .room = "track", .mode = TypeGame::normal}; }

void WalkToDoor(Player player, const std::function<EntityBehavior&()>& car, float side = -1) {
  player.WalkTo(player.Ask([&] { return car().object.PointToWorld({2.4f * side, 0, -3.6f}); }));
  player.WalkTo(player.Ask([&] { return car().object.PointToWorld({1.9f * side, 0, 0}); }), 0.5f);
  player.WaitFor("car door");
}

/// With the gas held, from one place to the next.
void DriveThrough(
    Tour& tour, Player driver, const std::vector<Vector3>& places, const std::function<void()>& look = [] {}) {
  driver.KeyDown("W");
  std::string held;
  for (const Vector3 place : places)
    for (const double limit = tour.Time() + 15;; look()) {
      const Vector3 way = driver.Ask([&] { return MyRide().object.PointToLocal(place); });
      if (std::hypot(way.x, way.z) < 8) break;
      if (tour.Time() > limit) throw std::runtime_error(Join("he does not get to ", place.x, ", ", place.z));
      const std::string key = std::abs(way.x) < 0.07f * way.z ? "" : way.x > 0 ? "D" : "A";
      if (key != held && !held.empty()) driver.KeyUp(held);
      if (key != held && !key.empty()) driver.KeyDown(key);
      held = key;
      tour.Wait(tour.frameSeconds);
    }
  if (!held.empty()) driver.KeyUp(held);
  driver.KeyUp("W");
}

void Halt(Player driver) {
  driver.KeyDown("S");
  driver.WaitUntil("he stands", [] { return MyRide().GetCurrentSpeed() < 5; });
  driver.KeyUp("S");
  driver.WaitUntil("he stands still", [] { return MyRide().GetCurrentSpeed() == 0; });
}

std::vector<Vector3> ALap() {
  std::vector<Vector3> places{{45, 0, -15}, {45, 0, 25}};
  for (const float end : {1.0f, -1.0f})
    for (int angle = 0; angle <= 180; angle += 30)
      places.push_back((Quaternion::Euler(0, -static_cast<float>(angle), 0) * Vector3{45, 0, 0} + Vector3{0, 0, 60}) *
                       end);
  return places;
}

}  // namespace

TOUR(Drive) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(OnTheTrack()), bob = tour.Veteran(OnTheTrack());
  ada.Picture("paddock");
  WalkToDoor(ada, TheVan);
  WalkToDoor(bob, TheVan, 1);
  for (Player player : {bob, ada}) player.KeyDown("E");
  tour.Wait(1.5);
  for (Player player : {bob, ada}) player.KeyUp("E");
  ASSERT_TRUE(ada.Ask(IsRiding) && bob.Ask(IsRiding));
  const bool adaDrives = ada.Ask([] { return Myself().IsDriver(); });
  Player driver = adaDrives ? ada : bob, passenger = adaDrives ? bob : ada;
  EXPECT_FALSE(passenger.Ask([] { return Myself().IsDriver(); }));

  // A jump is a step that differs much from the one before.
  Vector3 place = passenger.Place(), step;
  double time = tour.Time();
  float worst = 0;
  DriveThrough(tour, driver, ALap(), [&] {
    const auto frames = static_cast<float>((tour.Time() - std::exchange(time, tour.Time())) / tour.frameSeconds);
    const Vector3 now = passenger.Place(), next = (now - std::exchange(place, now)) / frames;
    worst = std::max(worst, Distance(next, std::exchange(step, next)));
  });
  EXPECT_LT(worst, 0.15f);
  driver.Picture("driving");
  passenger.Picture("riding along");
  Halt(driver);

  Player cleo = tour.Veteran(OnTheTrack());
  const int driverView = driver.Ask([] { return Myself().viewId(); });
  cleo.WaitUntil("she sees both in their seats",
                 [&] { return TheVan().playersCount() == 2 && TheVan().getMainHuman()->viewId() == driverView; });
  cleo.TurnTo(driver);
  cleo.Picture("a late joiner");

  passenger.Press("E");
  passenger.WaitUntil("he is out", [] { return !IsRiding(); });
  const Vector3 ahead = driver.Ask([] { return MyRide().object.PointToWorld({0, 0, 14}); });
  passenger.WalkTo(passenger.Ask([] { return TheVan().object.PointToWorld({2, 0, 5}); }));
  passenger.WalkTo(ahead, 0.3f);
  tour.Wait(0.5);
  driver.KeyDown("W");
  passenger.WaitUntil("he is run over", [] { return Myself().health() < Myself().maxHealth(); }, 6);
  driver.KeyUp("W");
  Halt(driver);
  driver.Press("E");
  driver.WaitUntil("he is out", [] { return !IsRiding(); });
  for (Player player : {driver, passenger})
    player.WalkTo(player.Ask([] {
      return TheVan().object.PointToWorld(
          {TheVan().object.PointToLocal(Myself().object.Position()).x > 0 ? 9.0f : -9.0f, 0, 4});
    }));

  driver.TurnTo([] { return TheVan().object.Position() + Vector3::Up * 0.8f; });
  driver.KeyDown("Left Mouse");
  driver.WaitUntil("it smokes", [] { return TheVan().health() * 10 < TheVan().maxHealth() * 3; });
  driver.Picture("smoke");
  driver.WaitUntil("it is a wreck", [] { return TheVan().isDead(); });
  driver.KeyUp("Left Mouse");
  tour.Wait(0.3);
  driver.Picture("wreck");
  for (Player player : {passenger, cleo}) player.WaitUntil("he sees the wreck", [] { return TheVan().isDead(); }, 2);
  tour.Pass(33);
  for (Player player : {ada, bob, cleo})
    EXPECT_TRUE(player.Ask([] { return !TheVan().isDead() && TheVan().health() == TheVan().maxHealth(); }));

  WalkToDoor(cleo, TheVan);
  cleo.Press("E");
  cleo.WaitUntil("she drives", [] { return Myself().IsDriver(); });
  DriveThrough(tour, cleo, {{50, 0, -30}});
  Halt(cleo);

  bob.Tap("call car");
  const int own = bob.Ask([] { return PrivateCarManager::instance->currentCar()->viewId(); });
  ada.WaitUntil("she sees his own car", [&] { return NetView::Find(own)->object.Position().y > -1; }, 3);
  const auto hisOwn = []() -> EntityBehavior& { return *PrivateCarManager::instance->currentCar(); };
  WalkToDoor(bob, hisOwn);
  bob.Picture("own car");
  bob.Press("E");
  bob.WaitUntil("he drives it", [] { return Myself().IsDriver() && MyRide().privateCar; });
}

TOUR(Stunts) {
  Player ada = tour.Veteran({.scene = "Track"});
  const auto take = [&](const char* id) {
    ada.WalkTo(ada.Ask([&] { return Scenes::FindObject(id)->PointToWorld({0, 0, -7}); }));
    WalkToDoor(ada, [&]() -> EntityBehavior& { return *Scenes::FindObject(id)->Find<EntityBehavior>(); });
    ada.Press("E");
    ada.WaitUntil("she drives", IsRiding);
    tour.Wait(1.5);
  };
  take("_car_sport");
  DriveThrough(tour, ada,
               {{45, 0, -20},
                {45, 0, -60},
                {30, 0, -95},
                {-5, 0, -100},
                {-24, 0, -80},
                {-24, 0, -50},
                {-24, 0, -20},
                {-24, 0, 15}});
  ada.KeyDown("W");
  ada.WaitUntil("she hangs at the top of the loop", [] { return MyRide().object.Position().y > 15; }, 3);
  ada.Picture("loop");
  ada.WaitUntil("she is through", [] { return MyRide().object.Position().z > 30 && MyRide().object.Up().y > 0.9f; }, 3);
  DriveThrough(tour, ada, {{-12, 0, 75}, {30, 0, 90}, {62, 0, 60}});
  ada.KeyDown("W");
  DriveThrough(tour, ada, {{85, 0, 45}});
  ada.WaitUntil("it has sunk", [] { return MyRide().isDead(); }, 5);
  ada.Press("E");
  ada.WaitUntil("she swims", [] { return Myself().inWater(); }, 5);
  ada.Picture("sunk");
}
