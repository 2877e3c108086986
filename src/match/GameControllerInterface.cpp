#include "backend/loading/SceneLoadBar.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/spectating/SpectatorController.h"
#include "controls/spectating/StaticCamerasController.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/widgets/Image.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/markers/HitMarks.h"
#include "hud/messages/KillNotificationController.h"
#include "hud/messages/MessageWindow.h"
#include "hud/status/rednessScreen.h"
#include "hud/windows/BoadWindow.h"
#include "hud/windows/CarWindow.h"
#include "hud/windows/FlyWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/PauseWindow.h"
#include "hud/windows/WalkWindow.h"
#include "hud/windows/WindowManager.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"
#include "modes/zombies/ZombieManager.h"
#include "vehicles/EntityBehavior.h"
#include "world/map/MapWindow.h"

namespace {

template <typename Window>
void ShowBeside(bool isShown) {
  if (!WindowManager::instance) return;
  if (isShown) WindowManager::instance->ShowWindow<Window>(false);
  else WindowManager::instance->HideWindow<Window>();
}

template <typename Window>
void ShowAlone() {
  if (WindowManager::instance) WindowManager::instance->ShowWindow<Window>(true);
}

void ShowJoystick(bool isShown) {
  if (WalkWindow::instance) SetShown(WalkWindow::instance->panelJoystick, isShown);
}

/// The stick is let go, or he would walk on by himself when it comes back.
void ShowWalkWindow(bool isShown) {
  ShowBeside<WalkWindow>(isShown);
  if (!isShown && WalkWindow::instance) WalkWindow::instance->joystickWalk->ResetParameters();
}

void ShowHurtMarks(bool isShown) {
  SetShown(HitMarks::instance, isShown);
  SetShown(rednessScreen::inst, isShown);
}

void HideCarWindow() {
  ShowBeside<CarWindow>(false);
  if (CarWindow::instance) CarWindow::instance->SetTankWeaponVisible(false);
}

void ShowBoatWindow(bool isShown, bool isArmed) {
  ShowBeside<BoadWindow>(isShown);
  if (BoadWindow::instance) SetShown(BoadWindow::instance->interfaceForBoatWithWeapon, isArmed);
}

bool IsWorldMapOpen() { return MapWindow::instance && MapWindow::instance->worldMapShow; }

}  // namespace

// --- How he moves ---

void GameController::SwitchInterface(bool isInCar) {
  if (IsWorldMapOpen()) return;
  ShowHurtMarks(true);
  if (const Ref<KillNotificationController> feed = KillNotificationController::instance) {
    if (isInCar) feed->ShowDownNotification();
    else feed->ShowTopNotifiction();
  }
  if (InventoryUI::instance && (isInCar || !ZombieManager::instance))
    InventoryUI::instance->ShowHideWeaponPanel(!isInCar);
  if (isInCar) ShowCarControls();
  else ShowWalkControls();
}

void GameController::ShowCarControls() {
  const bool isDriver = playerScript && playerScript->IsDriver();
  ShowWalkWindow(false);
  ShowBeside<CarWindow>(true);
  if (isDriver) {
    ShowJoystick(false);
    ShowBoatWindow(false, false);
  } else {
    ChangeParentForSlotSelector(true);
  }
  const Ref<CarWindow> window = CarWindow::instance;
  if (!window) return;
  window->SetWeaponVisible(!isDriver);
  SetShown(window->fuelBar, isDriver);
  if (!carScript) return;
  window->SetTankWeaponVisible(carScript->carWithWeapon);
  if (carScript->carWithWeapon && window->iconCarWeapon) window->iconCarWeapon->texture = carScript->LoadPreview();
  window->vehicle = carScript;
}

void GameController::ShowWalkControls() {
  ShowJoystick(true);
  HideCarWindow();
  ShowBoatWindow(false, false);
  if (CarWindow::instance) CarWindow::instance->vehicle = nullptr;
  ChangeParentForSlotSelector(false);
  ShowWalkWindow(true);
}

void GameController::ChangeParentForSlotSelector(bool inCar) {
  const Ref<WalkWindow> walk = WalkWindow::instance;
  if (!walk || !walk->slotSelector || (inCar && !CarWindow::instance)) return;
  SceneObject& selector = *walk->slotSelector;
  selector.SetParent((inCar ? CarWindow::instance->anchorLeft : walk->leftInterfaceWalk).Get(), false);
  selector.SetLocalPosition({0, selector.LocalPosition().y, 0});
}

void GameController::switchInterfaceBoad(bool inBoad) {
  if (IsWorldMapOpen()) return;
  ShowWalkWindow(!inBoad);
  ShowJoystick(!inBoad);
  HideCarWindow();
  ShowBoatWindow(inBoad, inBoad && carScript && carScript->carWithWeapon);
}

void GameController::CheckInterfaceHelicopter(bool inHelic) {
  ShowBeside<FlyWindow>(inHelic);
  ShowWalkWindow(!inHelic);
  if (FlyWindow::instance) FlyWindow::instance->vehicle = inHelic ? playerScript->CurrentCar() : nullptr;
}

void GameController::hideAllPanels() {
  if (WindowManager::instance) WindowManager::instance->HideAllWindow();
  ShowHurtMarks(false);
  // STAND-IN: offline the IndicatorMissions is hidden
  MapWindow::HideWorldMap();
  ShowJoystick(false);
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
  ShowAlone<PauseWindow>();
}

void GameController::showWindowGame() {
  onPause = false;
  SetShown(SceneLoadBar::instance, false);
  if (SpectatorController::instance && SpectatorController::instance->inSpectatorMode)
    WindowManager::instance->HideWindow<PauseWindow>();
  else ShowAlone<GameTopWindow>();
  RefreshInterfaceAfterPause();
  const Ref<KillCameraController>& killCamera = KillCameraController::instance;
  if (!killCamera || killCamera->inKillCameraMode || !killCamera->inGame || !StaticCamerasController::instance) return;
  for (const bool isCustom : {false, true}) StaticCamerasController::instance->Shift(false, isCustom);
}

void GameController::RefreshInterfaceAfterPause() {
  if (WalkWindow::instance) WalkWindow::instance->RefreshButtons();
}

void GameController::showLoadingMenu() {
  if (MessageWindow::instance) MessageWindow::instance->SetVisiblePanelLoading(true, _isLeaving ? "exit" : "");
}
