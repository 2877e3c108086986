/*
 * Looks after the vehicles of a match: the death timer of a player trapped in one, the tank
 * arrows, and the return of vehicles to their places. The timer is a delayed call known by its
 * method's name, so starting and cancelling must use the same string. Resets do nothing offline,
 * and wrecks are cleared by the game that has just become the master.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Content.h"
#include "engine/network/Room.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "modes/critterra/CritterraController.h"
#include "npc/traffic/TrafficCar.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "vehicles/tanks/TankArrows.h"
#include "vehicles/titans/TitanBehavior.h"

// --- Trapped in one that sinks ---

void GameController::StartTimerDeadPlayerInTrasnport(float seconds) {
  if (carScript) carScript->isAcitveContol = false;
  CallLater("DeadPlayerInTrasnport", seconds);
}

void GameController::StopTimerDeadPlayerInTrasnport() {
  constexpr float surface = -1.5f;
  // From a height of -4 he is raised to -1.5 within a second; at -1 he stays where he is. The
  // timer is cancelled either way.
  if (myPlayer && myPlayer->Position().y < surface) Tweens::Position(*myPlayer, Axis::Y, surface, 1);
  StopTimerWhenOutOfTheWater();
}

void GameController::StopTimerWhenOutOfTheWater() { CancelCalls("DeadPlayerInTrasnport"); }

void GameController::DeadPlayerInTrasnport() {
  // His own view id is passed as that of the killer.
  if (playerScript) playerScript->DieBy(playerScript->viewId());
}

// --- The arrows of tanks ---

TankArrowsController& GameController::tankArrowsController() {
  // Copied from the prefab at the first call and kept. It starts inactive, so asking for it shows
  // nothing yet.
  if (!_tankArrowsController) {
    SceneObject& arrows = Copy(*Resources::Load<SceneObject>("Prefabs/TankArrowsController"));
    arrows.SetActive(false);
    _tankArrowsController = arrows.Find<TankArrowsController>();
  }
  return *_tankArrowsController;
}

// --- Back to their places ---

void GameController::ResetAllCar() {
  if (settings::offlineMode()) return;
  // Walks over a copy, so that a reset may change arrAllCar without breaking the loop.
  for (const Ref<EntityBehavior>& vehicle : std::vector(arrAllCar)) {
    vehicle->reset();
    if (auto* titan = dynamic_cast<TitanBehavior*>(vehicle.Get())) titan->PropperlyHideTitan(0.1f);
  }
}

void GameController::ResetSettingsLevel() {
  if (settings::offlineMode()) return;
  for (const Ref<EntityBehavior>& vehicle : arrAllCar)
    if (vehicle->isMine()) vehicle->ResetCarWithDelay(0);
  EntityBehavior* own = PrivateCarManager::instance ? PrivateCarManager::instance->currentCar().Get() : nullptr;
  // The exact type is compared, so a class derived from CarBehavior is not hidden. The null check
  // has to come first, as typeid throws on a null object.
  if (own && typeid(*own) == typeid(CarBehavior)) static_cast<CarBehavior*>(own)->HideCar();
}

void GameController::OnMasterClientSwitched(NetPlayer& master) {
  if (!master.IsMe()) return;
  StartRoutine(ClearWrecks());
  if (CritterraController::instance) CritterraController::instance->SwitchMaster();
}

/// Also what was left somewhere: this game may have come after the others began to count down to its return.
Routine GameController::ClearWrecks() {
  // The list is read only after this wait, so it holds the vehicles of that moment.
  co_await Seconds(0.5);
  for (const Ref<EntityBehavior>& vehicle : arrAllCar) {
    const Ref<TrafficCar> traffic = vehicle->object.Find<TrafficCar>();
    if (traffic && traffic->IsDriven()) continue;  // by one of the street's people, who takes no seat
    const bool isAway = vehicle->object.Position() != vehicle->initialPosition;
    // A wreck goes if it is dead or away from its first place. One with health left goes only if
    // it is this game's own, empty, and either away or marked dead. Private cars stay in any case.
    const bool isLeft = vehicle->health() <= 0 || (vehicle->isMine() && vehicle->playersCount() == 0);
    if (isLeft && (vehicle->isDead() || isAway) && !vehicle->privateCar) vehicle->Disable();
  }
}
