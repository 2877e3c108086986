/*
 * Measures the battle royale land, drawn from the plane and simulated without drawing.
 * RideOverTheLand puts the player aboard the plane at the first path's place for getting out;
 * AddPlayers fills the land with more characters. The last benchmark adds chests and the zone,
 * then lets 120 frames pass before it times single ones.
 */
#include "benchmarks/Visit.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Picture.h"
#include "foundation/GameLayers.h"
#include "inventory/chests/ChestController.h"
#include "modes/royale/PlaneController.h"
#include "modes/zone/KillSphere.h"

namespace {

constexpr const char* land = "Brawlfields1";

/// Where one may jump first, with nearly all of the land ahead.
void RideOverTheLand() {
  StandInTheMap(land);
  PlaneController& flight = *PlaneController::instance;
  flight.GenerateRandomPath();
  Frame::Step(visitFrame);
  // Set before the player gets in, so that the ride begins from here.
  flight.plane()->SetPosition(flight.pathesOfPlane.front().canGetOutPlanePositions);
  PlayerBehavior::MyPlayer()->GetInPlane();
  for (int i = 0; i < 60; ++i) Frame::Step(visitFrame);
}

/// So many on a spiral all over the land, all played here: a copy of somebody else's costs less.
void AddPlayers(int count) {
  GameController& match = *GameController::instance;
  const Ref<PlayerBehavior> me = match.playerScript;
  std::vector<Ref<SceneObject>> people;
  // The player who is there already counts, so one fewer is made.
  while (std::ssize(people) < count - 1) {
    people.push_back(Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity));
    // Lent to each newcomer for its spawn and given back to the first player below.
    match.playerScript = people.back()->Find<PlayerBehavior>();
    Frame::Step(visitFrame);
    match.playerScript->FirstSpawn(0);
    Frame::Step(visitFrame);
  }
  match.playerScript = me;
  for (int i = 0; i < 60; ++i) Frame::Step(visitFrame);  // until all have appeared, in a heap
  for (int i = 1; i < count; ++i) {
    // Turning by 137.5 degrees and going out with the square root spreads them evenly: i = 1 is 70
    // m from the middle, i = 29 about 377 m.
    const Vector3 above = Quaternion::Euler(0, 137.5f * i, 0) * Vector3{0, 0, 70 * std::sqrt(static_cast<float>(i))};
    // The ray runs from 100 m above zero to 100 m below it, to set each on the ground. Index 0
    // belongs to i = 1, since the middle is left out.
    people[i - 1]->SetPosition(
        Physics::CastRay(above + Vector3::Up * 100, -Vector3::Up, 200, GameLayers::GroundMask).point);
  }
}

}  // namespace

BENCH("the land from the plane at 1280 x 720, drawn by the processor", "ms", 100) {
  RideOverTheLand();
  return DrawnFrame();
}

BENCH("the land from the plane", "draw calls", 300) {
  RideOverTheLand();
  const auto window = PictureWindow::Offscreen(1280, 720);
  Frame::Step(visitFrame);
  return Picture::DrawCalls();
}

BENCH("a frame of the battle royale with 30 players, 500 chests and the zone, without drawing", "ms", 1) {
  StandInTheMap(land);
  AddPlayers(30);
  ChestController& chests = *ChestController::instance;
  while (chests.Chests().size() < 500) chests.GenerateChestFromSettings();
  Scenes::Find<KillSphere>()->GetSphereSettings();
  Scenes::Find<KillSphere>()->PreStartGame();
  for (int i = 0; i < 120; ++i) Frame::Step(visitFrame);
  return Milliseconds([] { Frame::Step(visitFrame); });
}
