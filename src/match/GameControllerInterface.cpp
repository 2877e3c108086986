/*
 * Switches what the screen shows during a match: the pause and game windows, the loading panel,
 * the world map and the place of the slot selector. Pausing and resuming go through
 * showWindowPause and showWindowGame, which set onPause even where there is no window manager.
 * Time stops and starts again only in offline mode, so an online match runs on behind the pause
 * window.
 */
#include "backend/loading/SceneLoadBar.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/spectating/StaticCamerasController.h"
#include "engine/core/Clock.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/CarWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/MatchScreen.h"
#include "hud/windows/PauseWindow.h"
#include "hud/windows/WalkWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "missions/hud/IndicatorMissions.h"
#include "world/map/MapWindow.h"

// `MatchScreen` knows how he moves. These only ask it to look at once.

void GameController::SwitchInterface(bool) { MatchScreen::Refresh(); }

void GameController::switchInterfaceBoad(bool) { MatchScreen::Refresh(); }

void GameController::CheckInterfaceHelicopter(bool) { MatchScreen::Refresh(); }

// Nothing moves unless the walk window, its selector and, for a car, the car window exist.
void GameController::ChangeParentForSlotSelector(bool inCar) {
  const Ref<WalkWindow> walk = WalkWindow::instance;
  if (!walk || !walk->slotSelector || (inCar && !CarWindow::instance)) return;
  SceneObject& selector = *walk->slotSelector;
  selector.SetParent((inCar ? CarWindow::instance->anchorLeft : walk->leftInterfaceWalk).Get(), false);
  // The height is read after the change of parent, so it is the local one under the new parent;
  // only x and z go to zero.
  selector.SetLocalPosition({0, selector.LocalPosition().y, 0});
}

void GameController::hideAllPanels() {
  if (WindowManager::instance) WindowManager::instance->HideAllWindow();
  if (settings::offlineMode()) IndicatorMissions::SetVisible(false);
  MapWindow::HideWorldMap();
  MatchScreen::Refresh();
}

// --- Pause ---

void GameController::pause() {
  showWindowPause();
  if (settings::offlineMode()) Clock::SetTimeScale(0);
}

void GameController::resume() {
  showWindowGame();
  if (settings::offlineMode()) Clock::SetTimeScale(1);
}

void GameController::showWindowPause() {
  onPause = true;
  if (WindowManager::instance) WindowManager::instance->ShowWindow<PauseWindow>(true);
}

void GameController::showWindowGame() {
  onPause = false;
  SetShown(SceneLoadBar::instance, false);
  if (WindowManager::instance) WindowManager::instance->ShowWindow<GameTopWindow>(true);
  RefreshInterfaceAfterPause();
  const Ref<KillCameraController>& killCamera = KillCameraController::instance;
  if (!killCamera || killCamera->inKillCameraMode || !killCamera->inGame || !StaticCamerasController::instance) return;
  // Reached only in a game and outside the kill camera's mode; the cameras are shifted once for
  // each value of isCustom.
  for (const bool isCustom : {false, true}) StaticCamerasController::instance->Shift(false, isCustom);
}

void GameController::RefreshInterfaceAfterPause() {
  if (WalkWindow::instance) WalkWindow::instance->RefreshButtons();
}

void GameController::showLoadingMenu() {
  // The text depends on _isLeaving, so exitToMenu has to set that flag before it calls this.
  if (MessageWindow::instance) MessageWindow::instance->SetVisiblePanelLoading(true, _isLeaving ? "exit" : "");
}
