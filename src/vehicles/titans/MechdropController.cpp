#include "vehicles/titans/MechdropController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/teams/SpawnPointChief.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"

DESCRIBE(MechdropController, Component) { OPERATION(SpawnWherePlayerStands); }

thread_local Ref<MechdropController> MechdropController::instance;

void MechdropController::Wake() {
  instance = this;
  if (!GameController::IsPlaying(TypeGame::WalkingRobots)) return;
  PlayerBehavior::OnRespawnMyPlayer.Add(this, [this] {
    // He is put to his place after this.
    CallLater("SpawnWherePlayerStands", 0.1f);
  });
}

void MechdropController::SpawnWherePlayerStands() {
  const SceneObject& me = PlayerBehavior::MyPlayer()->object;
  SpawnTitan({me.Position(), me.Rotation()});
}

void MechdropController::SpawnTitan(const SpawnPoint& point) {
  _boarding.Stop();
  _boarding = StartRoutine(Board(point));
}

/// Others may still stand in the way, and the master may not know the mech yet.
Routine MechdropController::Board(SpawnPoint point) {
  const std::string name = settings::SelectedTitanName();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const auto isWaiting = [&] { return me && !me->isDead() && !me->CurrentCar() && me->canRespawnNow; };
  PrivateCarManager& garage = *PrivateCarManager::instance;
  garage.specialCarName = name;
  Ref<TitanBehavior> titan;
  while (isWaiting()) {
    if (!titan && garage.CallCar(point, false, true)) {  // also once it is gone, as after a broken link
      titan = TitanSpawner::Instance().currentTitan;
      if (titan) titan->object.SetPose(point.position, point.rotation);
    }
    if (titan) me->SetIsImmortal(true);
    co_await Seconds(0.1);
    if (titan && isWaiting()) me->CanIGetinCar(PlayerBehavior::ID(), titan->viewId());
    co_await Seconds(0.5);
  }
}
