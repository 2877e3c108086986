#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "engine/Frame.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Content.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/physics/vehicles/CarController.h"
#include "foundation/storage/settings.h"
#include "vehicles/cars/CarBehavior.h"

namespace {

/// On a plain, far enough apart to drive in circles.
std::vector<Ref<CarBehavior>> ParkCars(int count) {
  BuiltContent::MountAll();
  settings::SetOfflineMode(true);
  Network::SetOffline(true);
  BoxCollider& ground = SceneObject::Create("ground").Add<BoxCollider>();
  ground.SetSize({20'000, 2, 2000});
  ground.SetCenter({0, -1, 0});
  std::vector<Ref<CarBehavior>> cars;
  for (int i = 0; i < count; ++i)
    cars.push_back(
        Copy(*Resources::Load<SceneObject>("Cars/PrivateCars/_car_van"), {.position = Vector3{i * 150.0f, 0, 0}})
            .Find<CarBehavior>());
  return cars;
}

/// The mean of a second, since parked cars look around only now and then.
double MillisecondsOfAStep() {
  constexpr int steps = 50;
  return Milliseconds([] {
           for (int i = 0; i < steps; ++i) Frame::Step(Clock::PhysicsStep);
         }) /
         steps;
}

}  // namespace

BENCH("10 cars that are driven here, a step", "ms", 0.5) {
  for (const Ref<CarBehavior>& car : ParkCars(10)) {
    car->ActivateCar(true, -1, false);
    car->kitCarController->gasInput = car->kitCarController->steerInput = 1;
  }
  return MillisecondsOfAStep();
}

BENCH("50 parked cars, a step", "ms", 0.02) {
  ParkCars(50);
  return MillisecondsOfAStep();
}
