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
  while (isWaiting() && !garage.CallCar(point, false, true)) co_await Seconds(0.5);
  const Ref<TitanBehavior> titan = TitanSpawner::Instance().currentTitan;
  if (!titan) co_return;
  titan->object.SetPose(point.position, point.rotation);
  while (isWaiting()) {
    me->SetIsImmortal(true);
    co_await Seconds(0.1);
    if (isWaiting()) me->CanIGetinCar(PlayerBehavior::ID(), titan->viewId());
    co_await Seconds(0.5);
  }
}
