#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/CameraZone.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"

/// At its worst: all stand near the crosshair, and none is held yet.
BENCH("choosing the target among 20 players", "ms", 0.05) {
  const auto run = [](int frames) {
    for (int i = 0; i < frames; ++i) Frame::Step(1 / 60.0f);
  };
  BuiltContent::MountAll();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  Scenes::Load("Range");
  run(1);
  GameController& match = *GameController::instance;
  match.myPlayer = Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity);
  match.playerScript = match.myPlayer->Find<PlayerBehavior>();
  NetworkSession::OnCreateMyPlayer();
  run(1);
  match.playerScript->FirstSpawn(0);
  run(120);
  match.playerScript->weaponManager->equipedManager->EquipWeapon("Weapon_Rifle01", nullptr, false);
  run(60);

  const SceneObject& eye = Camera::Main()->object;
  std::vector<Ref<SceneObject>> others;
  for (int i = 0; i < 20; ++i) {
    const Vector3 chest = eye.PointToWorld({(i % 5 - 2) * 0.2f, 0, 6 + i * 0.2f});
    SceneObject& other = Network::Create("RealPlayer", chest - Vector3::Up * 1.2f, Quaternion::Identity);
    others.push_back(other);
  }
  run(3);

  // Offline all are his own. No frame runs any more, so that they can just be declared somebody else's.
  Network::SetOffline(false);
  for (const Ref<SceneObject>& other : others) {
    other->Find<NetView>()->SetOwnerHere(2);
    for (const Ref<Collider>& part : other->FindAllBelow<Collider>())
      if (!part->IsTrigger()) part->object.SetLayer(GameLayers::OtherPlayer);
  }

  CameraZoneEnabler::GetCameraZone()->pointerDown = true;
  PlayerTargetDetector& detector = *Scenes::Find<PlayerTargetDetector>();
  const double milliseconds = Milliseconds([&] {
    PlayerTargetDetector::targetInfo = {};
    detector.Update();
  });
  if (!PlayerTargetDetector::targetInfo.target) throw std::runtime_error("nobody was chosen");
  return milliseconds;
}
