/*
 * Handles a player's jetpack, jumps, falls and dives, and the switch to first-person view, mostly
 * by passing each change on to his controller, animator or weapon. Each of these is tested before
 * use, so a player who lacks one skips that part. The roll after a fall goes out over the network,
 * while a dive is tweened only where the player is owned.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"
#include "foundation/storage/VolumeController.h"
#include "foundation/storage/settings.h"
#include "weapons/firing/BaseWeapon.h"

// --- Jetpack ---

Ref<JetpackBehavior> PlayerBehavior::Jetpack() const { return tController ? tController->jetpack : nullptr; }

/// A copy does not know whether he has fuel: his state tells it what he wears.
void PlayerBehavior::ActivateJetpack() {
  if (Jetpack() && isMine()) Jetpack()->Activate();
}

void PlayerBehavior::DeactivateJetpack() {
  if (Jetpack()) Jetpack()->DeactivateForNet();
}

bool PlayerBehavior::jetpackShow() const { return Jetpack() && Jetpack()->activated; }
// Unlike ActivateJetpack, this does not ask who owns the player, so a copy can be switched on too.
void PlayerBehavior::SetJetpackShow(bool isOn) {
  if (isOn && Jetpack()) Jetpack()->Activate();
  else DeactivateJetpack();
}
bool PlayerBehavior::jetpackParticleShow() const { return Jetpack() && Jetpack()->particles; }
void PlayerBehavior::SetJetpackParticleShow(bool isOn) { isOn ? EnableJetpackParticle() : DisableJetpackParticle(); }

void PlayerBehavior::EnableJetpackParticle() {
  if (!Jetpack()) return;
  Jetpack()->ActivateParticles();
  if (Jetpack()->reactiveFire) Jetpack()->reactiveFire->SetActive(true);
}

void PlayerBehavior::DisableJetpackParticle() {
  if (!Jetpack()) return;
  Jetpack()->DeactivateParticles();
  if (Jetpack()->reactiveFire) Jetpack()->reactiveFire->SetActive(false);
}

void PlayerBehavior::SetVisibleJetpack(bool isShown) {
  if (Jetpack()) Jetpack()->ActivateMeshJetpack(isShown && !FPSCameraEnabled);
}

// --- Ladders, jumps and falls ---

void PlayerBehavior::SwitchLadder(bool isOn) {
  if (animatorWrapper) animatorWrapper->SwitchLadder(isOn);
}

void PlayerBehavior::PlaySoundJump() {
  if (soundJump && VolumeController::IsSoundEnable()) AudioSource::PlayAt(soundJump, object.Position());
}

// Online only the owner sends the roll; a copy that gets here does nothing.
void PlayerBehavior::animDropAfterFlyDown() {
  if (settings::offlineMode()) animDropAfterFlyDownOnline();
  else if (isMine()) (netViewGroup ? netViewGroup : netView())->Call("animDropAfterFlyDownOnline", To::All);
}

void PlayerBehavior::animDropAfterFlyDownOnline() {
  if (animatorWrapper) animatorWrapper->SwitchRoll(!_inWater);
  // Called by name, so the string must match the method, which ends the roll after 0.8 s.
  CallLater("alreadyDontFly", 0.8f);
}

void PlayerBehavior::alreadyDontFly() {
  if (tController) tController->needPlayAnimDrop = false;
  if (animatorWrapper) animatorWrapper->SwitchRoll(false);
}

void PlayerBehavior::DiveUnderWater() {
  if (!isMine() || !tController || tController->gravity < 1) return;
  object.SetRotation(Quaternion::Identity);
  const RayHit below = Physics::CastRay(object.Position(), -Vector3::Up, Infinity, collisionLayerForDive);
  const bool hasBed = below && below.collider->object.tag == "Dno";
  // With the bed 8 units down he sinks 2.4 in 1 s and rises in another; if the ray meets no bed,
  // it is 1 unit in 0.125 s each way.
  const float depth = hasBed ? below.distance * 0.3f : 1, seconds = hasBed ? below.distance * 0.125f : 0.125f;

  Tweens::KillAllOf(object);
  // Set after the kill, because an earlier dive's OnKill clears this flag.
  _thisLife.isDiving = true;
  const float height = object.Position().y;
  Tweens::Position(object, Axis::Y, height - depth, seconds);
  Tweens::Position(object, Axis::Y, height, seconds).Delay(seconds).OnKill(this, [this] {
    _thisLife.isDiving = false;
  });
}

// --- The view through his own eyes ---

void PlayerBehavior::SwitchFPSCameraMode(bool isEnabled) {
  // Must come first: SetVisibleJetpack reads this field, and with the old value the mesh would
  // stay hidden on leaving first person.
  FPSCameraEnabled = isEnabled;
  SetVisibleJetpack(!isEnabled);
  if (animatorWrapper) animatorWrapper->SetFPSMechState(isEnabled);
  SetVisiblePlayerBesidesControl(visible);
  if (const Ref<BaseWeapon> weapon = Weapon()) {
    ChangePlayerAnimationSet(*weapon);
    weapon->SwitchFPSCameraMode(isEnabled);
  }
}
