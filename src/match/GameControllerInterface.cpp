#include "backend/loading/SceneLoadBar.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"

// STAND-IN: no window is switched before there is a WindowManager

void GameController::SwitchInterface(bool) {}
void GameController::ChangeParentForSlotSelector(bool) {}
void GameController::switchInterfaceBoad(bool) {}
void GameController::CheckInterfaceHelicopter(bool) {}
void GameController::hideAllPanels() {}

void GameController::pause() {
  showWindowPause();
  if (settings::offlineMode()) Clock::SetTimeScale(0);
}

void GameController::resume() {
  showWindowGame();
  if (settings::offlineMode()) Clock::SetTimeScale(1);
}

void GameController::showWindowPause() { onPause = true; }

void GameController::showWindowGame() {
  onPause = false;
  if (SceneLoadBar::instance) SceneLoadBar::instance->object.SetActive(false);
}

void GameController::RefreshInterfaceAfterPause() {}
void GameController::showLoadingMenu() {}
