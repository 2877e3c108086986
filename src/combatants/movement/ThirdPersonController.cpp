/*
 * Drives the local player's character once a frame; for copies of other players it just sounds
 * their steps. Update reads the stick, tries a jump, works out a velocity along the ground or in
 * the air and hands it to Move, which adds the vertical speed and moves the controller. The sides
 * touched in that move decide whether the next frame starts grounded, so the fall tracking at the
 * start of a frame judges where the last move ended. The jump has to come before the choice
 * between walking and air steering, because that choice looks at verticalSpeed.
 */
#include "combatants/movement/ThirdPersonController.h"

#include "backend/config/JSONGameSettingsStorage.h"
#include "buffs/PlayerBuffManager.h"
#include "buffs/sources/BuffController.h"
#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/LieDownMoveLimiter.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "devtools/testing/PlayerBotManager.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "foundation/Smoothing.h"
#include "hud/windows/WalkWindow.h"
#include "match/GameController.h"
#include "missions/achievements/AchievementsManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/WeaponCommandSettings.h"

DESCRIBE(ThirdPersonController, Component) {
  FIELD(backwardsSpeedMulti);
  FIELD(sideSpeedMulti);
  FIELD(zombieBackwardsSpeedMulti);
  FIELD(zombieSideSpeedMulti);
  FIELD(runSpeed);
  FIELD(jumpHeight);
  FIELD(collisionLayerForDamageAboutWater);
  FIELD(distanceToDisableTreesTop);
  FIELD(pBehavior);
  FIELD(jetpack);
}

namespace {

constexpr float pushed = 0.1f;  // the stick counts as pushed beyond this
// Factors given per frame are raised to the number of usual frames that have passed: at 30 frames
// a second 0.95 is squared and comes to about 0.90.
constexpr float usualRate = 60;

/// What a factor that was meant for each frame at the usual rate comes to in this one.
float PerUsualFrame(float factor) { return std::pow(factor, usualRate * Clock::FrameTime()); }

// The height is dropped before normalizing, so a camera tilted downward does not shorten the step.
Vector3 Level(Vector3 v) { return Vector3{v.x, 0, v.z}.Normalized(); }
// With x as the first argument yaw 0 looks along +z, and (1, 0, 0) gives 90 degrees.
float YawOf(Vector3 direction) { return Degrees(std::atan2(direction.x, direction.z)); }

}  // namespace

void ThirdPersonController::Wake() {
  controller = object.Find<CharacterController>();
  if (!pBehavior) pBehavior = object.Find<PlayerBehavior>();
  animatorWrapper = object.Find<PlayerAnimatorWrapper>();
  // The stored settings replace the header's defaults. The stance speed starts as the running one
  // because playerState starts as Stand.
  _walkSpeed = _runSpeed = JSONGameSettingsStorage::GetPlayerMaxRunSpeed();
  _crouchSpeed = JSONGameSettingsStorage::GetPlayerMaxCrouchSpeed();
  animatorWrapper->SetMaxMovementSpeedForAnimations(_runSpeed, _crouchSpeed);
}

void ThirdPersonController::Start() {
  if (isMine() && WalkWindow::instance) joyScript = WalkWindow::instance->joystickWalk;
  if (!jetpack)
    if (const Ref<SceneObject> child = object.Descendant("JetPack")) jetpack = child->Find<JetpackBehavior>();
  if (jetpack) {
    jetpack->ValidateFuel();
    jetpack->object.SetActive(false);
  }
  BeginLife();
}

void ThirdPersonController::BeginLife() {
  // Has to precede the two resets below, which clear both flags; after them nobody would tell the
  // animator that he is back on the ground.
  if (jumping || _thisLife.poseFalling) animatorWrapper->SetIsGrounded(true);
  // Assigns the Motion part alone: members not named here return to their defaults, such as full
  // stamina and no jump asked for, while tuning, references and playerState stay.
  static_cast<Motion&>(*this) = {.moveDirection = object.Forward()};
  _thisLife = {.predPos = object.Position()};
  // Comes after the reset of _thisLife, which would put the start of the fall at height 0.
  ResetFlyDown();
  if (!jetpack || !isMine()) return;
  jetpack->fuel = 0;
  jetpack->Deactivate(true);
  pBehavior->DisableJetpackParticle();
}

bool ThirdPersonController::isMine() const { return pBehavior && pBehavior->isMine(); }

void ThirdPersonController::Update() {
  if (!isMine()) return SoundStepsOfOthers();
  if (pBehavior->IsInTheSky()) return BeCarried();
  const bool isOnZipLine = GameController::instance && GameController::instance->useZipLine;
  if (!pBehavior->inHelic && !pBehavior->onLadder() && !isOnZipLine && !pBehavior->isDead()) TrackFall();

  // Read once a frame, since the direction, the sideways test and the speed all have to rest on
  // the same push.
  _stick = Stick();
  const bool wasMoving = isMoving;
  isMoving = std::abs(_stick.x) > pushed || std::abs(_stick.y) > pushed;
  movingBack = _stick.y < 0;
  if (_stick.Length() > 0 && pBehavior->buffController) pBehavior->buffController->CancelByMoving();
  // Starting or stopping to push restarts the timer; off the ground it stands still.
  if (IsGrounded()) lockCameraTimer = isMoving == wasMoving ? lockCameraTimer + Clock::FrameTime() : 0;
  if (!pBehavior->MayMove()) moveDirection = Lerp(moveDirection, Vector3::Zero, ShareInFrame(5));

  // A jump makes verticalSpeed positive, so IsOnGround() turns false and this same frame already
  // steers in the air and counts gravity. ChangeSpeed belongs to the ground branch, so stamina
  // neither drains nor refills in the air.
  TryJump();
  const Vector3 alongGround = IsOnGround() ? WalkOnGround() : SteerInAir();
  ShakeByMovement();
  Move(alongGround);
}

/// The plane, his fall or his parachute moves him.
void ThirdPersonController::BeCarried() {
  // Move is skipped while he is carried, so an old ground contact would stay in the flags and
  // TrackFall would take him for landed.
  collisionFlags = Touched::Nothing;
  TrackFall();
}

void ThirdPersonController::SoundStepsOfOthers() {
  const Ref<PlayerSounds>& sounds = pBehavior->soundsManager;
  // Update returns before moveSpeed is worked out for these copies, so the animator's velocity
  // stands in, used as a share of WalkSpeed().
  const float speed = animatorWrapper->currentVelocuty;
  const bool isOnFoot = !jumping && !pBehavior->IsRiding() && !pBehavior->IsInTheSky();
  if (sounds && isOnFoot && speed > sounds->DelataEquals()) sounds->StepPlayer(speed, speed * WalkSpeed(), playerState);
}

// --- Along the ground ---

/// What the player wants, as far as he can.
Vector2 ThirdPersonController::Stick() const {
  if (!joyScript || pBehavior->isDead() || pBehavior->onLadder()) return {};
  Vector2 stick = joyScript->position;
  if (playerState != PlayerState::Liedown) return stick;
  const Ref<BaseWeapon> weapon = pBehavior->weaponManager ? pBehavior->weaponManager->currentWeaponScript() : nullptr;
  // Lying down, he stays put while he shoots or reloads.
  if (pBehavior->isShooting() || (weapon && weapon->IsReloading())) return {};
  const LieDownMoveLimiter& room = *pBehavior->playerStateController->lieDownMoveLimiter;
  // Each axis is stopped by itself, so an obstacle ahead still lets him crawl sideways.
  if (stick.x < 0 ? !room.CanMoveLeft() : !room.CanMoveRight()) stick.x = 0;
  if (stick.y < 0 ? !room.CanMoveBack() : !room.CanMoveFront()) stick.y = 0;
  return stick;
}

// Goes by the body in first person, while observing or without a shooting camera, otherwise by the
// camera. The length of the push carries over: (0, 0.5) gives half a unit forward, which
// WalkOnGround passes on as the strength of the push.
Vector3 ThirdPersonController::DirectionOf(Vector2 stick) const {
  const Ref<TPSCamera>& view = TPSCamera::instance;
  const bool byBody = pBehavior->FPSCameraEnabled || !view || !view->cameraForShoot || view->IsObserving();
  const Vector3 forward = Level(byBody ? object.Forward() : view->cameraForShoot->object.Forward());
  return Vector3{forward.z, 0, -forward.x} * stick.x + forward * stick.y;
}

Vector3 ThirdPersonController::WalkOnGround() {
  const Vector3 wish = DirectionOf(_stick);
  const bool canTurn = wish.Length() > 0 && pBehavior->MayMove();
  // Below nine tenths of the walking speed he faces the new way at once; above it he turns by at
  // most rotateSpeed, about 8.3 degrees a frame at 500 degrees a second and 60 frames.
  const bool isFast = moveSpeed >= 0.9f * WalkSpeed();
  if (canTurn && !isFast) moveDirection = wish.Normalized();
  // Taken before the curve and the change of speed, so that the return value is the mean over the
  // frame: from 4 to 5 straight ahead he covers ground at 4.5.
  const Vector3 before = moveDirection * moveSpeed;
  if (canTurn && isFast) {  // he takes a curve
    const float yaw = MoveTowardAngle(YawOf(moveDirection), YawOf(wish), rotateSpeed * Clock::FrameTime());
    moveDirection = Quaternion::Euler(0, yaw, 0) * Vector3::Forward;
  }
  ChangeSpeed(wish.Length());
  return (before + moveDirection * moveSpeed) / 2;
}

/// The speed stays; a push of the stick adds a little of its own.
Vector3 ThirdPersonController::SteerInAir() {
  const Vector3 before = inAirVelocity;
  if (isMoving) {
    constexpr float kept = 0.95f;
    const float acceleration = inAirControlAcceleration * (IsJetpackFlying() ? jetpackAcceleration : 1);
    // The speed at which the gain of a usual frame equals the loss of its 5 percent: an
    // acceleration of 3 levels off at 3 / 60 / 0.05 = 1, and the jetpack's factor of 7 raises that
    // to 7.
    const Vector3 fastest = DirectionOf(_stick).Normalized() * (acceleration / usualRate / (1 - kept));
    // The old velocity is the second end of the blend, so the factor says how much of it is kept.
    inAirVelocity = Lerp(fastest, inAirVelocity, PerUsualFrame(kept));
    if (IsJetpackFlying()) moveDirection *= PerUsualFrame(0.99f);
  }
  return moveDirection * moveSpeed + (before + inAirVelocity) / 2;
}

void ThirdPersonController::ChangeSpeed(float push) {
  // Both calls come before the stop below, because UseStamina also has to drain or refill in
  // frames in which he is held still.
  const bool isSprinting = CanSprint(push);
  const float fastest = UseStamina();
  if (needStopPlayer || animatorWrapper->InPickUpAnimation) {
    moveSpeed = 0;
  } else {
    // A sprint counts as a full push. Otherwise half a push at a walking speed of 5 and a share of
    // 1 asks for 2.5.
    const float wanted = (isSprinting ? 1 : std::min(push, 1.0f)) * fastest * ShareOfSpeed();
    // Changes of pace are smoothed, but letting go of the stick stops him at once.
    moveSpeed = wanted > 0 ? Lerp(moveSpeed, wanted, ShareInFrame(speedSmoothing)) : 0;
    if (pBehavior->soundsManager)
      pBehavior->soundsManager->Step(moveSpeed / _runSpeed, moveSpeed / WalkSpeed(), playerState);
  }
  ShowSprint(isSprinting);
}

bool ThirdPersonController::CanSprint(float push) const {
  // He has to be at pace already: a hard push from standing first speeds him up as a walk.
  if (animatorWrapper->currentVelocuty <= _procentOfSpeedToSprint || animatorWrapper->InPickUpAnimation) return false;
  if (needStopPlayer || pBehavior->isShooting() || IsAiming()) return false;
  // Without the stick's sprint zone the push must be strong and its direction unslowed. Side and
  // back pushes pass too where their multipliers are 1.
  return IsSprintPushed() || (ShareByDirection() == 1 && push >= _procentOfSpeedToSprint);
}

bool ThirdPersonController::IsSprintPushed() const {
  return joyScript && (joyScript->InSprint() || joyScript->NippleInSprintZone());
}

bool ThirdPersonController::isPlayerInSprint() const { return joyScript && joyScript->InSprint(); }

bool ThirdPersonController::IsAiming() const { return pBehavior->isSniperModeEnabled() || pBehavior->inAdditionalAim; }

/// Says how fast the character can go with what is left.
float ThirdPersonController::UseStamina() {
  const float time = Clock::FrameTime();
  const bool canRun = playerState == PlayerState::Stand || playerState == PlayerState::Swimming;
  // Refills in about 6.7 seconds and lasts about 4.3. With the button held nothing refills, even
  // when stamina is used up, until it is let go.
  if (!isRunning) stamina = std::min(stamina + 0.15f * time, 1.0f);
  if (!isRunning || !canRun || !isMoving || stamina <= 0) return WalkSpeed();
  stamina -= 0.23f * time;
  return RunSpeed();
}

float ThirdPersonController::ShareOfSpeed() const {
  // The order decides: shooting lifts the slowdown of aiming, and a sprint push lifts that of
  // going sideways or back.
  if (pBehavior->isShooting()) return 1;
  if (IsAiming()) return WeaponCommandSettings::instance().playerSpeedInAimingMultiplyer;
  return IsSprintPushed() ? 1 : ShareByDirection();
}

float ThirdPersonController::ShareByDirection() const {
  // Tested before going back, so a stick at (-0.9, -0.3) gets the side share.
  const bool isSideways = _stick.x < leftXBorder || _stick.x > rightXBorder;
  if (isSideways) return pBehavior->isZombie ? zombieSideSpeedMulti : sideSpeedMulti;
  if (movingBack) return pBehavior->isZombie ? zombieBackwardsSpeedMulti : backwardsSpeedMulti;
  return 1;
}

// --- Sprint ---

void ThirdPersonController::ShowSprint(bool isSprinting) {
  // A break in the sprint starts the delay anew, so short bursts do not flicker into the
  // animation.
  _thisLife.timerForSprintAnim = isSprinting ? _thisLife.timerForSprintAnim + Clock::FrameTime() : 0;
  needSprintAnimation = isSprinting && _thisLife.timerForSprintAnim >= _delayBeforeSprintAnim;
  if (pBehavior->isZombie) return;
  SetSprintAnimation(needSprintAnimation);
  if (pBehavior->ikControl) pBehavior->ikControl->ikActiveAdditional = !needSprintAnimation;
}

void ThirdPersonController::SprintAnimationOnline(bool needed) {
  if (pBehavior->isZombie) return;
  needSprintAnimation = needed;
  SetSprintAnimation(needed);
}

void ThirdPersonController::SetSprintAnimation(bool isSprinting) { animatorWrapper->SprintAnimation(isSprinting); }

// --- Up and down ---

bool ThirdPersonController::IsJetpackFlying() const { return jetpack && jetpack->activated && jetpack->isFlying; }

// The take-off speed that gravity uses up exactly at the wanted height: 0.5 under a gravity of 20
// needs the root of 20, about 4.47.
float ThirdPersonController::JumpSpeed() const { return std::sqrt(2 * JumpHeight() * gravity); }

bool ThirdPersonController::IsJumpAsked() const { return Clock::GameTime() < lastJumpButtonTime + jumpTimeout; }

/// And does not leave it in this frame.
bool ThirdPersonController::IsOnGround() const { return IsGrounded() && verticalSpeed <= 0; }

void ThirdPersonController::TryJump() {
  if (!pBehavior->MayMove() || Clock::GameTime() < _thisLife.lastJumpTime + jumpRepeatTime) return;
  if (IsJetpackFlying()) verticalSpeed = JumpSpeed();  // also from the ground: at slow frames he is back there by now
  if (!IsGrounded() || IsJetpackFlying()) return;
  // Counts time on the ground alone, so without an activated jetpack he has to stand longer than
  // waitJumpDelta before he can jump again.
  _thisLife.delta += Clock::FrameTime();
  const bool hasJetpack = jetpack && jetpack->activated;
  if (!canJump || !IsJumpAsked()) return;
  if (!hasJetpack && (needStopPlayer || _thisLife.delta <= waitJumpDelta)) return;
  pBehavior->PlaySoundJump();
  verticalSpeed = JumpSpeed();
  // With an activated jetpack the jump is not marked as one, and the request is not used up but
  // runs out after jumpTimeout.
  if (!hasJetpack) DidJump();
}

void ThirdPersonController::DidJump() {
  _thisLife.delta = 0;
  jumping = true;
  // Uses the request up; otherwise one press could start a second jump.
  lastJumpButtonTime = -10;
  _thisLife.lastJumpTime = Clock::GameTime();
  animatorWrapper->Jump();
  AchievementsManager::Count(Deed::Jump);
  if (pBehavior->soundsManager) pBehavior->soundsManager->Jump();
  if (pBehavior->buffController) pBehavior->buffController->CancelByMoving();
}

void ThirdPersonController::Move(Vector3 alongGround) {
  // Drops the air steering too, so a jump from standing goes straight up.
  if (moveSpeed == 0 && !IsJetpackFlying()) alongGround = Vector3::Zero;
  if (isDash) alongGround = Level(object.Forward()) * _dashSpeed + inAirVelocity;
  // Set last, so the bot's way wins over both stick and dash.
  if (PlayerBotManager::Instance().IsActive() && IsGrounded() && !pBehavior->isDead())
    alongGround = PlayerBotManager::Drive(object) + inAirVelocity;
  const float time = Clock::FrameTime();
  const float gained = IsOnGround() || IsJetpackFlying() ? 0 : gravity * time;
  // Half of this frame's gain gives the mean vertical speed: 4.47 with a gain of 0.4 moves him at
  // 4.27, and the full gain is taken off afterwards.
  const Vector3 velocity = alongGround + Vector3::Up * (verticalSpeed - gained / 2);
  if (controller->IsEnabled()) collisionFlags = controller->Move(velocity * time);
  verticalSpeed -= gained;
  // A ceiling ends the rise at once; he would otherwise hang below it until gravity had used the
  // speed up.
  if (Has(collisionFlags, Touched::Above)) verticalSpeed = std::min(verticalSpeed, 0.0f);
  if (IsGrounded()) verticalSpeed = 0;
  if (IsGrounded() && !pBehavior->isDead()) TouchGround();
}

void ThirdPersonController::TouchGround() {
  _thisLife.lastGroundedTime = Clock::GameTime();
  inAirVelocity = Vector3::Zero;
  // Runs in each grounded frame, but the exchange lets the end of a jump be shown once.
  if (!std::exchange(jumping, false)) return;
  animatorWrapper->OnJumpEnd();
  animatorWrapper->SetIsGrounded(true);
}

bool ThirdPersonController::IsGroundedWithTimeout() const {
  return pBehavior->onLadder() || Clock::GameTime() < _thisLife.lastGroundedTime + groundedTimeout;
}

// --- Speeds with all that raises or lowers them; buffs are known of the local player only ---

static float SpeedFromBuffs(const PlayerBehavior& player, float speed) {
  // The result is an amount to add, so 0 means unchanged.
  if (!player.isMine() || !player.buffManager) return 0;
  const PlayerBuffManager& buffs = *player.buffManager;
  return buffs.GetBuff(BuffType::RunningSpeedChange, speed) + buffs.GetProcentSpeedNegative(speed);
}

float ThirdPersonController::WalkSpeed() const {
  return pBehavior->inWater() ? WaterWalkSpeed() : StanceSpeed() + SpeedFromBuffs(*pBehavior, StanceSpeed());
}

// The water speed replaces that of the stance, yet the buffs are still reckoned from the stance's.
float ThirdPersonController::WaterWalkSpeed() const {
  return waterWalkSpeed * pBehavior->GetSwimmingMultiplier() + SpeedFromBuffs(*pBehavior, StanceSpeed());
}

float ThirdPersonController::RunSpeed() const { return pBehavior->inWater() ? waterRunSpeed : runSpeed; }

float ThirdPersonController::JumpHeight() const {
  const bool hasBuffs = isMine() && pBehavior->buffManager;
  // The buff is reckoned from the bare height, not the multiplied one: 0.5 doubled with a buff of
  // 0.1 gives 1.1.
  return jumpHeight * pBehavior->GetJumpMultiplier() +
         (hasBuffs ? pBehavior->buffManager->GetBuff(BuffType::JumpHight, jumpHeight) : 0);
}

// --- Facing ---

void ThirdPersonController::SetTargetPoint(Vector3 point, bool isFPSMode) {
  if (!controller) return;
  const Vector3 velocity = controller->Velocity();
  // Compared with the squared speed, so he counts as standing below about 0.22.
  const bool isStanding = velocity.x * velocity.x + velocity.z * velocity.z < 0.05f;
  if (isStanding && !isFPSMode) return;
  // Takes the yaw alone, so a point above or below does not tilt him.
  object.SetEulerAngles({0, Quaternion::Look(point - object.Position()).EulerAngles().y, 0});
}

void ThirdPersonController::LookAtTarget() {
  if (AIMCamera::IsOn()) return;
  const Ref<TPSCamera>& camera = TPSCamera::instance;
  if (!camera || !CameraSettings::instance || camera->IsObserving()) return;
  if (pBehavior->isDead() || pBehavior->inParachute || pBehavior->onLadder() || pBehavior->FPSCameraEnabled) return;
  const Vector3 angles = object.EulerAngles();
  const float yaw = CameraSettings::instance->GetCameraEulerAngles().y;
  const Quaternion goal = Quaternion::Euler(angles.x, yaw, angles.z);
  // While shooting the body must face the camera's way at once, without the smoothing below.
  if (pBehavior->isShooting()) return object.SetRotation(goal);
  // The turn follows the sensitivity within limits: 12 gives a rate of 10, anything under 11.4
  // stays at 9.5.
  const float rate = std::clamp(camera->Sensivity() / 1.2f, 9.5f, 19.0f);
  if (camera->IsEnabled()) object.SetRotation(Lerp(object.Rotation(), goal, ShareInFrame(rate)));
}
