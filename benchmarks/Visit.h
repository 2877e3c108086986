#pragma once

#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/device/Screen.h"
#include "engine/network/Network.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "world/city/ManagerPreloadingSectors.h"

inline constexpr float visitFrame = 1 / 60.0f;

/// One player in a map of the baked game, where it lets him appear: in the city on the plaza, looking at the towers.
inline void StandInTheMap(const char* scene = "Level1") {
  BuiltContent::MountAll();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  settings::learningCompleted = true;
  Scenes::Load(scene);
  Frame::Step(visitFrame);
  GameController& match = *GameController::instance;
  match.myPlayer = Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity);
  match.playerScript = match.myPlayer->Find<PlayerBehavior>();
  ManagerPreloadingSectors::thisScript->StartCheck();
  while (ManagerPreloadingSectors::thisScript->isFirstLoading) Frame::Step(0.1f);
  match.playerScript->FirstSpawn(0);
  match.showWindowGame();
  for (int i = 0; i < 120; ++i) Frame::Step(visitFrame);
}

/// What the player sees there, at 1280 x 720.
inline double DrawnFrame(int quality = 1) {
  Screen::SetQualityLevel(quality);
  const auto window = PictureWindow::Offscreen(1280, 720);
  return Milliseconds([&] {
    Frame::Step(visitFrame);
    window->Pixel(0, 0);  // waits for the picture
  });
}
