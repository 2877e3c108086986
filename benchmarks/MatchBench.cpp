#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"

/// All of them are played here: a copy of somebody else's character costs less.
BENCH("20 characters who walk about the island, per frame", "ms", 3) {
  BuiltContent::MountAll();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  Scenes::Load("pvp1_island");
  Frame::Step(1 / 60.0f);

  GameController& match = *GameController::instance;
  ParaboloidJoystickUI& stick = SceneObject::Create("stick").Add<ParaboloidJoystickUI>();
  for (int i = 0; i < 20; ++i) {
    SceneObject& person = Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity);
    match.playerScript = person.Find<PlayerBehavior>();
    Frame::Step(1 / 60.0f);
    person.Find<ThirdPersonController>()->joyScript = stick;
    match.playerScript->FirstSpawn(0);
  }
  for (int i = 0; i < 120; ++i) Frame::Step(1 / 60.0f);
  float turn = 0;
  return Milliseconds([&] {
    turn += 0.02f;
    stick.position = {std::sin(turn), std::cos(turn)};
    Frame::Step(1 / 60.0f);
  });
}
