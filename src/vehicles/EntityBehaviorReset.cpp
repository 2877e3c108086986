#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "weapons/explosives/StickyCharges.h"

// --- Waiting for it ---

void EntityBehavior::ResetCarWithDelay(float timeForReset) {
  CancelResetCarWithDelay();
  const std::string parent = initialParent ? initialParent->name : "";
  if (settings::offlineMode() || viewId() <= 0)
    return ResetCarWithDelayOnline(timeForReset, initialPosition, initialRotation, parent);
  netView()->Call("ResetCarWithDelayOnline", To::All, timeForReset, initialPosition, initialRotation, parent);
}

void EntityBehavior::CancelResetCarWithDelay() {
  if (settings::offlineMode() || viewId() <= 0) return CancelResetCarWithDelayOnline();
  netView()->Call("CancelResetCarWithDelayOnline", To::All);
}

void EntityBehavior::CancelResetCarWithDelayOnline() {
  respawnCar = false;
  CancelCalls("resetCarOnline");
  CancelCalls("reset");
}

void EntityBehavior::ResetCarWithDelayOnline(float timeForReset, Vector3 respCarPosition,
                                             const Quaternion& respcarRotation, const std::string& parentName) {
  if (privateCar) return;
  initialPosition = respCarPosition;
  initialRotation = respcarRotation;
  if (initialParent && initialParent->name != parentName)
    if (const Ref<SceneObject> named = Scenes::FindObject(parentName); named && !named->FindAbove<Mortal>())
      initialParent = named;
  respawnCar = true;
  // All copies count, since the owner may be gone by then; only he who owns it in the end acts.
  CallLater("resetCarOnline", timeForReset);
}

void EntityBehavior::resetCarOnline() {
  constexpr float nextTry = 5;
  if (!isMine()) return CallLater("resetCarOnline", nextTry);
  // Somebody waits in it, or has driven it out of the water again.
  if (playersCount() > 0 && !inWater) return ResetCarWithDelay(carRespawnTime);
  if (IsPlaceTaken()) return ResetCarWithDelay(nextTry);
  RPC("reset", To::Others);
  reset();
  if (lerpScript) ++lerpScript->incrementHealth;  // together with the full health, which the others take as the maximum
}

bool EntityBehavior::IsPlaceTaken() const {
  constexpr float clearance = 4;
  const auto isInTheWay = [&](const auto& other) {
    return other && other->object.template FindAbove<EntityBehavior>().Get() != this &&
           Distance(other->object.Position(), initialPosition) < clearance;
  };
  const GameController& match = *GameController::instance;
  return std::ranges::any_of(match.arrAllCar, isInTheWay) || std::ranges::any_of(match.listPlayers, isInTheWay);
}

void EntityBehavior::resetWithDelay() {
  if (!settings::offlineMode()) return;
  stopResetWithDelay();
  CallLater("reset", carRespawnTime);
}

void EntityBehavior::stopResetWithDelay() { CancelCalls("reset"); }

// --- The reset ---

void EntityBehavior::reset() {
  constexpr float protection = 2;
  DeactivateGrenade();
  DeactivateMine();
  cancelShoot();
  if (!isFree() && !GameController::IsPlaying(TypeGame::tanks | TypeGame::TDM | TypeGame::WalkingRobots))
    KillOccupants(viewId(), NoWeapon);
  KickPlayer();

  StopAllRoutines();
  FullHealthAndArmor();
  SwitchTexture(textCar, true);
  SetIsDead(false);
  static_cast<Ride&>(*this) = {};
  ResetLastDamageInfo();
  lastDamagePlayerId = 0;
  currentFuel = std::max(currentFuel, minRandomFuel);
  setCountBullets(startCountBulletCar);
  if (!privateCar) object.SetPose(initialPosition, initialRotation);

  Disable();
  object.SetParent(initialParent.Get());
  CancelResetCarWithDelayOnline();
  CancelCalls("invokBlowUp");
  SetIsImmortal(true);
  CallLater("Resurect", protection);
}
