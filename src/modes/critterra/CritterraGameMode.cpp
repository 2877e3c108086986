#include "modes/critterra/CritterraGameMode.h"

#include "combatants/player/PlayerBehavior.h"
#include "modes/critterra/CritterraController.h"

void CritterraGameMode::StartRound() {
  TDMGameMode::StartRound();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (me && CritterraController::instance) CritterraController::instance->GetInfoFromMaster(*me);
}

void CritterraGameMode::EndRound() {
  if (CritterraController::instance) CritterraController::instance->EndGame();
  TDMGameMode::EndRound();
}

TDMResult CritterraGameMode::GetRoundResult() const {
  const Ref<CritterraController> hunt = CritterraController::instance;
  return hunt && hunt->winnerTeam != TDMResult::None ? hunt->winnerTeam : TDMGameMode::GetRoundResult();
}
