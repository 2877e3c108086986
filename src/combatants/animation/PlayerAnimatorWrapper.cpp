/*
 * Turns what happens to a character into bools, floats and triggers of his animator. A change of
 * stance has two steps: ChangeStateAnim fires the trigger for the stance that the motor already
 * has, and ShowPose sets the lasting pose bools, usually later through the _settling routine. The
 * motor must therefore change first. A new weapon swaps the animation set, after which the pose
 * has to be set up again; while he is dead that waits in _setWeapon. Without a curentBehavior
 * there is no motor, and the stance changes do nothing.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"

#include <algorithm>

#include "buffs/sources/BuffController.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/SitPoint.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(PlayerAnimatorWrapper, Component) {
  FIELD(_animator);
  FIELD(FPSCameraAnimator);
  FIELD(playerMech);
  FIELD(torso);
  FIELD(head);
  FIELD(listMeshPlayers);
  FIELD(isMob);
  FIELD(shopPlayer);
  FIELD(forceStartAnimations);
  FIELD(mobVelocity);
}

void PlayerAnimatorWrapper::Wake() { curentBehavior = object.Find<PlayerBehavior>(); }

void PlayerAnimatorWrapper::Start() {
  // Must come before SetIsGrounded, which fires the swimming trigger instead of setting IsGrounded
  // while a player is in water.
  inWater = false;
  SetIsGrounded(true);
  if (!lerpScript) lerpScript = object.Find<PlayerTransformNet>();
  if (forceStartAnimations) {
    // Replaces the authored mobVelocity.
    mobVelocity = 3;
    StartCheck(object.FindBelow<SkinnedRenderer>());
  }
  // Each change of weapon stops the reload animation of the one before.
  if (curentBehavior && curentBehavior->weaponManager)
    curentBehavior->weaponManager->onChangeWeapon.Add(this, &PlayerAnimatorWrapper::CanselReloadIfNeeded);
}

Ref<ThirdPersonController> PlayerAnimatorWrapper::Motor() const {
  return curentBehavior ? curentBehavior->tController : nullptr;
}
// False for every stance where there is no motor, so figures without a player match none.
bool PlayerAnimatorWrapper::IsIn(PlayerState stance) const {
  const Ref<ThirdPersonController> motor = Motor();
  return motor && motor->playerState == stance;
}
bool PlayerAnimatorWrapper::IsMine() const { return curentBehavior && curentBehavior->isMine(); }
bool PlayerAnimatorWrapper::IsDead() const { return curentBehavior && curentBehavior->isDead(); }

// --- Parameters ---

void PlayerAnimatorWrapper::SetBoolAnim(std::string_view name, bool value, bool forFPS) {
  if (_animator) _animator->SetBool(name, value);
  // The arms get the value only while first person is on; what was set before is not repeated to
  // them when it is switched on.
  if (forFPS && FPSCameraEnabled && FPSCameraAnimator) FPSCameraAnimator->SetBool(name, value);
}
void PlayerAnimatorWrapper::SetFloatAnim(std::string_view name, float value) {
  if (_animator) _animator->SetFloat(name, value);
}
void PlayerAnimatorWrapper::SetTriggerAnim(std::string_view name, bool forFPS) {
  if (_animator) _animator->SetTrigger(name);
  if (forFPS && FPSCameraEnabled && FPSCameraAnimator) FPSCameraAnimator->SetTrigger(name);
}
void PlayerAnimatorWrapper::ResetTriggerAnim(std::string_view name) {
  if (_animator) _animator->ResetTrigger(name);
}
void PlayerAnimatorWrapper::ResetTriggers(std::initializer_list<std::string_view> names) {
  for (const std::string_view name : names) ResetTriggerAnim(name);
}
// True if the current state of that layer is one of the names; false without an animator.
bool PlayerAnimatorWrapper::IsPlaying(int layer, std::initializer_list<std::string_view> states) const {
  return _animator && std::ranges::find(states, _animator->StateName(layer)) != states.end();
}

void PlayerAnimatorWrapper::Idle(bool value) {
  SetBoolAnim("IsIdle", value);
  isMobMoving = !value;
}

// --- Stances ---

void PlayerAnimatorWrapper::ChangeStateAnim(bool stopPlayer) {
  const Ref<ThirdPersonController> motor = Motor();
  if (!motor) return;
  changingState = true;
  switch (motor->playerState) {
    case PlayerState::Stand:
      SetTriggerAnim("PoseStandUp");
      break;
    case PlayerState::Crouch:
      SetTriggerAnim("PoseCrouch");
      break;
    case PlayerState::Liedown:
      SetTriggerAnim("PoseProne");
      break;
    case PlayerState::Swimming:
      SetTriggerAnim("PoseSwim");
      break;
    case PlayerState::Grabble:  // he crawls at once, and takes no other stance until he is revived
      inCar = false;            // also where nobody has told how he left it
      SetTriggerAnim("PoseDown");
      // An earlier change still waiting would put its own stance over this one. Stopping it also
      // means that it won't release the character, so needStopPlayer is cleared here.
      _settling.Stop();
      motor->needStopPlayer = false;
      return ShowPose(PlayerState::Grabble);
    default:
      return;
  }
  // PoseIsProne still tells the old stance, since ShowPose runs only after the delay. Rising from
  // prone with stopPlayer takes 1 second and holds him; from crouching to standing takes 0.3 and
  // doesn't. Lying down always takes 1 second, but holds him only with stopPlayer.
  const bool isGettingUp = stopPlayer && _animator && _animator->GetBool("PoseIsProne");
  const bool isSlow = isGettingUp || motor->playerState == PlayerState::Liedown;
  if (isSlow && stopPlayer) motor->needStopPlayer = true;
  SettleLater(isSlow ? 1 : 0.3f);
}

/// Only the latest change may settle: an earlier one, still on its way, would bring its own stance back.
void PlayerAnimatorWrapper::SettleLater(float delay) {
  _settling.Stop();
  // The stance is read now, not when the delay is over. Callers must have made sure that there is
  // a motor.
  _settling = StartRoutine(DelaySetPoseBoolsCoroutine(Motor()->playerState, delay));
}

Routine PlayerAnimatorWrapper::DelaySetPoseBoolsCoroutine(PlayerState playerState, float delay) {
  co_await Seconds(delay);
  // Checked after the wait, because he may have died during it and must not be put back into a
  // living pose.
  if (IsDead()) co_return;
  ShowPose(playerState);
  if (const Ref<ThirdPersonController> motor = Motor()) motor->needStopPlayer = false;
  changingState = inJumpEndAnimation = false;
}

// Waits for nothing, despite its name. The pending routine is stopped first so that it can't set
// an older stance afterwards.
void PlayerAnimatorWrapper::DelaySetPoseBools() {
  const Ref<ThirdPersonController> motor = Motor();
  if (!motor || IsDead()) return;
  _settling.Stop();
  ShowPose(motor->playerState);
  motor->needStopPlayer = changingState = inJumpEndAnimation = false;
}

void PlayerAnimatorWrapper::ShowPose(PlayerState stance) {
  // These two have no pose bool: the last pose and its full speed stay. Grabble passes through and
  // clears all four bools.
  if (stance == PlayerState::Stun || stance == PlayerState::InCar) return;
  SetBoolAnim("PoseIsStanding", stance == PlayerState::Stand, true);
  SetBoolAnim("PoseIsCrouching", stance == PlayerState::Crouch, true);
  SetBoolAnim("PoseIsProne", stance == PlayerState::Liedown, true);
  SetBoolAnim("PoseIsSwimming", stance == PlayerState::Swimming, true);
  // The speed that counts as 1 goes with the stance, so it changes together with the bools.
  _maxVelocity = FullSpeedIn(stance);
}

// Goes to the crouch without a delay and clears changingState, which ChangeStateAnim leaves set
// when he goes down.
void PlayerAnimatorWrapper::CrouchFromGrabble() {
  SetTriggerAnim("Revive");
  ShowPose(PlayerState::Crouch);
  changingState = inJumpEndAnimation = false;
}

void PlayerAnimatorWrapper::StandUp() {
  inCar = false;
  SetTriggerAnim("StandUp");
  SetBoolAnim("Downed", false, true);
  RefreshTransitionState();
}

// --- Off the ground ---

void PlayerAnimatorWrapper::SetIsGrounded(bool value) {
  _isGrounded = value;
  // The heavy landing is used up by the next call, even one that passes false or comes in water,
  // so it can't show up at a later landing.
  const bool isHeavy = std::exchange(_needLandHeavy, false);
  // In water _isGrounded is still updated, but the animator's IsGrounded keeps its value.
  if (curentBehavior && inWater) return SetTriggerAnim("PoseSwim");
  SetBoolAnim("IsGrounded", value, true);
  if (isHeavy) SetTriggerAnim("LandHeavy");
}

void PlayerAnimatorWrapper::Jump() {
  SetIsGrounded(false);
  SetTriggerAnim("Jump");
  RefreshTransitionState();
}

void PlayerAnimatorWrapper::OnJumpEnd() {
  if (!Motor() || inWater || IsDead()) return;
  SetTriggerAnim("PoseStandUp");
  inJumpEndAnimation = true;
  // Settling sets the pose bools for the motor's stance and clears inJumpEndAnimation half a
  // second later, unless another change takes its place.
  SettleLater(0.5f);
}

void PlayerAnimatorWrapper::OnJumpEndMultiplayer() {
  // The landing fires PoseStandUp, which suits only somebody who stands.
  if (IsIn(PlayerState::Stand)) OnJumpEnd();
}

void PlayerAnimatorWrapper::FallDown(bool enable) {
  if (enable) {
    SetTriggerAnim("PoseFall");
    for (const char* pose : {"PoseIsProne", "PoseIsStanding", "PoseIsCrouching"}) SetBoolAnim(pose, false, true);
    return;
  }
  SetIsGrounded(true);
  // ChangeStateAnim shows whatever stance the motor has by then, so it comes after this call.
  if (curentBehavior && curentBehavior->playerStateController) curentBehavior->playerStateController->Stand();
  ChangeStateAnim(false);
}

void PlayerAnimatorWrapper::FreeFallStage() { SetTriggerAnim("FreefallMode"); }
void PlayerAnimatorWrapper::ParachuteStage() { SetTriggerAnim("ParachuteMode"); }
void PlayerAnimatorWrapper::SwitchHelping(bool isHelping) { SetBoolAnim("IsHelping", isHelping); }
void PlayerAnimatorWrapper::SwitchLadder(bool value) { SetBoolAnim("OnLadder", value, true); }
void PlayerAnimatorWrapper::SwitchRoll(bool value) {
  const Ref<CameraModeControl>& mode = CameraModeControl::instance;
  // Rolling is not shown in first person. Without a CameraModeControl the view counts as third
  // person, and false always clears the bool.
  SetBoolAnim("RollHeight", value && !(mode && mode->mainCameraType == MainCameraType::FPSCamera));
}

// --- Weapons ---

void PlayerAnimatorWrapper::SetWeapon(const Ref<AnimationSet>& overrideController,
                                      const Ref<AnimationSet>& onlineOverrideController, float timeBetweenShots) {
  if (DeadAnimIsPlayed || IsDead()) {
    // Of several weapons chosen while he is dead, only the last is taken up.
    _setWeapon.Stop();
    _setWeapon = CoroutineRunner::Instance().StartRoutine(
        SetWeaponCoroutine(this, overrideController, onlineOverrideController, timeBetweenShots));
    return;
  }
  // In water the call has no effect; it is not put off as it is during death.
  if (inWater) return;
  const bool isNew = TakeUpWeapon(overrideController, onlineOverrideController, timeBetweenShots);
  if (!isNew || !IsMine()) return;
  // The new set gets the current speeds again, so that he doesn't stand still until they next
  // change.
  Move(_straightSpeed, _sideSpeed);
  if (!curentBehavior->inParachute) return;
  // Both stages are fired again in their order, to bring the new set to the parachute pose. IsMine
  // has already shown that curentBehavior is there.
  SetTriggerAnim("FreefallMode");
  SetTriggerAnim("ParachuteMode");
}

/// It runs on beside the character, who may be hidden until he respawns, or gone.
Routine PlayerAnimatorWrapper::SetWeaponCoroutine(Ref<PlayerAnimatorWrapper> self, Ref<AnimationSet> overrideController,
                                                  Ref<AnimationSet> onlineOverrideController, float timeBetweenShots) {
  while (self && (self->DeadAnimIsPlayed || self->IsDead())) co_await NextFrame();
  // The loop also ends when the character is gone, so self is checked once more.
  if (self) self->TakeUpWeapon(overrideController, onlineOverrideController, timeBetweenShots);
}

bool PlayerAnimatorWrapper::TakeUpWeapon(const Ref<AnimationSet>& own, const Ref<AnimationSet>& online,
                                         float timeBetweenShots) {
  // Only the local player can count as having the same set. For others the set is given anew each
  // time: the online one, or the own one where there is none.
  const bool isSame = IsMine() && _animator && _animator->animations == own;
  if (!isSame) SetAnimatorController(IsMine() || !online ? own : online);
  // Set even where the animations stay, as two weapons may share a set and differ in rate. A shot
  // every 0.25 seconds gives 4.
  SetShootingAnimationSpeed(1 / timeBetweenShots);
  if (isSame) return false;
  if (IsIn(PlayerState::Stand)) SetTriggerAnim("QuickStand");
  else if (IsIn(PlayerState::Liedown)) SetTriggerAnim("QuickProne");
  else if (IsIn(PlayerState::Crouch)) SetTriggerAnim("QuickSit");
  else return true;
  // The quick triggers skip the transition, so the pose bools must follow at once; this also ends
  // a change still under way.
  DelaySetPoseBools();
  return true;
}

void PlayerAnimatorWrapper::SetAnimatorController(const Ref<AnimationSet>& controller) {
  // A null set leaves the present one in place.
  if (_animator && controller) _animator->animations = controller;
}

void PlayerAnimatorWrapper::SetShootingAnimationSpeed(float multiplier) {
  SetFloatAnim("WeaponShootSpeed", multiplier);
}

void PlayerAnimatorWrapper::CalculateAnimationSpeed(float reloadTime, float timeBetweenShots) {
  if (_animator) FitToWeapon(*_animator, reloadTime, timeBetweenShots);
}

void PlayerAnimatorWrapper::FitToWeapon(Animator& animator, float reloadTime, float timeBetweenShots) {
  // Without a clip of that name the weapon's own time stands in for its length, which gives normal
  // speed for times of at least 0.1 seconds.
  float shot = timeBetweenShots, reload = reloadTime;
  if (animator.animations)
    for (const Ref<AnimationClip>& clip : animator.animations->Clips()) {
      if (clip->name == "shoot") shot = clip->length;
      if (clip->name == "reload") reload = clip->length;
    }
  // A reload clip of 3 seconds for a reload of 2 plays at 1.5. The lower bound of 0.1 keeps a
  // weapon with no time set from dividing by zero.
  animator.SetFloat("ReloadSPEED", reload / std::max(reloadTime, 0.1f));
  animator.SetFloat("ShootSPEED", shot / std::max(timeBetweenShots, 0.1f));
}

void PlayerAnimatorWrapper::Act(std::string_view trigger) {
  SetTriggerAnim(trigger);
  RefreshTransitionState();
}
void PlayerAnimatorWrapper::ShootRight() {
  // During this reload state no shot is shown, but his rest is still put off.
  if (IsPlaying(0, {"Reload"})) RefreshTransitionState();
  else Act("WeaponShootR");
}
void PlayerAnimatorWrapper::ShootRightAlt() { Act("WeaponShootRAlt"); }
void PlayerAnimatorWrapper::ShootLeft() { Act("WeaponShootL"); }
void PlayerAnimatorWrapper::ShootLeftAlt() { Act("WeaponShootLAlt"); }
void PlayerAnimatorWrapper::MeleeHitRightHand() { SetTriggerAnim("WeaponShoot"); }
void PlayerAnimatorWrapper::MeleeHitLeftHand() { SetTriggerAnim("WeaponShootL"); }
void PlayerAnimatorWrapper::JumpPunch() { SetTriggerAnim("WeaponShootJump"); }

void PlayerAnimatorWrapper::Reload(float reloadTime) {
  constexpr float clipLength = 2;
  // A stop left over from an earlier cancel would end the new reload as it begins.
  ResetTriggerAnim("WeaponReloadStop");
  // A reload of 4 seconds plays the 2-second clip at 0.5.
  SetFloatAnim("WeaponReloadSpeed", clipLength / reloadTime);
  Act("WeaponReload");
}
void PlayerAnimatorWrapper::CancelReload() { SetTriggerAnim("WeaponReloadStop"); }
void PlayerAnimatorWrapper::CanselReloadIfNeeded(const Ref<BaseWeapon>&) { CancelReload(); }
bool PlayerAnimatorWrapper::isReloading() const { return IsPlaying(1, {"Reload"}) || IsPlaying(0, {"Reload P"}); }

void PlayerAnimatorWrapper::Empty() { Act("WeaponEmpty"); }
void PlayerAnimatorWrapper::Holster() { SetTriggerAnim("WeaponHolster"); }
void PlayerAnimatorWrapper::PlayDemoAnim() { SetTriggerAnim("WeaponDemo"); }
void PlayerAnimatorWrapper::DeactivateShootTriggers() {
  // While a shot is playing, a further one still waiting is dropped. Otherwise the trigger stays,
  // so that a short press still shows its shot.
  if (IsPlaying(1, {"Shoot"})) ResetTriggerAnim("WeaponShoot");
}
void PlayerAnimatorWrapper::SetWeaponPullable(bool value) { SetBoolAnim("WeaponIsPullable", value, true); }
void PlayerAnimatorWrapper::SetWeaponPull(float value) { SetFloatAnim("WeaponPull", value); }

void PlayerAnimatorWrapper::HoldShoot(bool value) {
  SetBoolAnim("WeaponShootHold", value);
  // Raised after the bool is set, so a listener that asks isShootHold gets the new state.
  eventHoldShoot(value);
  if (!value) return DeactivateShootTriggers();
  // Beginning to shoot breaks off a buff in progress; letting go has returned above and leaves it
  // alone.
  if (curentBehavior && curentBehavior->buffController) curentBehavior->buffController->CancelBuff();
}
bool PlayerAnimatorWrapper::isShootHold() const { return _animator && _animator->GetBool("WeaponShootHold"); }

void PlayerAnimatorWrapper::SwitchAim(bool value) {
  SetBoolAnim("WeaponAim", value, true);
  eventAimMode(value);
}

// --- Vehicles ---

void PlayerAnimatorWrapper::GetInCar(bool left) {
  inCar = true;
  _isInFromLeft = left;
  // Only the owner moves the motor to the new stance; for other players just the animation is
  // shown.
  if (IsMine() && Motor()) Motor()->ChangeState(PlayerState::InCar);
  ShowGettingIn();
}

void PlayerAnimatorWrapper::ShowGettingIn() {
  // Triggers from earlier boardings may still be waiting, and one for getting out would pull him
  // from the seat again.
  ResetTriggers({"CarGetInL", "CarGetInR", "CarGetOut", "CarGetOutR", "CarGetOutL"});
  SetTriggerAnim(_isInFromLeft ? "CarGetInL" : "CarGetInR");
  // Without both a car and a seat he takes the pose of the passenger in the back.
  const Ref<SitPoint> seat = curentBehavior && curentBehavior->CurrentCar() ? curentBehavior->currentSitPoint : nullptr;
  SetTriggerAnim(seat ? std::string_view(seat->animState) : "CarModePassengerBack");
}

void PlayerAnimatorWrapper::KeepSeated() {
  const char* gettingIn = _isInFromLeft ? "CarGetInL" : "CarGetInR";
  // Getting in is fired again while neither that state nor Car is playing. Once one of them is,
  // the spare triggers are cleared so that they can't replay it later.
  if (inCar && !IsPlaying(0, {gettingIn, "Car"})) ShowGettingIn();
  else ResetTriggers({"CarGetInL", "CarGetInR"});
}

void PlayerAnimatorWrapper::GetOutCar(bool left) {
  // Cleared first, as KeepSeated would otherwise put him back in.
  inCar = false;
  ResetTriggers({"CarGetInL", "CarGetInR", "CarGetOut", "CarGetOutR", "CarGetOutL", "CarModeDriver",
                 "CarModePassengerL", "CarModePassengerR", "CarModePassengerBack"});
  SetTriggerAnim(left ? "CarGetOutR" : "CarGetOutL");
  const bool isDowned = curentBehavior && curentBehavior->waitingResurrection;
  if (IsMine() && Motor()) Motor()->ChangeState(isDowned ? PlayerState::Grabble : PlayerState::Stand);
  if (isDowned) return SetTriggerAnim("PoseDown");  // he may have fallen before he was seen to get in
  SetTriggerAnim("QuickStand");
  // Needs the Stand that ChangeState has just set, because it shows the motor's stance.
  if (IsMine()) DelaySetPoseBools();
}

void PlayerAnimatorWrapper::PrepareToSit() { SetTriggerAnim("MotoLift"); }

// --- Life and death ---

void PlayerAnimatorWrapper::Dead() {
  inCar = false;
  // Makes SetWeapon wait from this moment, even if the behavior does not yet count him as dead.
  DeadAnimIsPlayed = true;
  SetTriggerAnim("Die");
}
// The kind of death makes no difference to the animation: all of them fire the same trigger.
void PlayerAnimatorWrapper::Dead(PlayerDeadAnimation) {
  Idle(false);
  Dead();
}

void PlayerAnimatorWrapper::Respawn() {
  inCar = false;
  HoldShoot(false);
  // Lets a weapon that waits in SetWeaponCoroutine be taken up, once IsDead is false too.
  DeadAnimIsPlayed = false;
  // A Die not yet used would drop him again after the respawn.
  ResetTriggerAnim("Die");
  if (IsMine() && Motor() && !IsIn(PlayerState::Stun)) Motor()->ChangeState(PlayerState::Stand);
  Act("QuickStand");
}

// --- Hands ---

void PlayerAnimatorWrapper::PickUpLoot() {
  if (!_isGrounded) return;
  // Stays set until ResetPickUpBool, whereas IsInPickUpAnimation asks the animator what is
  // playing.
  InPickUpAnimation = true;
  SetTriggerAnim("Pickup");
}
bool PlayerAnimatorWrapper::IsInPickUpAnimation() const { return IsPlaying(0, {"Pickup P", "Pickup C", "Pickup S"}); }

void PlayerAnimatorWrapper::StartHealingAnimation(float healSpeedMulti) {
  SetFloatAnim("HealSpeed", healSpeedMulti);
  SetTriggerAnim("WeaponHeal");
}
void PlayerAnimatorWrapper::StopHealingAnimation() { SetTriggerAnim("HealStop"); }
void PlayerAnimatorWrapper::ResetTriggerHealingAnimation() { ResetTriggerAnim("HealStop"); }

void PlayerAnimatorWrapper::SetAnimationLobbyPose(const std::string& trigerName) {
  // The pose chosen before may not have begun yet; without this it could still play after the new
  // one.
  ResetTriggerAnim(_lastPoseTrigerName);
  SetTriggerAnim(trigerName);
  _lastPoseTrigerName = trigerName;
}

void PlayerAnimatorWrapper::SetFPSMechState(bool enable) {
  for (const Ref<SceneObject>& part : playerMech)
    if (part) part->SetActive(!enable);
  // From here on parameters sent with forFPS reach the arms too. FPSEdit below goes to the body
  // alone, as it is sent without forFPS.
  FPSCameraEnabled = enable;
  SetBoolAnim("FPSEdit", enable);
}
