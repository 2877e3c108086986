/*
 * Passes named parameters to the character's animator and, where the caller asks for it, to the
 * first-person one as well. Wake looks up the PlayerBehavior and keeps it in curentBehavior. The
 * setters check their animators before use, so a figure that lacks either one can still be driven
 * through the same calls. The bool and trigger setters share one gate for first person: the
 * argument forFPS, the flag FPSCameraEnabled and the animator itself must all be there.
 */
#include "combatants/PlayerAnimatorWrapper.h"

#include "combatants/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SkinnedRenderer.h"

// The described names are strings apart from the member pointers. Renaming a member therefore
// leaves its described name as it was, and changing a string changes the name without touching the
// member.
DESCRIBE(PlayerAnimatorWrapper, Component) {
  field("_animator", &PlayerAnimatorWrapper::_animator);
  field("FPSCameraAnimator", &PlayerAnimatorWrapper::FPSCameraAnimator);
  field("playerMech", &PlayerAnimatorWrapper::playerMech);
  field("torso", &PlayerAnimatorWrapper::torso);
  field("head", &PlayerAnimatorWrapper::head);
  field("listMeshPlayers", &PlayerAnimatorWrapper::listMeshPlayers);
  field("isMob", &PlayerAnimatorWrapper::isMob);
  field("shopPlayer", &PlayerAnimatorWrapper::shopPlayer);
  field("forceStartAnimations", &PlayerAnimatorWrapper::forceStartAnimations);
  field("mobVelocity", &PlayerAnimatorWrapper::mobVelocity);
}

// The lookup happens once, on waking. A PlayerBehavior that joins the object later is not picked
// up here.
void PlayerAnimatorWrapper::Wake() { curentBehavior = object.Find<PlayerBehavior>(); }
void PlayerAnimatorWrapper::Start() {}
void PlayerAnimatorWrapper::LateUpdate() {}

void PlayerAnimatorWrapper::SetBoolAnim(std::string_view name, bool value, bool forFPS) {
  if (_animator) _animator->SetBool(name, value);
  // The first-person animator gets the value only while FPSCameraEnabled is set. With forFPS true
  // and the flag off, only _animator changes, and turning the flag on later does not repeat the
  // value.
  if (forFPS && FPSCameraEnabled && FPSCameraAnimator) FPSCameraAnimator->SetBool(name, value);
}
// Floats go to _animator alone; there is no forFPS here.
void PlayerAnimatorWrapper::SetFloatAnim(std::string_view name, float value) {
  if (_animator) _animator->SetFloat(name, value);
}
void PlayerAnimatorWrapper::SetTriggerAnim(std::string_view name, bool forFPS) {
  if (_animator) _animator->SetTrigger(name);
  // Same gate as for bools: a trigger fired while first person is off is not kept for later.
  if (forFPS && FPSCameraEnabled && FPSCameraAnimator) FPSCameraAnimator->SetTrigger(name);
}
// Takes the trigger back from _animator only. One that was also sent to FPSCameraAnimator stays as
// it is there.
void PlayerAnimatorWrapper::ResetTriggerAnim(std::string_view name) {
  if (_animator) _animator->ResetTrigger(name);
}

// Keeps the flag only; no animator parameter is set from here.
void PlayerAnimatorWrapper::SetIsGrounded(bool value) { _isGrounded = value; }
void PlayerAnimatorWrapper::StartCheck(const Ref<Renderer>&) {}
void PlayerAnimatorWrapper::BlockAnimation(float) {}
void PlayerAnimatorWrapper::UnblockAnimation() {}
void PlayerAnimatorWrapper::SetMaxMovementSpeedForAnimations(float, float) {}
void PlayerAnimatorWrapper::SprintAnimation(bool) {}
void PlayerAnimatorWrapper::Idle(bool) {}
void PlayerAnimatorWrapper::RefreshTransitionState() {}
void PlayerAnimatorWrapper::ChangeStateAnim(bool) {}
void PlayerAnimatorWrapper::DelaySetPoseBools() {}
void PlayerAnimatorWrapper::CrouchFromGrabble() {}
void PlayerAnimatorWrapper::StandUp() {}
void PlayerAnimatorWrapper::Jump() {}
void PlayerAnimatorWrapper::OnJumpEnd() {}
void PlayerAnimatorWrapper::OnJumpEndMultiplayer() {}
void PlayerAnimatorWrapper::FallDown(bool) {}
void PlayerAnimatorWrapper::ParachuteStage() {}
void PlayerAnimatorWrapper::SwitchLadder(bool) {}
void PlayerAnimatorWrapper::SwitchRoll(bool) {}
void PlayerAnimatorWrapper::SetWeapon(const Ref<AnimationSet>&, const Ref<AnimationSet>&, float) {}
void PlayerAnimatorWrapper::SetAnimatorController(const Ref<AnimationSet>&) {}
void PlayerAnimatorWrapper::SetShootingAnimationSpeed(float) {}
void PlayerAnimatorWrapper::CalculateAnimationSpeed(float, float) {}
void PlayerAnimatorWrapper::ShootRight() {}
void PlayerAnimatorWrapper::ShootRightAlt() {}
void PlayerAnimatorWrapper::ShootLeft() {}
void PlayerAnimatorWrapper::ShootLeftAlt() {}
void PlayerAnimatorWrapper::MeleeHitRightHand() {}
void PlayerAnimatorWrapper::MeleeHitLeftHand() {}
void PlayerAnimatorWrapper::JumpPunch() {}
void PlayerAnimatorWrapper::Reload(float) {}
void PlayerAnimatorWrapper::CancelReload() {}
void PlayerAnimatorWrapper::CanselReloadIfNeeded(const Ref<BaseWeapon>&) {}
void PlayerAnimatorWrapper::Empty() {}
void PlayerAnimatorWrapper::Holster() {}
void PlayerAnimatorWrapper::PlayDemoAnim() {}
void PlayerAnimatorWrapper::DeactivateShootTriggers() {}
void PlayerAnimatorWrapper::SetWeaponPullable(bool) {}
void PlayerAnimatorWrapper::SetWeaponPull(float) {}
void PlayerAnimatorWrapper::HoldShoot(bool) {}
void PlayerAnimatorWrapper::SwitchAim(bool) {}
bool PlayerAnimatorWrapper::isShootHold() const { return false; }
bool PlayerAnimatorWrapper::isReloading() const { return false; }
void PlayerAnimatorWrapper::GetInCar(bool) {}
void PlayerAnimatorWrapper::GetOutCar(bool) {}
void PlayerAnimatorWrapper::PrepareToSit() {}
void PlayerAnimatorWrapper::SaveBones() {}
void PlayerAnimatorWrapper::HardChangeBones() {}
void PlayerAnimatorWrapper::Dead() {}
void PlayerAnimatorWrapper::Dead(PlayerDeadAnimation) {}
void PlayerAnimatorWrapper::Respawn() {}
void PlayerAnimatorWrapper::PickUpLoot() {}
bool PlayerAnimatorWrapper::IsInPickUpAnimation() const { return false; }
void PlayerAnimatorWrapper::StartHealingAnimation(float) {}
void PlayerAnimatorWrapper::StopHealingAnimation() {}
void PlayerAnimatorWrapper::ResetTriggerHealingAnimation() {}
void PlayerAnimatorWrapper::SetAnimationLobbyPose(const std::string&) {}
void PlayerAnimatorWrapper::SetFPSMechState(bool) {}
