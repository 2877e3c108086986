/*
 * Times a frame of the match HUD with ten players present and something for it to show. The setup
 * creates and spawns the players, opens the match window, adds a hit display and four pointers,
 * then switches the characters off so that their own work drops out. The timed part plays 60
 * frames as one run, because the events fall on some frames and not on others, and divides the
 * time by 60.
 */
#include "Bench.h"
#include "backend/bundles/BuiltContent.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Quaternion.h"
#include "engine/network/Network.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "hud/markers/HitDisplayController.h"
#include "hud/markers/HitMarks.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/messages/KillNotificationController.h"
#include "hud/scores/MechdropUI.h"
#include "hud/status/GameTimerUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"

/// A whole frame in which the characters stand aside, while something happens in nearly every part of it.
BENCH("the HUD of a busy match of 10, per frame", "ms", 0.3) {
  BuiltContent::MountAll();
  settings::SetOfflineMode(true);
  SceneObject::Create("catalogue").Add<ProductConfig>();
  Scenes::Load("pvp1_island");
  Frame::Step(1 / 60.0f);
  GameController& match = *GameController::instance;
  std::vector<Ref<PlayerBehavior>> players;
  for (int i = 0; i < 10; ++i) {
    // Each newcomer becomes the match's own player while it spawns; the last one stays so.
    match.playerScript = players.emplace_back(
        Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity).Find<PlayerBehavior>());
    Frame::Step(1 / 60.0f);
    match.playerScript->FirstSpawn(0);
  }
  match.showWindowGame();
  HitDisplayController::instance->AddHitInfo(*players[0]);
  for (int i = 0; i < 60; ++i) Frame::Step(1 / 60.0f);
  for (int i = 0; i < 4; ++i) PointerController::instance->AddPointer(players[i]->object.Position(), {});
  for (const Ref<PlayerBehavior>& player : players) player->object.SetActive(false);
  // A hidden HUD would give a low figure that says nothing.
  if (!GameTopWindow::instance->object.IsActive()) throw std::logic_error("the HUD is not shown");

  const auto happen = [&](int frame) {
    // Falls from 100 to about 98 over the 60 frames.
    GameInfoWindow::instance->mechdropUI->gameTimerUI->SetTimeSeconds(100 - frame / 30.0f);
    if (frame % 10 == 0)
      HitDisplayController::instance->ShowHit(*players[0], players[0]->object.Position(), frame, false);
    // The rest happens on frames 0 and 30, which gives the health bar 100 and then 70.
    if (frame % 30 != 0) return;
    KillNotificationController::instance->AddNotification("Somebody", "Another", "Kill_Rifles", false, {});
    HitMarks::instance->ShowHit(frame * 3.0f, 20);
    GameTopWindow::instance->SetMainHealthBar(100 - frame, 100);
    GameTopWindow::instance->SetAnimatedHealthBar(10, 1, 100);
  };
  const double second = Milliseconds([&] {
    for (int frame = 0; frame < 60; ++frame) {
      happen(frame);
      Frame::Step(1 / 60.0f);
    }
  });
  return second / 60;
}
