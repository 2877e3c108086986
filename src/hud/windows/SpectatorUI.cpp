/*
 * Shows the bar of a spectator and passes its clicks on to the SpectatorController. ToggleUI
 * decides whether the bar and its exit are seen, while UpdateUI sets the two arrows from the
 * targets the controller still has. UpdateUI and the clicks use that controller unchecked, so it
 * has to exist by then.
 */
#include "hud/windows/SpectatorUI.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/spectating/SpectatorController.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"

DESCRIBE(SpectatorUI, Component) {
  FIELD(nextTargetButton).Required();
  FIELD(prevTargetButton).Required();
  FIELD(exitButton).Required();
  OPERATION(Next);
  OPERATION(Previous);
  OPERATION(Exit);
}

thread_local Ref<SpectatorUI> SpectatorUI::instance;

DESCRIBE(ButtonParachuteStage, Component) { OPERATION(OnClick); }

void SpectatorUI::Wake() {
  instance = this;
  ToggleUI(false);
}

void SpectatorUI::ToggleUI(bool enable) {
  const Ref<KillCameraController>& killCamera = KillCameraController::instance;
  const bool watchesKiller = killCamera && killCamera->IsActiveObservationEnemyMode();
  // With the bar on, the exit is missing in one case: the kill camera observes the enemy and the
  // game is not Brawlfields.
  exitButton->SetActive(enable && (GameController::IsPlaying(TypeGame::Brawlfields) || !watchesKiller));
  object.SetActive(enable);
}

void SpectatorUI::UpdateUI() {
  nextTargetButton->SetActive(SpectatorController::instance->ContainsNextTarget());
  prevTargetButton->SetActive(SpectatorController::instance->ContainsPrevTarget());
}

void SpectatorUI::Next() { SpectatorController::instance->ToNextTarget(); }
void SpectatorUI::Previous() { SpectatorController::instance->ToPrevTarget(); }
void SpectatorUI::Exit() { SpectatorController::instance->ExitSpectatorMode(); }

void ButtonParachuteStage::OnClick() {
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->ParachuteStage(true);
}
