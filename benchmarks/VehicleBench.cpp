#include "benchmarks/Visit.h"
#include "combatants/health/Humanoid.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Collider.h"
#include "engine/physics/vehicles/CarController.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanController.h"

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

BENCH("10 cars that are driven here, a step", "ms", 0.1) {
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

/// Somebody's that walk and fire at each other: what they cost on top of an empty match.
BENCH("10 mechs that walk and fire, a frame", "ms", 1) {
  StandInTheMap("pvp1_island");
  const double without = Milliseconds([] { Frame::Step(1 / 60.0f); });

  std::vector<Ref<TitanBehavior>> mechs;
  for (int i = 0; i < 10; ++i) {
    const Ref<SceneObject> model = Resources::Load<SceneObject>(Join("Cars/PrivateCars/Titanic_0", 1 + i % 2));
    mechs.push_back(Copy(*model, {.position = Vector3{0, 1, i * 12 - 60.0f}}).Find<TitanBehavior>());
    mechs.back()->GetIn(SceneObject::Create("pilot").Add<Humanoid>(), -1);
  }
  TPSCamera::instance->cameraHitPoint = Vector3::Forward;  // while the view meets nothing, no mech fires
  const auto walk = [&] {
    for (const Ref<TitanBehavior>& mech : mechs) {
      mech->SetIsImmortal(true);
      mech->mainWeaponsShooting = mech->repeatAdditionalWeaponsShooting = true;
      mech->titanController->characterController->Move({0.1f, -0.3f, 0});
    }
    Frame::Step(1 / 60.0f);
  };
  constexpr int frames = 60;  // since they do not fire in each
  return Milliseconds([&] {
           for (int i = 0; i < frames; ++i) walk();
         }) / frames -
         without;
}
