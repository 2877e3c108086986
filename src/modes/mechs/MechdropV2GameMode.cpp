/*
 * Adds to the deathmatch what the mechs need: at the start the local player loses his points and
 * spawns anew, and the interface follows three seconds later. A restart leads back into
 * StartRound, and the end takes his mech away.
 */
#include "modes/mechs/MechdropV2GameMode.h"

#include "combatants/player/PlayerBehavior.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/Showing.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "tutorial/hints/TitanTutor.h"
#include "vehicles/titans/TitanSpawner.h"

void MechdropV2GameMode::StartRound() {
  DeathmatchGameMode::StartRound();
  TitanSpawner::Instance().ResetTitanSpawnRecharge();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) {
    me->SetPoints(0);
    // A respawn still pending is called off before the new spawn is ordered, so that the two do
    // not meet.
    me->CancelRespawn();
    me->FirstSpawn(2.5f);
  }
  LaterInRound(3, [] {
    if (GameInfoWindow::instance) GameInfoWindow::instance->HideInterface();
    GameController::instance->showWindowGame();
    TitanTutor::ShowArrowAndTextByStartMechdrop();
    if (PvPLeaderbord::instance) PvPLeaderbord::instance->EnableLeaderboard(true);
  });
}

void MechdropV2GameMode::RestartRound() {
  DeathmatchGameMode::RestartRound();
  // StartRound is put off rather than called here, and this mode may be gone by then, hence the
  // test of self.
  Later(GameController::instance, 0, [self = Ref(this)] {
    if (self) self->StartRound();
  });
}

void MechdropV2GameMode::EndRound() {
  TitanSpawner::Instance().HideMyTitanWithDelay(2);
  CloseRound();
}
