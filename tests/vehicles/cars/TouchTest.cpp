// What becomes of two cars that touch, when each is moved by another player's game.

#include "engine/maths/Random.h"
#include "engine/physics/vehicles/CarController.h"
#include "support/TestCars.h"
#include "vehicles/cars/BasicInput.h"

namespace {

constexpr float kmh = 3.6f;

struct Line {
  double delay = 0, jitter = 0, loss = 0;
};

/// Two drive one behind the other, each as fast as his car can.
struct Chase : TestMatch {
  // Car 501 stands 30 behind car 502, and game 0 takes the first, game 1 the second. Both cars
  // have to exist in both games before anybody asks for a seat.
  explicit Chase(TypeGame type) : TestMatch(2, type) {
    for (const int game : {0, 1})
      In(game, [] {
        for (const int car : {0, 1}) ParkCar("_car_muscle_Race", {0, 0, -400 + car * 30.0f}, 501 + car);
      });
    SpawnAll();
    Seconds(1);
    for (const int game : {0, 1}) {
      In(game, [&] { AskForSeat(OwnCar(game)); });
      Seconds(3);
    }
  }
  // Names the same car in whichever game it runs; the car is its player's own only inside that
  // player's game.
  static CarBehavior& OwnCar(int game) { return CarOfView(501 + game); }

  // A top speed of 0 means no gas, and the car's own limit stays as it was. The answer is the
  // speed before the next step, as the driver's own game has it.
  float Drive(int game, float topSpeed) {
    return Ask(game, [&] {
      if (topSpeed > 0) OwnCar(game).kitCarController->maxSpeed = topSpeed;
      BasicInput::Forward = topSpeed > 0 ? 1 : 0;
      return OwnCar(game).rigidCar->Velocity().Length() * kmh;
    });
  }
  bool AreTouching() {
    constexpr float length = 4.7f;
    // Judged by game 0 alone, from the distance between the centres: 4.7 is one car's length.
    return Ask(0, [] { return Distance(OwnCar(0).object.Position(), OwnCar(1).object.Position()) < length; });
  }
};

struct Outcome {
  // The starting values are out of reach, so if the two never meet, both expectations fail instead
  // of passing unnoticed.
  float slowest = 1000;  // the one behind
  float fastest = 0;     // the one before him
};

Outcome Touch(TypeGame type, float behind, float ahead, float frameRate, const Line& line) {
  Chase chase(type);
  chase.delay = line.delay;
  chase.jitter = line.jitter;
  chase.loss = line.loss;
  Outcome outcome;
  double since = -1;
  // Runs until 0.6 seconds after the first touch, or 14 seconds if there is none.
  for (double time = 0; time < 14 && (since < 0 || time < since + 0.6); time += 1 / frameRate) {
    const float speedBehind = chase.Drive(0, behind), speedAhead = chase.Drive(1, ahead);
    chase.Step(1, 1 / frameRate);
    if (since < 0 && chase.AreTouching()) since = time;
    if (since < 0) continue;
    outcome.slowest = std::min(outcome.slowest, speedBehind);
    outcome.fastest = std::max(outcome.fastest, speedAhead);
  }
  return outcome;
}

}  // namespace

/// They exchange their speeds, as equal ones do, but for what the tyres of a standing one hold.
TEST(Ramming, EndsAlikeInEveryModeAtEveryFrameRateAndOnEveryLink) {
  struct Row {
    float behind, ahead, aheadAfterwards;
  };
  for (const TypeGame type : {TypeGame::race, TypeGame::normal})
    for (const Row& row : {Row{107, 80, 106}, {72, 0, 58}})
      for (const Line& line : {Line{.delay = 0.03}, {.delay = 0.1, .jitter = 0.08, .loss = 0.05}})
        for (const float frameRate : {15.0f, 60.0f}) {
          SCOPED_TRACE(Join(type, ", ", row.behind, " km/h, ", line.delay, " s, ", frameRate, " pictures a second"));
          const Outcome outcome = Touch(type, row.behind, row.ahead, frameRate, line);
          EXPECT_NEAR(outcome.fastest, row.aheadAfterwards, 3);
          EXPECT_NEAR(outcome.slowest, row.ahead, 4);
        }
}

/// News that comes late or not at all puts the other one right into his own vehicle.
TEST(Ramming, ThrowsNobodyIntoTheSkyOnBadLinks) {
  constexpr float speed = 33, seconds = 1.2f;
  TestMatch match(2, TypeGame::normal);
  const auto own = [](int game) -> CarBehavior& { return CarOfView(501 + game); };
  const auto both = [&](const auto& action) {
    for (const int game : {0, 1}) match.In(game, [&] { action(game); });
  };
  both([](int) {
    ParkCar("_car_muscle_Race", {0, 0, -100}, 501);
    ParkCar("_moto_street", {0, 0, 0}, 502);
  });
  match.SpawnAll();
  match.Seconds(6);
  // A fixed seed gives the same sixty encounters in every run.
  Random luck(5);
  float highest = 0;
  for (int i = 0; i < 60; ++i) {
    // A good link while health, seats and places are restored, so that both games agree on the
    // start.
    match.delay = match.jitter = match.loss = 0;
    both([&](int game) {
      own(game).SetHealth(own(game).maxHealth());
      if (!PlayerBehavior::MyPlayer()->inCar) AskForSeat(own(game));
    });
    match.Seconds(1.5);
    // The car always comes straight along z; the motorbike crosses its way at 20 to 160 degrees.
    const Quaternion turns[] = {Quaternion::Identity, Quaternion::Euler(0, luck.Range(20.0f, 160.0f), 0)};
    const float speeds[] = {speed, luck.Range(5.0f, speed)};
    both([&](int game) {
      const Vector3 way = turns[game] * Vector3::Forward;
      // Each starts as far back as it gets in 1.2 seconds: 39.6 m at 33 m/s, 12 m at 10 m/s. So
      // both reach the origin together, whatever their speeds.
      own(game).object.SetPose(way * (-speeds[game] * seconds) + Vector3::Up * 0.1f, turns[game]);
    });
    match.Seconds(0.6);
    match.delay = 0.1, match.jitter = 0.1, match.loss = 0.05;
    both([&](int game) { own(game).rigidCar->SetVelocity(turns[game] * Vector3::Forward * speeds[game]); });
    for (int frame = 0; frame < 90; ++frame) {
      // 36 frames at 30 a second are the 1.2 seconds until they meet. After that both roll freely,
      // while their heights are watched for another 1.8.
      both([&](int) { BasicInput::Forward = frame < 36 ? 1 : 0; });
      match.Step(1, 1 / 30.0f);
      // Each is measured in its own driver's game, where a late copy of the other may appear
      // inside it.
      both([&](int game) { highest = std::max(highest, own(game).object.Position().y); });
    }
  }
  EXPECT_LT(highest, 5);
}
