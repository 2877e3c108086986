#include "vehicles/garage/SeatedStart.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"
#include "match/teams/SpawnPointChief.h"

DESCRIBE(SeatedStart, Component) { OPERATION(BoardWherePlayerStands); }

void SeatedStart::Wake() {
  if (!GameController::IsPlaying(GameType())) return;
  PlayerBehavior::OnRespawnMyPlayer.Add(this, [this] {
    // He is put to his place after this.
    CallLater("BoardWherePlayerStands", 0.1f);
  });
}

void SeatedStart::BoardWherePlayerStands() {
  const SceneObject& me = PlayerBehavior::MyPlayer()->object;
  Board({me.Position(), me.Rotation()});
}

void SeatedStart::Board(const SpawnPoint& point) {
  _boarding.Stop();
  _boarding = StartRoutine(SitDown(point));
}

/// Others may still stand in the way, and the master may not know the machine yet.
Routine SeatedStart::SitDown(SpawnPoint point) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const auto isWaiting = [&] { return me && !me->isDead() && !me->CurrentCar() && me->canRespawnNow; };
  Ref<EntityBehavior> machine;
  while (isWaiting()) {
    if (!machine) machine = Call(point);  // also once it is gone, as after a broken link
    if (machine) me->SetIsImmortal(true);
    co_await Seconds(0.1);
    if (machine && isWaiting()) me->CanIGetinCar(PlayerBehavior::ID(), machine->viewId());
    co_await Seconds(0.5);
  }
}
