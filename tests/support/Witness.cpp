/*
 * Measures how far game 1's picture of things lags behind game 0, which moves them. The
 * constructor sets up the link and lets the runner set off. The car and the ball are added to both
 * games at the first call that needs them. From then on each frame goes the same way: game 0 acts,
 * the match steps, and the difference is added to an average. The measurements share one match and
 * its clock, so a later one finds what an earlier one left.
 */
#include "support/Witness.h"

#include <cmath>
#include <numbers>

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "modes/boostball/BoostballBall.h"
#include "support/TestCars.h"
#include "vehicles/cars/BasicInput.h"

namespace {

constexpr double frame = 1 / 60.0;
constexpr int carView = 501, ballView = 30;

/// As in the stadium.
void AddBallGame() {
  constexpr float radius = 2.6f, width = 60, length = 120;
  const Vector3 middle{0, 0, 200};
  const auto addWall = [&](Vector3 place, Vector3 size) {
    SceneObject& wall = SceneObject::Create("wall");
    wall.SetPosition(middle + place);
    wall.Add<BoxCollider>().SetSize(size);
  };
  // The walls are 4 thick and stand 2 outside the edge, so their inner faces lie on it: 30 + 2 - 2
  // = 30 at the sides, 60 at the ends.
  for (const float side : {-1.0f, 1.0f}) {
    addWall({side * (width / 2 + 2), 10, 0}, {4, 20, length});
    addWall({0, 10, side * (length / 2 + 2)}, {width, 20, 4});
  }
  SceneObject& object = SceneObject::Create("ball");
  // Inactive until its parts are joined, so that none starts without those it refers to.
  object.SetActive(false);
  object.SetPosition(middle + Vector3::Up * radius);
  SphereCollider& skin = object.Add<SphereCollider>();
  skin.SetRadius(radius);
  skin.bounce = 0.65f;
  skin.friction = 0.15f;
  BoostballBall& ball = object.Add<BoostballBall>();
  ball.ballRigidbody = object.Add<RigidBody>();
  ball.ballRigidbody->mass = 60;
  ball.ballView = object.Add<NetView>();
  ball.ballView->number = ballView;
  BoostballBallSync& sync = object.Add<BoostballBallSync>();
  sync.boostballBall = ball;
  ball.ballView->streamed = {sync};
  object.SetActive(true);
}

}  // namespace

Witness::Witness(double roundTrip) : TestMatch(2) {
  SpawnAll();
  delay = roundTrip / 2;
  jitter = 0.03;
  loss = 0.02;
  RunnerIsLate(3);  // he sets off
}

// Needs more than zero seconds: without a step it would divide 0 by 0.
double Witness::Average(double seconds, const std::function<double()>& step) {
  double sum = 0, steps = 0;
  for (; steps < seconds / frame; ++steps) sum += step();
  return sum / steps;
}

double Witness::Apart(int view) {
  const auto place = [&] { return NetView::Find(view)->object.Position(); };
  return Distance(Ask(0, place), Ask(1, place));
}

double Witness::RunnerIsLate(double seconds) {
  constexpr double radius = 8, speed = 6;
  return Average(seconds, [&] {
    const double way = std::fmod(Time() * speed / radius, 2 * std::numbers::pi);
    In(0, [&] {
      Player(0).object.SetPosition(Vector3(std::sin(static_cast<float>(way)), 0, std::cos(static_cast<float>(way))) *
                                   static_cast<float>(radius));
    });
    Step(1, frame);
    const Vector3 seen = Ask(1, [&] { return Player(0).object.Position(); });
    // The remainder keeps the angle within half a circle, also where one of the two has begun a
    // new round. 0.15 rad behind gives 0.15 * 8 / 6 = 0.2 s; more than half a round, about 4.2 s,
    // would come out negative.
    return std::remainder(way - std::atan2(seen.x, seen.z), 2 * std::numbers::pi) * radius / speed;
  });
}

double Witness::CarIsApart(double seconds) {
  if (!std::exchange(_hasCar, true)) {
    for (const int game : {0, 1}) In(game, [] { ParkCar("_car_muscle", {0, 0, 50}); });
    Step(60, frame);
    In(0, [] { AskForSeat(CarOfView(carView)); });
    Step(120, frame);
  }
  return Average(seconds, [&] {
    In(0, [&] { Drive(); });
    Step(1, frame);
    return Apart(carView);
  });
}

/// Again and again through the middle, with a short brake now and then.
void Witness::Drive() {
  const SceneObject& car = CarOfView(carView).object;
  const bool brakes = std::fmod(Time(), 8) > 7;
  BasicInput::Forward = brakes ? 0 : 1;
  BasicInput::Back = brakes ? 1 : 0;
  // Steers towards the origin: right if it lies to the right of the car, otherwise left.
  BasicInput::LeftRight = Dot(car.Right(), -car.Position()) > 0 ? 1 : -1;
}

double Witness::BallIsApart(double seconds) {
  if (!std::exchange(_hasBall, true)) {
    for (const int game : {0, 1}) In(game, AddBallGame);
    Step(60, frame);
  }
  return Average(seconds, [&] {
    In(0, [&] { Knock(); });
    Step(1, frame);
    return Apart(ballView);
  });
}

/// Every three seconds, as hard as cars do.
void Witness::Knock() {
  constexpr double pause = 3;
  // Goes on only in the frame in which the remainder falls back: at 2.99 s it compares 2.99 with
  // 0.007.
  if (std::fmod(Time(), pause) < std::fmod(Time() + frame, pause)) return;
  const auto angle = static_cast<float>(Time()) * 2.4f;
  NetView::Find(ballView)->object.Find<RigidBody>()->SetVelocity({std::sin(angle) * 18, 6, std::cos(angle) * 18});
}
