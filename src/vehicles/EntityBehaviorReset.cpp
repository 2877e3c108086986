#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "weapons/explosives/StickyCharges.h"

namespace {

/// Whether any of them is where that vehicle belongs.
template <typename T>
bool StandAtPlaceOf(const EntityBehavior& vehicle, const std::vector<Ref<T>>& others) {
  constexpr float clearance = 4;
  return std::ranges::any_of(others, [&](const Ref<T>& other) {
    return other && other->object.template FindAbove<EntityBehavior>().Get() != &vehicle &&
           Distance(other->object.Position(), vehicle.initialPosition) < clearance;
  });
}

}  // namespace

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
  constexpr int mostTries = 3;
  if (!isMine()) return CallLater("resetCarOnline", nextTry);
  // Somebody waits in it, or has driven it out of the water again.
  if (playersCount() > 0 && !inWater) return ResetCarWithDelay(carRespawnTime);
  const GameController& match = *GameController::instance;
  // Who waits there for it has it beside him in the end.
  const bool isTaken = StandAtPlaceOf(*this, match.arrAllCar) ||
                       (StandAtPlaceOf(*this, match.listPlayers) && triesBesidePeople++ < mostTries);
  if (isTaken) return ResetCarWithDelay(nextTry);
  RPC("reset", To::Others);
  reset();
  if (lerpScript) ++lerpScript->incrementHealth;  // together with the full health, which the others take as the maximum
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
  MakeRoom();
  CancelResetCarWithDelayOnline();
  SetIsImmortal(true);
  CallLater("Resurect", protection);
}

/// Whoever stands where it is now stands at its door, each in his own game.
void EntityBehavior::MakeRoom() {
  constexpr float waist = 1, body = 0.4f;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || me->IsRiding() || sitPoints.empty()) return;
  const auto isMyBody = [&](const Ref<Collider>& part) {
    return !part->IsTrigger() && part->object.FindAbove<EntityBehavior>().Get() == this;
  };
  if (std::ranges::any_of(Physics::OverlapSphere(me->object.Position() + Vector3::Up * waist, body), isMyBody))
    me->object.SetPosition(sitPoints.front()->GetFreePoint());
}
