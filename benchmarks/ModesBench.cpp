#include "benchmarks/Bench.h"
#include "benchmarks/Crowd.h"
#include "engine/core/content/Content.h"
#include "engine/network/NetView.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/cars/CarBehavior.h"

namespace {

/// Those who come on foot get a car where they stand.
void SeatAll(const Crowd& crowd) {
  const Ref<SceneObject> model = Resources::Load<SceneObject>("Cars/PrivateCars/_car_muscle_Race");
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

/// The mean of a second, in which all walk or drive in circles.
double FrameOf(const char* arena, int players, bool isDriven = false) {
  constexpr int frames = 60;
  const Crowd crowd(arena, players);
  if (isDriven) SeatAll(crowd);
  float turn = 0;
  return Milliseconds([&] {
           for (int i = 0; i < frames; ++i) {
             turn += 0.02f;
             crowd.stick->position = {std::sin(turn), std::cos(turn)};
             BasicInput::Forward = isDriven ? 1 : 0;
             BasicInput::LeftRight = isDriven ? 0.5f : 0;
             Frame::Step(1 / 60.0f);
           }
         }) /
         frames;
}

}  // namespace

BENCH("a frame of a full race", "ms", 2.5) { return FrameOf("race1_valley", 8, true); }
BENCH("a frame of a full ball game", "ms", 2.5) { return FrameOf("ball1_stadium", 8, true); }
BENCH("a frame of a full battle for flags", "ms", 2.5) { return FrameOf("pvp1_island", 10); }
BENCH("a frame of a full chase", "ms", 2.5) { return FrameOf("cr_1", 10); }
BENCH("a frame of a full hunt for creatures", "ms", 2.5) { return FrameOf("critter1_glade", 10); }
BENCH("a frame of full islands in the sky", "ms", 2.5) { return FrameOf("sky1_islands", 10); }
BENCH("a frame of a full fight against zombies", "ms", 2.5) { return FrameOf("pvp11_Zombie", 10); }
