/*
 * Follows the character's height from frame to frame and settles what a fall costs him once he
 * lands. TrackFall compares this frame with the one before: in the air CountFall notes where the
 * way down began and how fast it goes, and on contact Land turns the drop into a camera shake,
 * damage and a landing animation. The state lives in _thisLife, apart from needPlayAnimDrop and
 * disableTreesTop.
 */
#include "buffs/PlayerBuffManager.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraShakeController.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"

void ThirdPersonController::TrackFall() {
  if (!_thisLife.predIsGround) {
    // One who was already dead a frame ago does not land, so a body is not hurt a second time.
    if (!IsGrounded() || _thisLife.propProv) CountFall();
    else Land();
  }
  _thisLife.propProv = pBehavior->isDead();
  // Stored last, because CountFall needs the position of the frame before.
  _thisLife.predPos = object.Position();
  _thisLife.predIsGround = IsGrounded();
}

void ThirdPersonController::CountFall() {
  const bool isDropped = pBehavior->IsInTheSky();
  const float height = object.Position().y;
  _thisLife.timeInFly += Clock::FrameTime();
  if (_thisLife.timeInFly > timeForBeginFall && !_thisLife.poseFalling && !jumping && !isDropped) {
    _thisLife.poseFalling = true;
    animatorWrapper->FallDown(true);
    animatorWrapper->SetIsGrounded(false);
  }
  const bool goesDown = height < _thisLife.predPos.y;
  // A new way down starts a new drop: falling from 20 to 15, rising to 18 and falling to 10 counts
  // as about 8.
  if (goesDown && !_thisLife.isFlyDown) _thisLife.posThenFlyDown = height;
  _thisLife.isFlyDown = goesDown;
  // Both sides scale with the frame time, so the limit is 50 / 3.6, about 13.9 units a second, at
  // any rate. The flag stays set if he slows down later.
  if ((_thisLife.predPos.y - height) * 3.6f > porogSpeedFly * Clock::FrameTime()) needPlayAnimDrop = true;
  if (isDropped && height <= distanceToDisableTreesTop) disableTreesTop = true;
}

// If he is already going down, the drop is measured from here; otherwise the next way down
// overwrites this height.
void ThirdPersonController::ResetFlyDown() { _thisLife.posThenFlyDown = object.Position().y; }

void ThirdPersonController::Land() {
  _thisLife.timeInFly = 0;
  if (_thisLife.poseFalling && !jumping) {
    _thisLife.poseFalling = false;
    animatorWrapper->FallDown(false);
    animatorWrapper->SetIsGrounded(true);
  }
  const float drop = _thisLife.posThenFlyDown - object.Position().y;
  // Landing while still rising, as on a ledge, costs nothing.
  if (std::exchange(_thisLife.isFlyDown, false)) {
    ShakeByFall(drop);
    if (drop > minHighForDamage && !pBehavior->ImmunToDamageFromFalling()) HurtByFall(drop);
  }
  // Asked after the damage, which may have killed him or, over water, cleared the flag.
  if (pBehavior->isDead() || !std::exchange(needPlayAnimDrop, false)) return;
  if (drop > minHighForDamage) pBehavior->animDropAfterFlyDown();
  else pBehavior->alreadyDontFly();
}

void ThirdPersonController::HurtByFall(float drop) {
  // Whole units beyond the limit count: a drop of 15.4 gives 8 points and, without buffs, 28
  // damage, or 2 points and 7 damage over water. A drop of 7.5 gives 0.
  const int base = Truncated(drop - minHighForDamage);
  const float byBuffs = pBehavior->buffManager ? pBehavior->buffManager->GetBuff(BuffType::DamageFromFalling, 1) : 0;
  int points = Truncated(base + base * byBuffs);
  const RayHit below = Physics::CastRay(object.Position(), -object.Up(), Infinity, collisionLayerForDamageAboutWater);
  if (below && below.collider->object.tag == "Water") {
    points = Truncated(points * 0.25f);
    needPlayAnimDrop = false;
    pBehavior->DiveUnderWater();
    pBehavior->alreadyDontFly();
  }
  pBehavior->GetDamage(Rounded(points * 3.5f), DamageType::Special, pBehavior->viewId(), 1);
}

// --- What the player's view feels of it ---

static void Shake(StateCameraShake kind, float CameraShakeConfig::* coefficient, float strength) {
  const Ref<CameraShakeConfig> config = CameraShakeConfig::GetCameraShakeConfig();
  // A copy of the settings, so the scaling below does not pile up from call to call.
  auto shake = config ? config->GetSettingsShake(kind) : std::nullopt;
  if (!shake) return;
  shake->deltaShakeX *= *config.*coefficient * strength;
  shake->deltaShakeY *= *config.*coefficient * strength;
  CameraShakeController::instance->SetSettingsShakeCamera(kind, *shake);
}

void ThirdPersonController::ShakeByMovement() {
  if (!CameraShakeController::instance) return;
  const float pace = animatorWrapper->currentVelocuty;
  const bool isFelt = moveSpeed > 0.1f && moveSpeed < 15 && pace > 0.1f;
  if (isFelt) Shake(StateCameraShake::Movement, &CameraShakeConfig::coefShakeMovement, moveSpeed * pace);
  else CameraShakeController::instance->SetSettingsShakeCamera(StateCameraShake::None);
}

void ThirdPersonController::ShakeByFall(float drop) {
  // A jump of the default height on level ground drops about 0.5 and stays below this limit.
  if (!CameraShakeController::instance || drop < 0.7f || pBehavior->IsImmortal()) return;
  Shake(StateCameraShake::Fall, &CameraShakeConfig::coefShakeFall, drop);
}
