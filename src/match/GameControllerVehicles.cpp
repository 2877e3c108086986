#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "modes/chases/CritterraController.h"
#include "vehicles/EntityBehavior.h"

// --- Trapped in one that sinks ---

void GameController::StartTimerDeadPlayerInTrasnport(float seconds) {
  // STAND-IN: EntityBehavior::isAcitveContol of carScript goes off
  CallLater("DeadPlayerInTrasnport", seconds);
}

void GameController::StopTimerDeadPlayerInTrasnport() {
  constexpr float surface = -1.5f;
  if (myPlayer && myPlayer->Position().y < surface) Tweens::Position(*myPlayer, Axis::Y, surface, 1);
  StopTimerWhenOutOfTheWater();
}

void GameController::StopTimerWhenOutOfTheWater() { CancelCalls("DeadPlayerInTrasnport"); }

void GameController::DeadPlayerInTrasnport() {
  if (playerScript) playerScript->Kill(playerScript->viewId(), "", Vector3::Zero, false, "Weapon_knuckles", {});
}

// --- Back to their places ---

void GameController::ResetAllCar() {
  if (settings::offlineMode()) return;
  // STAND-IN: EntityBehavior::reset of all, and TitanBehavior::PropperlyHideTitan(0.1) of the mechs
}

void GameController::ResetSettingsLevel() {
  if (settings::offlineMode()) return;
  // STAND-IN: EntityBehavior::ResetCarWithDelay(0) of the own ones; PrivateCarManager's plain car is hidden
}

void GameController::OnMasterClientSwitched(NetPlayer& master) {
  if (!master.IsMe()) return;
  StartRoutine(ClearWrecks());
  if (CritterraController::instance) CritterraController::instance->SwitchMaster();
}

/// Those that the former master did not get to.
Routine GameController::ClearWrecks() {
  co_await Seconds(0.5);
  // STAND-IN: EntityBehavior::Disable of those without health that are dead or off their initialPosition, but
  // privateCar
}
