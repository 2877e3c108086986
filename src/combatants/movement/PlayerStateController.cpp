/*
 * Decides when the local player may change his stance and carries the change out. Stand, Crouch
 * and LieDown are wishes, which CanChangeTo may refuse; stun, swimming and rising water force a
 * change through ChangeStateImidiatly without asking it. That method sets the permissions to move
 * and shoot, then the motor's stance, then the camera, so the three stay in step. MoveUp keeps the
 * limits that water puts on crouching and lying.
 */
#include "combatants/movement/PlayerStateController.h"

#include <map>
#include <vector>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/LieDownMoveLimiter.h"
#include "combatants/movement/PlayerLieDownEqualizer.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/FPSCamera.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(PlayerStateController, Component) {
  FIELD(_playerStateColliders).Required();
  FIELD(canLieDownTriggerEnterCollector).Required();
  FIELD(playerLieDownEqualizer).Required();
  FIELD(lieDownMoveLimiter).Required();
  FIELD(canStandUpTriggerEnterCollector).Required();
  FIELD(canCrouchHeight);
  FIELD(canLiedownHeight);
}

void PlayerStateController::Start() {
  const PlayerBehavior& player = *object.Find<PlayerBehavior>();
  // Copies of other players need no stance colliders here, and the probes below are set up for the
  // local player only.
  if (!player.isMine()) return _playerStateColliders->SetActive(false);
  canLieDownTriggerEnterCollector->TurnOnCollider(true);
  canStandUpTriggerEnterCollector->TurnOnCollider(false);
  lieDownMoveLimiter->TurnOnColliders(false);
  // The probes look for obstacles, and his own body would otherwise count as one.
  std::vector<Ref<Collider>> own;
  for (const PlayerCollider& part : player.collidersOnPlayer) own.push_back(part.collider);
  canLieDownTriggerEnterCollector->SetCollidersToIgnore(own);
  canStandUpTriggerEnterCollector->SetCollidersToIgnore(own);
}

// --- Wishes ---

static bool IsReloading(const PlayerBehavior& player) {
  const Ref<BaseWeapon> weapon = player.Weapon();
  return weapon && weapon->IsReloading();
}

// A wish has to wait until he stands on the ground with no jump, dash, forced stop or stance
// animation under way. The dead and the stunned are refused as well.
bool PlayerStateController::CanChangeState() const {
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  const ThirdPersonController& motor = *player.tController;
  const PlayerAnimatorWrapper& animation = *motor.animatorWrapper;
  const bool isFree = !motor.jumping && !motor.needStopPlayer && !motor.isDash;
  const bool hasSettled = animation.isGrounded() && !animation.changingState && !animation.inJumpEndAnimation;
  return isFree && hasSettled && !player.isDead() && motor.playerState != PlayerState::Stun;
}

/// Nobody lies down or gets up from there while he reloads.
bool PlayerStateController::CanChangeTo(PlayerState next) const {
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  const PlayerState now = player.tController->playerState;
  // Counts in both directions: while reloading he may go from standing to crouching, but neither
  // down to lying nor up from it.
  const bool isLyingInvolved = now == PlayerState::Liedown || next == PlayerState::Liedown;
  return now != next && CanChangeState() && !(isLyingInvolved && IsReloading(player));
}

void PlayerStateController::Stand() {
  if (CanChangeTo(PlayerState::Stand)) ChangeStateImidiatly(PlayerState::Stand);
}
void PlayerStateController::Crouch() {
  if (canCrouch && CanChangeTo(PlayerState::Crouch)) ChangeStateImidiatly(PlayerState::Crouch);
}
void PlayerStateController::LieDown() {
  if (canLiedown && CanChangeTo(PlayerState::Liedown)) ChangeStateImidiatly(PlayerState::Liedown);
}

// --- What happens to the player ---

/// Who rides keeps his seat, and the view that goes with it.
void PlayerStateController::StartStun() {
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  if (!player.IsRiding() && player.tController->playerState != PlayerState::Stun)
    ChangeStateImidiatly(PlayerState::Stun);
}

void PlayerStateController::EndStun() {
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  if (player.isDead()) return;
  if (!player.IsRiding()) return ChangeStateImidiatly(player.inWater() ? PlayerState::Swimming : PlayerState::Stand);
  // While riding, only the motor's stance is reset. Going through ChangeStateImidiatly would also
  // replace the view that belongs to the ride.
  player.canMove = true;  // it may have begun on foot
  if (player.tController->playerState == PlayerState::Stun) player.tController->ChangeState(PlayerState::Stand);
}

void PlayerStateController::StartSwimming() {
  if (PlayerBehavior::MyPlayer()->isDead()) return;
  if (const Ref<PlayerInventory> inventory = InventoryController::Inventory()) {
    // The weapon is put away before the stance changes; without an inventory there is nothing to
    // put away, and he swims all the same.
    inventory->SetSelectedWeapon(nullptr);
    InventoryController::instance->EquipWeapon(nullptr);
  }
  ChangeStateImidiatly(PlayerState::Swimming);
  if (WalkWindow::instance) WalkWindow::instance->SwimmingStage(true);
}

void PlayerStateController::StopSwimming() {
  if (PlayerBehavior::MyPlayer()->isDead()) return;
  // Standing gives back canShoot, which swimming took away, before the last weapon is taken up
  // again.
  ChangeStateImidiatly(PlayerState::Stand);
  if (WalkWindow::instance) WalkWindow::instance->SwimmingStage(false);
  if (const Ref<PlayerInventory> inventory = InventoryController::Inventory()) inventory->SelectLastWeapon();
}

void PlayerStateController::MoveUp(float distanceToWater) {
  // A negative distance stands for no water at all and allows everything. Otherwise the distance
  // must exceed the limit: if canLiedownHeight were 1, then 0.5 would forbid lying down and 1.5
  // would allow it.
  const bool isDry = distanceToWater < 0;
  canLiedown = isDry || distanceToWater > canLiedownHeight;
  canCrouch = isDry || distanceToWater > canCrouchHeight;
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  // The two flags above are updated even for the dead; only the forced change of stance is left
  // out.
  if (player.isDead()) return;
  // A reference, not a copy, so the second test sees what the first one changed. Where both
  // stances are barred, a lying player goes through crouching to standing in one call.
  const PlayerState& stance = player.tController->playerState;
  if (stance == PlayerState::Liedown && !canLiedown) ChangeStateImidiatly(PlayerState::Crouch);
  if (stance == PlayerState::Crouch && !canCrouch) ChangeStateImidiatly(PlayerState::Stand);
}

// Checks nothing itself, so callers must first rule out the cases they care about, such as a dead
// player.
void PlayerStateController::ChangeStateImidiatly(PlayerState playerState) {
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  player.canMove = playerState != PlayerState::Stun;
  // Shooting is barred both when stunned, through canMove, and when swimming, where he can still
  // move.
  player.canShoot = player.canMove && playerState != PlayerState::Swimming;
  player.tController->ChangeState(playerState);
  ChangeCameraState(playerState, false);
}

void PlayerStateController::ChangeCameraState(PlayerState playerState, bool forceChange) {
  using Type = BaseCamera::CameraType;
  // Stun and InCar have no entry, so the view stays as it was in those stances. A downed player
  // shares the crouching view.
  static const std::map<PlayerState, Type> types{{PlayerState::Stand, Type::Top},
                                                 {PlayerState::Crouch, Type::Crouch},
                                                 {PlayerState::Liedown, Type::LieDown},
                                                 {PlayerState::Grabble, Type::Crouch},
                                                 {PlayerState::Swimming, Type::Swimming}};
  const auto type = types.find(playerState);
  if (type == types.end()) return;
  if (TPSCamera::instance) TPSCamera::instance->SetCamera(type->second, nullptr, !forceChange);
  if (FPSCamera::instance) FPSCamera::instance->SetCamera(type->second);
}
