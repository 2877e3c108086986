/*
 * Times a frame of several game modes, with the players on foot or at the wheel. FrameOf sets up
 * the crowd, seats it in cars if asked, and divides the time of 60 frames by their number. A
 * turning stick leads the walkers, while inputs set once before these frames drive the cars.
 */
#include "benchmarks/Bench.h"
#include "benchmarks/Crowd.h"
#include "engine/core/content/Content.h"
#include "engine/network/NetView.h"
#include "engine/physics/vehicles/CarController.h"
#include "vehicles/cars/CarBehavior.h"

namespace {

/// Those who come on foot get a car where they stand.
void SeatAll(const Crowd& crowd) {
  const Ref<SceneObject> model = Resources::Load<SceneObject>("Cars/PrivateCars/_car_muscle_Race");
  // Handed over as beforeWaking, so that each copy has a network number of its own and is no
  // longer private when it wakes.
  const auto makePublic = [](SceneObject& car) {
    car.Find<EntityBehavior>()->privateCar = false;
    car.Find<NetView>()->number = NetView::NewNumber();
  };
  for (const Ref<PlayerBehavior>& player : crowd.players) {
    if (player->CurrentCar()) continue;
    SceneObject& car = Copy(*model, {.position = player->object.Position(), .beforeWaking = makePublic});
    player->CanIGetinCar(player->viewId(), car.Find<EntityBehavior>()->viewId());
  }
}

/// From its place again: sooner or later it would stand at a wall.
void StartCar(CarBehavior& car, Vector3 place) {
  car.object.SetPose(place, Quaternion::Identity);
  car.kitCarController->gasInput = car.kitCarController->fuelInput = 1;
  car.kitCarController->steerInput = 0.5f;
  car.kitCarController->handbrakeInput = 0;
}

bool IsDriving(const Ref<PlayerBehavior>& player) {
  return player->CurrentCar() && player->CurrentCar()->GetCurrentSpeed() > 1;
}

/// The mean of a second, in which all walk or drive.
double FrameOf(const char* arena, int players, bool isDriven = false) {
  constexpr int frames = 60;
  const Crowd crowd(arena, players);
  if (isDriven) SeatAll(crowd);
  std::vector<Vector3> places;
  // In the order of crowd.players, so that places[i] belongs to players[i] below.
  for (const Ref<PlayerBehavior>& player : crowd.players) places.push_back(player->object.Position());
  // 60 turns of 0.1 radians make 6, nearly a full circle.
  float turn = 0;
  const double time = Milliseconds([&] {
    // Each player must sit in a CarBehavior by now: the cast throws std::bad_cast for any other
    // type.
    for (int i = 0; isDriven && i < players; ++i)
      StartCar(dynamic_cast<CarBehavior&>(*crowd.players[i]->CurrentCar()), places[i]);
    for (int i = 0; i < frames; ++i) {
      turn += 0.1f;  // near their places, for some islands are small
      crowd.stick->position = {std::sin(turn), std::cos(turn)};
      Frame::Step(1 / 60.0f);
    }
  });
  // Without this check, cars that stand still would pass for a good time. Half is enough: of 8
  // players, 4 drivers pass and 3 throw.
  if (isDriven && std::ranges::count_if(crowd.players, &IsDriving) * 2 < players)
    throw std::runtime_error("hardly anybody drives");
  return time / frames;
}

}  // namespace

BENCH("a frame of a full race", "ms", 0.3) { return FrameOf("race1_valley", 8, true); }
BENCH("a frame of a full ball game", "ms", 0.4) { return FrameOf("ball1_stadium", 8, true); }
BENCH("a frame of a full battle for flags", "ms", 0.5) { return FrameOf("pvp1_island", 10); }
BENCH("a frame of a full chase", "ms", 0.5) { return FrameOf("cr_1", 10); }
BENCH("a frame of a full hunt for creatures", "ms", 0.8) { return FrameOf("critter1_glade", 10); }
BENCH("a frame of full islands in the sky", "ms", 0.8) { return FrameOf("sky1_islands", 10); }
BENCH("a frame of a full fight against zombies", "ms", 0.6) { return FrameOf("pvp11_Zombie", 10); }
