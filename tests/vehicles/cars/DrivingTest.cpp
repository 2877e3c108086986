// What makes driving fun, held for every vehicle of the catalogue.

#include "engine/core/Destroy.h"
#include "engine/physics/Collider.h"
#include "engine/physics/vehicles/CarController.h"
#include "support/TestCars.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/cars/MotoBehavior.h"

namespace {

/// Each in turn, with the player at its wheel, standing at the start.
void ForEachVehicle(const std::function<void(CarBehavior&)>& drive) {
  // This first car only brings up the offline game. It is destroyed before the first vehicle of
  // the list is parked, as is each one after it, so that no two stand on the same spot.
  Ref<CarBehavior> car = DriveOffline("_car_hatch");
  const std::vector<std::string> ids =
      CatalogueVehicles([](CarType type) { return type == CarType::Car || type == CarType::Motorcycle; });
  // Without this, a catalogue that came back empty would pass every test that loops over it.
  ASSERT_GE(ids.size(), 6u);
  for (const std::string& id : ids) {
    SCOPED_TRACE(id);
    DestroyNow(car->object);
    car = ParkCar(id, {0, 0, -450});
    AskForSeat(*car);
    Pass(1);
    ASSERT_TRUE(PlayerBehavior::MyPlayer()->IsDriver());
    drive(*car);
  }
}

/// Answers how long it took.
float SpeedUpTo(CarBehavior& car, float speed, float frame = 1 / 50.0f) {
  // The gas stays down on return, so callers have to release it themselves. A vehicle that never
  // gets there gives up after 20 seconds.
  BasicInput::Forward = 1;
  float seconds = 0;
  for (; car.GetCurrentSpeed() < speed && seconds < 20; seconds += frame) Steps(1, frame);
  return seconds;
}

// The angle between where the nose points and where the car goes, so it means something only while
// the car moves.
float SkidOf(CarBehavior& car) { return Angle(car.object.Forward(), car.rigidCar->Velocity()); }
float TiltOf(const CarBehavior& car) { return Angle(car.object.Up(), Vector3::Up); }

void AddObstacle(Vector3 center, Vector3 size, float pitch = 0) {
  SceneObject& obstacle = SceneObject::Create("obstacle");
  obstacle.tag = "ground";
  // The centre is given, not the foot: a kerb 0.25 high needs y = 0.125 to stand on the ground.
  obstacle.SetPose(center, Quaternion::Euler(pitch, 0, 0));
  obstacle.Add<BoxCollider>().SetSize(size);
}

}  // namespace

GAME_TEST(Driving, ReachesAHundredInFourToEightSecondsThenBrakesAndReverses) {
  ForEachVehicle([](CarBehavior& car) {
    EXPECT_EQ(car.GetCurrentSpeed(), 0);
    EXPECT_NEAR(SpeedUpTo(car, 100), 6, 2);
    EXPECT_NEAR(car.object.Position().x, 0, 0.5f);
    const float braked = car.object.Position().z;
    BasicInput::Forward = 0;
    BasicInput::Back = 1;
    // Ends as soon as it no longer rolls forward, or after 200 * 0.02 = 4 seconds. The way since
    // the brake was pressed has to be 12 to 32.
    for (int i = 0; i < 200 && car.GetCurrentDirection() > 0; ++i) Pass(0.02f);
    EXPECT_NEAR(car.object.Position().z - braked, 22, 10);
    // The same pedal is still held: once the car stands, it drives backwards, which is towards
    // negative z here.
    Pass(2);
    EXPECT_LT(car.rigidCar->Velocity().z, -4);
    BasicInput::Back = 0;
    Pass(10);
    EXPECT_EQ(car.GetCurrentSpeed(), 0);
  });
}

GAME_TEST(Driving, AFullTurnCanBeHeldAndRollsNobodyOver) {
  ForEachVehicle([](CarBehavior& car) {
    SpeedUpTo(car, 110);
    // The second side starts straight out of the first, so the swing from one full lock to the
    // other is held to the same limits.
    for (const float side : {1.0f, -1.0f}) {
      BasicInput::LeftRight = side;
      for (int i = 0; i < 200; ++i) {
        Pass(0.02f);
        ASSERT_LT(TiltOf(car), 12);
        ASSERT_LT(SkidOf(car), 15);
      }
      EXPECT_GT(car.GetCurrentSpeed(), 70);
      // Turning rate times speed in m/s is the sideways acceleration. At 70 km/h, or 19.4 m/s, the
      // car has to turn by at least 0.57 radians a second to reach 11.
      EXPECT_GT(car.rigidCar->AngularVelocity().y * side * car.GetCurrentSpeed() / 3.6f, 11) << "pull into the turn";
      if (const Ref<MotoTilt> lean = car.object.FindBelow<MotoTilt>()) EXPECT_GT(lean->currentTiltAngel * side, 20);
    }
  });
}

GAME_TEST(Driving, TheHandbrakeSwingsTheTailAndLettingGoCatchesIt) {
  ForEachVehicle([](CarBehavior& car) {
    SpeedUpTo(car, 80);
    BasicInput::HandBrake = BasicInput::LeftRight = 1;
    Pass(1.2f);
    // Between 17 and 53 degrees: clearly sideways, but not spun round.
    EXPECT_NEAR(SkidOf(car), 35, 18);
    EXPECT_GT(car.GetCurrentSpeed(), 35);
    BasicInput::HandBrake = BasicInput::LeftRight = 0;
    Pass(1.5f);
    EXPECT_LT(SkidOf(car), 3);
    EXPECT_LT(TiltOf(car), 5);
  });
}

GAME_TEST(Driving, KerbsAndRampsAreTakenAndAThinWallStopsTopSpeed) {
  // The flag lives in the lambda and survives from one vehicle to the next, as does the course,
  // since only the car is replaced.
  ForEachVehicle([hasCourse = false](CarBehavior& car) mutable {
    if (!std::exchange(hasCourse, true)) {
      AddObstacle({0, 0.125f, -445}, {20, 0.25f, 4});
      AddObstacle({0, 0.125f, -400}, {20, 0.25f, 4});
      AddObstacle({0, 0.8f, -380}, {20, 0.4f, 10}, -15);
      AddObstacle({0, 5, 300}, {400, 10, 0.1f});
    }
    BasicInput::Forward = 1;
    float highest = 0, fastest = 0;
    for (int i = 0; i < 1500; ++i) {
      // Kerbs and ramp are taken without boost; it comes on the straight, to get beyond the normal
      // top speed before the wall.
      BasicInput::Boost = car.object.Position().z > 100 ? 1 : 0;
      Pass(0.02f);
      highest = std::max(highest, car.object.Position().y);
      fastest = std::max(fastest, car.GetCurrentSpeed());
      // At 50 m/s the car covers 1 m in 0.02 seconds, ten times the wall's thickness, so it could
      // leap over it between two steps. Hence the check after each.
      ASSERT_LT(car.object.Position().z, 300);
    }
    EXPECT_GT(highest, 2.2f);
    EXPECT_GT(fastest, car.GetMaxSpeed());
    EXPECT_GT(car.object.Position().z, 290);
  });
}

GAME_TEST(Driving, ALowWallBehindAKerbHoldsWhoeverDrivesIntoIt) {
  CarBehavior& car = DriveOffline("_car_sport");
  constexpr float wall = -300;
  // It reaches from 5.7 before the wall's middle to 0.3 behind it, so the car is already lifted by
  // 0.1 when it hits.
  AddObstacle({0, 0.05f, wall - 2.7f}, {60, 0.1f, 6});
  AddObstacle({0, 0.5f, wall}, {40, 1, 0.6f});
  for (const float speed : {15.0f, 25.0f, 30.0f, 40.0f, 58.0f})
    for (float away = 14; away < 15; away += 0.1f) {  // how deep in it a step ends is chance
      // Crashes would otherwise add up over more than fifty runs until the car is wrecked.
      car.SetHealth(car.maxHealth());
      car.object.SetPose({0, 0, wall - away}, Quaternion::Identity);
      car.rigidCar->SetAngularVelocity(Vector3::Zero);
      car.rigidCar->SetVelocity({0, 0, speed});
      Pass(1.5f);
      EXPECT_LT(car.object.Position().z, wall) << speed << " m/s from " << away << " m";
    }
  EXPECT_TRUE(PlayerBehavior::MyPlayer()->IsDriver());
}

/// It would stand there with all its speed.
GAME_TEST(Driving, NothingIsCaughtAtAKerbOrAtAWallsSeams) {
  constexpr float kerb = -300, piece = 4, apart = 0.03f;
  const Quaternion turn = Quaternion::Euler(0, 5, 0);
  const auto drive = [](CarBehavior& car, Vector3 from, float speed) {
    car.SetHealth(car.maxHealth());
    car.object.SetPose(from, Quaternion::Identity);
    car.rigidCar->SetAngularVelocity(Vector3::Zero);
    car.rigidCar->SetVelocity({0, 0, speed});
    BasicInput::Forward = 1;
    for (int i = 0; i < 15 && PlayerBehavior::MyPlayer()->IsDriver(); ++i) {  // motorbikes throw theirs
      const Vector3 before = car.object.Position();
      Pass(0.1f);
      const float way = Distance(before, car.object.Position());
      // In 0.1 seconds a car at 25 m/s should get 2.5 m far; less than 0.75 means that it is stuck
      // while its velocity still claims otherwise.
      ASSERT_GT(way, 0.03f * car.rigidCar->Velocity().Length()) << speed << " m/s from " << from.z;
    }
  };
  ForEachVehicle([&, hasCourse = false](CarBehavior& car) mutable {
    if (!std::exchange(hasCourse, true)) {
      AddObstacle({0, 0.25f, kerb}, {40, 0.5f, 6});
      // Every other piece is shifted by 0.03, which leaves small edges at the seams. For negative
      // odd i the remainder is -1, so those pieces shift the other way. The whole wall is turned
      // by 5 degrees, so that cars graze along it.
      for (int i = -5; i < 20; ++i) {
        SceneObject& wall = SceneObject::Create("piece of a wall");
        wall.SetPose(Vector3{98.7f, 2, 0} + turn * Vector3{(i % 2) * apart, 0, i * piece}, turn);
        wall.Add<BoxCollider>().SetSize({0.6f, 4, piece});
      }
    }
    // Where a step ends is chance.
    for (float away = 14; away < 15; away += 0.13f) drive(car, {100, 0, -away}, 25);
    for (float away = 14; away < 15; away += 0.13f) drive(car, {0, 0, kerb - away}, 58);
  });
}

GAME_TEST(Driving, WhatLiesOnItsRoofGetsBackOnItsWheels) {
  ForEachVehicle([](CarBehavior& car) {
    if (car.Type == CarType::Motorcycle) return;  // throws its rider
    car.object.SetPose(car.object.Position() + Vector3::Up * 2.5f, Quaternion::Euler(0, 0, 180));
    Pass(8);
    EXPECT_LT(TiltOf(car), 5);
  });
}

GAME_TEST(Driving, IsTheSameAndSmoothAtEveryFrameRate) {
  CarBehavior& car = DriveOffline("_car_muscle");
  std::vector<Vector3> ends;
  for (const float rate : {30.0f, 60.0f, 144.0f}) {
    BasicInput::Reset();
    car.object.SetPose({0, 0, -400}, Quaternion::Identity);
    car.rigidCar->SetVelocity(Vector3::Zero);
    car.rigidCar->SetAngularVelocity(Vector3::Zero);
    // Lets it settle on its springs, so that each rate starts from the same rest.
    Pass(1);
    BasicInput::Forward = 1;
    BasicInput::LeftRight = 0.3f;
    Pass(4, 1 / rate);
    for (int i = 0; i < rate; ++i) {
      const Vector3 before = car.object.Position();
      Steps(1, 1 / rate);
      // The way of one frame, turned into km/h, has to match the speedometer. A frame in which the
      // picture stood still would count as 0.
      ASSERT_NEAR(Distance(before, car.object.Position()) * rate * 3.6f, car.GetCurrentSpeed(), 3);
    }
    ends.push_back(car.object.Position());
  }
  EXPECT_LT(Distance(ends[0], ends[1]), 0.7f);
  EXPECT_LT(Distance(ends[1], ends[2]), 0.7f);
}

GAME_TEST(Driving, WhoLeavesInADriftLeavesNoSlipperyGroundAndACarThatParks) {
  CarBehavior& car = DriveOffline("_car_hatch");
  SpeedUpTo(car, 70);
  BasicInput::HandBrake = 1;
  Pass(0.2f);
  // This state is shared by all cars, so a driver who left it set would pass his drift on to the
  // next one.
  EXPECT_TRUE(CarHandling::Shared().isDrift);
  PlayerBehavior::MyPlayer()->GetOutOfCar(false);
  Pass(0.1f);
  EXPECT_FALSE(CarHandling::Shared().isDrift);
  EXPECT_GT(car.GetCurrentSpeed(), 40);
  Pass(5);
  // It still rolls at first and has to come to rest by itself before it is frozen and its scripts
  // are switched off.
  EXPECT_TRUE(car.rigidCar->IsKinematic());
  EXPECT_FALSE(car.kitCarController->IsEnabled() || car.IsEnabled());
}

GAME_TEST(Driving, FuelBurnsOnlyUnderGasAndAnEmptyTankNeitherDrivesNorBoosts) {
  CarBehavior& car = DriveOffline("_car_hatch");
  const float full = car.currentFuel;
  Pass(2);
  EXPECT_EQ(car.currentFuel, full);
  BasicInput::Boost = 1;
  Pass(2);
  EXPECT_NEAR(full - car.currentFuel, 2 * car.bustFuelConsumption, 0.1f);
  car.currentFuel = 0;
  BasicInput::Forward = 1;
  // Taken while it still rolls from the boost, which stays pressed: with an empty tank it may only
  // get slower.
  const float speed = car.GetCurrentSpeed();
  Pass(6);
  EXPECT_LT(car.GetCurrentSpeed(), speed);
  EXPECT_EQ(car.currentFuel, 0);
  car.isNeeded = true;
  Pass(6);
  EXPECT_GT(car.currentFuel, 0) << "its mission has no other one";
  // Both are set back, so that the fuel below can come from the type of game alone.
  car.isNeeded = false;
  car.currentFuel = 0;
  GameController::instance->curTypeGame = TypeGame::Boostball;
  Pass(6);
  EXPECT_GT(car.currentFuel, 0) << "nobody can get out there, and no goal may come";
}

GAME_TEST(Driving, EachPartThatIsTunedIsFelt) {
  ForEachVehicle([](CarBehavior& car) {
    // Sets every part anew, 1 being untuned, along with place, motion and controls. No measurement
    // leans on the one before, so either side of a comparison may run first.
    const auto start = [&](float speed, float engine, float intake, float wheels) {
      car.ApplyCarUpgrades(engine, intake, 1, wheels, "");
      car.object.SetPose({0, 0, -450}, Quaternion::Identity);
      car.rigidCar->SetVelocity({0, 0, speed});
      car.rigidCar->SetAngularVelocity(Vector3::Zero);
      BasicInput::Reset();
      Pass(0.4f);
    };
    const auto secondsTo80 = [&](float intake) {
      start(0, 1, intake, 1);
      return SpeedUpTo(car, 80);
    };
    const auto turnedSoon = [&](float wheels) {
      start(20, 1, 1, wheels);
      const Vector3 before = car.object.Forward();
      BasicInput::LeftRight = 1;
      Pass(0.2f);
      return Angle(before, car.object.Forward());
    };
    const auto fastest = [&](float engine) {
      // Begins at top speed, so that six seconds are enough to settle at what the engine can hold.
      start(car.GetMaxSpeed() / 3.6f, engine, 1, 1);
      BasicInput::Forward = 1;
      Pass(6);
      return car.GetCurrentSpeed();
    };
    EXPECT_LT(secondsTo80(1.21f), 0.9f * secondsTo80(1));
    EXPECT_GT(turnedSoon(1.9f), 1.3f * turnedSoon(1));
    EXPECT_GT(fastest(1.15f), 1.08f * fastest(1));
  });
}
