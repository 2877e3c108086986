/*
 * Fills a meter with time, looks for a free box ahead of the local player and brings his mech down
 * there when he calls it. Below the full mark Update adds to the meter; at the full mark it looks
 * for room instead, and canSpawnTitanHere reads that last answer. SpawnTitan measures the place
 * anew, then reuses the mech it has or makes one. FindRoom also moves this object to the box it
 * tests, and IsOnFirmGround casts from there, so FindRoom has to run first.
 */
#include "vehicles/titans/TitanSpawner.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/Particles.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"
#include "tutorial/hints/TitanTutor.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(TitanSpawner, Component) {
  FIELD(maxSpawnRechargeValue);
  FIELD(timePoints);
  FIELD(myDamagePointsMuliplaer);
  FIELD(layerMask);
  FIELD(halfExtents);
  FIELD(additinalForwardOfset);
  FIELD(additinalUpOfset);
  FIELD(spawnTitanParticles);
}

thread_local Ref<TitanSpawner> TitanSpawner::instance;

TitanSpawner& TitanSpawner::Instance() {
  // Takes the component from the copy itself, so this call does not depend on instance being set
  // already.
  return instance ? *instance : *Copy(*Resources::Load<SceneObject>("TitanSpawner"), {}).Find<TitanSpawner>();
}

void TitanSpawner::Wake() {
  instance = this;
  // The others have forgotten his mech with his link. The garage removes its own.
  NetworkSession::OnReconnect.Add(this, [this] {
    if (currentTitan && GameController::IsPlaying(TypeGame::MechdropV2)) PrivateCarManager::Remove(*currentTitan);
    currentTitan = nullptr;
  });
}

void TitanSpawner::Start() {
  if (!GameController::IsPlaying(TypeGame::WalkingRobots)) return;
  // With the default extents the box becomes 20 high, and its middle lies 4 - 5 = -1 ahead, a
  // little behind the player.
  halfExtents.y = 10;
  additinalForwardOfset = -halfExtents.x;
}

void TitanSpawner::Update() {
  // At the defaults, 10 points a second fill the 100 in ten seconds of real time. While the meter
  // fills, _isRoomFree keeps its older answer.
  if (canSpawnTitan()) _isRoomFree = FindRoom().has_value();
  else SetTitanSpawnRecharge(_titanSpawnRecharge + timePoints * Clock::RealFrameTime());
}

// --- The meter ---

void TitanSpawner::SetTitanSpawnRecharge(float value) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!GameController::IsPlaying(TypeGame::MechdropV2) || !me) return;
  // Sitting in a mech freezes the meter. On foot the cast of a null vehicle gives null, and it
  // goes on.
  if (dynamic_cast<const TitanBehavior*>(me->CurrentCar().Get())) return;
  const bool wasFull = canSpawnTitan();
  _titanSpawnRecharge = value;
  // Only the crossing shows the hint: 99 to 101 does with a maximum of 100, 101 to 120 does not.
  if (!wasFull && canSpawnTitan()) TitanTutor::ShowArrowByFullBar();
}

bool TitanSpawner::canSpawnTitanHere() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (currentTitan && currentTitan->IsArriving()) return false;
  return canSpawnTitan() && _isRoomFree && me && !me->inCar && !me->isDead() && !me->IsStunned() && me->canMove;
}

// --- Where there is room for one ---

/// Ahead of the player and high above him, where he looks to.
std::optional<PositionCar> TitanSpawner::FindRoom() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const Ref<TPSCamera>& camera = TPSCamera::instance;
  if (!me || !camera) return std::nullopt;
  // Only the yaw of the camera counts, so looking up or down neither tilts the box nor moves it.
  const Quaternion heading = Quaternion::Euler(0, camera->object.EulerAngles().y, 0);
  // At the defaults the middle is 25.5 above the player and 4.5 ahead, so the box begins half a
  // unit over his position and half a unit before him.
  const Vector3 toMiddle{0, halfExtents.y + additinalUpOfset, halfExtents.z + additinalForwardOfset};
  object.SetPose(me->object.Position() + heading * toMiddle, heading);
  if (!Physics::OverlapBox(object.Position(), halfExtents, heading, layerMask).empty()) return std::nullopt;
  return PositionCar{object.Position(), heading};
}

std::optional<PositionCar> TitanSpawner::titanSpawnPosition() {
  std::optional<PositionCar> place = FindRoom();
  // Moves the landing place on by 2.5 at the default width, while this object stays in the middle
  // of the tested box.
  if (place) place->pos += place->rot * Vector3::Forward * (halfExtents.x / 2);
  return place;
}

bool TitanSpawner::IsOnFirmGround() const {
  constexpr float deepest = 4;
  const RayHit ground = Physics::CastRay(object.Position(), -Vector3::Up, 150, layerMask);
  // Finding nothing within 150 counts as firm. The player is not tested for null, because callers
  // come here only after FindRoom has found him.
  return !ground || (ground.collider->object.Layer() != GameLayers::Water &&
                     ground.point.y >= PlayerBehavior::MyPlayer()->object.Position().y - deepest);
}

// --- The call ---

void TitanSpawner::SpawnTitan() {
  if (!canSpawnTitanHere() || !PlayerBehavior::MyPlayer()->isGrounded()) return;
  const std::optional<PositionCar> place = titanSpawnPosition();
  if (!place || !IsOnFirmGround()) return;

  const std::string name = settings::SelectedTitanName();
  // The choice may have changed since the last call. A removed mech may still be referred to while
  // it goes, which is why the next test asks IsDying as well.
  if (currentTitan && currentTitan->object.name != name) PrivateCarManager::Remove(*currentTitan);
  if (currentTitan && !currentTitan->object.IsDying()) {
    // To::Others leaves this copy out, so it is reset directly.
    currentTitan->RPC("reset", To::Others);
    currentTitan->reset();
  } else {
    currentTitan = dynamic_cast<TitanBehavior*>(PrivateCarManager::Make(name).Get());
    if (!currentTitan) return;
    currentTitan->Disable();  // until he sits in it
  }
  currentTitan->object.SetPose(place->pos, place->rot);
  currentTitan->SpawnTitanAnimations();
}

void TitanSpawner::HideMyTitanWithDelay(float delay) {
  if (currentTitan) currentTitan->PropperlyHideTitan(delay);
}
