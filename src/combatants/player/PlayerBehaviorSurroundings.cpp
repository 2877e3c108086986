/*
 * Finds out frame by frame what a player stands on or swims in, and counts the way he covers. On
 * his own device a ray downwards yields a collider, whose tag and trigger flag lead to ferry,
 * water and ground. SetInParom, SetInWater and SetIsGrounded return when nothing has changed, so
 * they can be called in a row without starting an animation or a stance anew. Copies use the
 * simpler CheckGroundTypeNotMine.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/physics/Physics.h"
#include "missions/achievements/AchievementsManager.h"

/// What lies under the feet: ground, water, a ferry.

void PlayerBehavior::Update() {
  if (isMine()) UpdateMine();
  else ManageOtherWaitingRessuractionState();
  // In a seat his place is the origin of what he hangs on, so any drift is put back.
  if (IsRiding() && object.LocalPosition() != Vector3::Zero) {
    object.SetLocalPosition(Vector3::Zero);
    object.SetLocalRotation(Quaternion::Identity);
  }
  // Stored after UpdateMine, because CountDistance there still needs the position of the frame
  // before.
  lastPosition = object.Position();
  // Catches health that has run out without a death having been booked yet.
  if (health() <= 0 && !isDead() && !canResurrect()) KillByLastDamager();
}

void PlayerBehavior::UpdateMine() {
  SetCanShootHereAndNow();
  if (waitingResurrection) CountDownResurrection();
  CheckGroundType();
  if (tController) tController->LookAtTarget();
  CountDistance();
}

void PlayerBehavior::CountDistance() {
  constexpr float fastest = 20;  // metres a second; else he was put somewhere
  if (lastPosition == Vector3::Zero || IsRiding()) return;
  const float way = Distance(object.Position(), lastPosition);
  // At 50 frames a second the limit is 0.4 metres a frame; a longer step is not counted at all.
  if (way > fastest * Clock::FrameTime()) return;
  if (_inWater) traveledDistanceInWater += way;
  else if (_isGrounded) traveledDistanceOnFoot += way;
  AchievementsManager::CountWay(Deed::TravelOnFoot, traveledDistanceOnFoot);
  AchievementsManager::CountWay(Deed::TravelInWater, traveledDistanceInWater);
}

// --- Ground ---

void PlayerBehavior::CheckGroundType() {
  if (_thisLife.isDiving) return SetInWater(true);
  // Starts above him, so that ground level with his position or slightly higher is still hit.
  const RayHit ground =
      Physics::CastRay(object.Position() + Vector3::Up, -Vector3::Up, rayChkGroundTypeDest, checkGroundTypeLayers);
  // A trigger counts neither as ground nor by its tag.
  const bool isSolid = ground && !ground.collider->IsTrigger();
  const std::string_view tag = isSolid ? ground.collider->object.tag : std::string_view();

  // Set before SetInParom, which refuses to begin without a ferry.
  if (tag == "Parom") playerParom = ground.collider->object;
  if (tag != "Water") SetInParom(tag == "Parom");  // a ferry that takes in water is still one
  SetInWater(tag == "Water");
  SetIsGrounded(isSolid);
  // Comes after SetInWater, since GetDistanceToWater answers -1 to one who is in the water.
  if (playerStateController) playerStateController->MoveUp(GetDistanceToWater());
}

void PlayerBehavior::CheckGroundTypeNotMine() {
  if (IsRiding() || _currentCar) return;
  if (_thisLife.isDiving) return SetInWater(true);
  const RayHit ground = Physics::CastRay(object.Position(), -Vector3::Up, 5);
  SetInWater(ground && ground.collider->object.tag == "Water");
  SetIsGrounded(bool(ground));
}

float PlayerBehavior::GetDistanceToWater() const {
  if (_inWater) return -1;
  // Starts 2 above him: a distance of 2 is a surface level with his position, and 0.5 is one that
  // lies 1.5 higher. No surface gives -1.
  const RayHit surface = Physics::CastRay(object.Position() + Vector3::Up * 2, -Vector3::Up, 3, checkHeadInWaterMesh);
  return surface && surface.collider->object.tag == "WaterMesh" ? surface.distance : -1;
}

void PlayerBehavior::SetIsGrounded(bool value) {
  if (value == _isGrounded) return;
  _isGrounded = value;
  if (isMine() && animatorWrapper) animatorWrapper->SetIsGrounded(value);
}

void PlayerBehavior::SetOnLadder(bool value) {
  _onLadder = value;
  SwitchLadder(value);
}

// --- Water ---

void PlayerBehavior::SetInWater(bool value) {
  if (value == _inWater) return;
  // On a ladder he does not count as being in the water, even if it reaches him.
  _inWater = value && !_onLadder;
  if (!isMine()) return;  // stance and weapon are for his own device to change
  if (animatorWrapper) animatorWrapper->inWater = _inWater;
  RefreshWaterState();
}

void PlayerBehavior::RefreshWaterState() {
  if (!playerStateController || !tController) return;
  const bool isSwimming = tController->playerState == PlayerState::Swimming;
  // Compared with the actual stance, so that swimming starts and ends once.
  if (_inWater && !isSwimming) playerStateController->StartSwimming();
  if (!_inWater && isSwimming) playerStateController->StopSwimming();
}

// --- Ferries ---

void PlayerBehavior::SetInParom(bool value) {
  if (value == _inParom || (value && !playerParom)) return;
  _inParom = value;
  if (!animatorWrapper) return;
  animatorWrapper->inParent = value;
  // The animator lets go of the ferry here, but playerParom keeps the last one.
  animatorWrapper->parentObjectTransform = value ? playerParom : nullptr;
}
